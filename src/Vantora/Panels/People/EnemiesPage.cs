using Vantora.Client;
using Vantora.Player;
using Vantora.Ui;

namespace Vantora.Panels.People;

/// <summary>Who has beaten the player, and waits for his revenge.</summary>
internal sealed class EnemiesPage(GameClient client) : PeoplePage(client, Texts.Enemies, Texts.NoEnemies)
{
    protected override IReadOnlyList<Person> People => Client.Player.People.Enemies;

    protected override IReadOnlyList<Choice> Choices(Person person) =>
    [
        new(Texts.Revenge, () =>
        {
            Client.Requests.TakeRevenge(person.Id);
            Client.Panels.CloseNow();
        }),
        new(Texts.Delete, () => Client.Canvas.Dialogs.ShowYesNo($"Bạn có chắc muốn xóa {person.Name} khỏi danh sách kẻ thù?", () =>
        {
            Client.Requests.RemoveEnemy(person.Id);
            Client.Canvas.Notice.ShowWaiting();
        })),
    ];
}
