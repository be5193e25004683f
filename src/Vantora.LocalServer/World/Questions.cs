using Vantora.LocalServer.Data;
using Vantora.Net;

namespace Vantora.LocalServer.World;

/// <summary>What a player may ask the server by saying a word; nobody else hears it.</summary>
internal static class Questions
{
    private static readonly Dictionary<string, Func<Hero, GameWorld, string>> Table = new()
    {
        ["tt"] = static (hero, _) =>
            $"{hero.Name}: {Levels.Table[hero.Level].Name}\nLinh khí: {Number(hero.Record.Power)}\nHP: {Number(hero.Hp)}/{Number(hero.MaxHp)}, KI: {Number(hero.Ki)}/{Number(hero.MaxKi)}\n"
            + $"Sức đánh: {Number(hero.Damage)}, Giáp: {Number(hero.Defence)}, Chí mạng: {hero.Critical}%",
        [ServerWords.AboutPet] = static (hero, _) => hero.Pet is not { } pet
            ? "Bạn chưa có Đạo Lữ. Hãy hỏi Đại Ca Mun ở nhà."
            : $"{pet.Name}: {Levels.Table[pet.Level].Name}\nLinh khí: {Number(pet.Record.Power)}\nHP: {Number(pet.Hp)}/{Number(pet.MaxHp)}, KI: {Number(pet.Ki)}/{Number(pet.MaxKi)}\nSức đánh: {Number(pet.Damage)}",
        [ServerWords.AboutEffects] = static (hero, world) => hero.Meals.Count == 0
            ? "Không có món ăn nào đang có tác dụng"
            : string.Join('\n', hero.Meals.Select(meal => $"{meal.Key.Name}: còn {Math.Max(1, (meal.Value - world.Now) / 60_000)} phút")),
        ["mox"] = static (hero, world) =>
        {
            world.Combat.Heal(hero);
            return "Máy chủ này là của bạn: HP và KI đã đầy.";
        },
    };

    /// <summary>The answer, or null when the player only talks.</summary>
    public static string? Answer(Hero hero, string text, GameWorld world) => Table.GetValueOrDefault(text)?.Invoke(hero, world);

    private static string Number(long value) => Texts.FormatGrouped(value);
}
