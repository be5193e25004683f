using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;

namespace Vantora.Automation.Overlay;

/// <summary>How the pet is. While it is shown, the server is asked for news of it.</summary>
internal sealed class PetBlock(GameClient client)
{
    private const int TimeBetweenQuestions = 2000;
    private const int Pale = 0xCDB587, White = 0xFFFDF5, Gold = 0xF7C04A, Red = 0xF5A48A, Blue = 0x9BDBFF;

    private readonly Plate _plate = new(client);
    private readonly GameFont _label = client.Fonts.Names(8, Pale);
    private readonly Row[] _rows =
    [
        new(client, "SM:", White, static client => client.Pet.Power),
        new(client, "TN:", White, static client => client.Pet.Potential),
        new(client, "SĐ:", Gold, static client => client.Pet.Vitals.Damage),
        new(client, "HP :", Red, static client => client.Pet.Vitals.Hp),
        new(client, "MP :", Blue, static client => client.Pet.Vitals.Ki),
        new(client, "Giáp:", Pale, static client => client.Pet.Vitals.Defence),
    ];

    private long _nextQuestion;

    /// <summary>How many rows there are to show.</summary>
    public int Rows => client.Settings.ShowsPet.IsOn && client.Pet.IsThere ? _rows.Length : 0;

    public void Update()
    {
        if (!client.Settings.ShowsPet.IsOn)
            return;
        foreach (var row in _rows)
            row.Update(client);
        if (client.Clock.Now < _nextQuestion)
            return;
        _nextQuestion = client.Clock.Now + TimeBetweenQuestions;
        client.Requests.RequestPetInfo();
        client.Requests.RequestPetBaseValues();
    }

    /// <summary>Where there is little room, the first rows give way: they tell nothing that is urgent.</summary>
    public void Paint(DrawContext g, Box place)
    {
        _plate.Paint(g, place, "Đạo Lữ:", indent: 14);
        g.SetColor(client.Pet.IsDead ? 0xC5362F : 0x5CCBA0);
        g.FillRoundRect(new Box(place.X + 5, place.Y + 4, 5, 5), 3);
        int room = place.Height - OverlayLayout.HeadingHeight - 1, shown = Math.Min(_rows.Length, room / OverlayLayout.RowHeight);
        int distance = Math.Min(OverlayLayout.PetRowHeight, room / shown);
        for (int i = 0; i < shown; i++)
        {
            var row = _rows[^(shown - i)];
            int y = place.Y + OverlayLayout.HeadingHeight + 1 + i * distance;
            _label.DrawString(g, row.Label, place.X + 7, y, TextAlign.Left);
            row.Value.Font.DrawString(g, row.Value.Text, place.Right - 6, y, TextAlign.Right);
        }
    }

    private sealed class Row(GameClient client, string label, int colour, Func<GameClient, double> read)
    {
        public string Label { get; } = label;
        public KeptText<double> Value { get; } = new(client.Fonts.Names(8, colour), static (value, _) => Texts.FormatWhole(value));

        public void Update(GameClient client) => Value.Tell(read(client));
    }
}
