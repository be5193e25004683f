using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;

namespace Vantora.Panels.Headers;

/// <summary>A character's name, stamina, level and power.</summary>
internal sealed class CharHeader(GameClient client, Func<GameClient, Char?> who) : PanelHeader(client)
{
    private const int BarX = 95, BarY = 19;

    private readonly StaminaBar _stamina = new(client);

    private Char? Who => who(Client);

    protected override int Portrait => Who?.Look.AvatarId ?? -1;

    protected override int State => Who is { } c ? HashCode.Combine(c.Name, c.Adornments.HasBlueSign, c.Adornments.HasRedSign, c.Power, c.LevelText, c.Vitals.MaxStamina) : 0;

    protected override void Write()
    {
        if (Who is not { } character)
            return;
        Name(character, 4, White);
        bool hasStamina = character.Vitals.MaxStamina > 0;
        if (hasStamina)
            Line("Khí lực", BarY - 3, Gold);
        if (character.Power == 0)
            return;   // the server tells the power of few characters
        Line(character.LevelText, hasStamina ? 27 : 18, Gold);
        Line("Linh khí: " + Texts.FormatGrouped(character.Power), hasStamina ? 38 : 32, Gold);
    }

    public override void Paint(DrawContext g, in Box place)
    {
        base.Paint(g, place);
        _stamina.Paint(g, Who?.Vitals, place.X + BarX, BarY);
    }
}
