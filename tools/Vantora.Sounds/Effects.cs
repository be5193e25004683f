namespace Vantora.Sounds;

/// <summary>
/// The game's short sounds by number. They are heard thousands of times an evening: soft starts, no
/// shrill tones, and every note from one scale (D E G A B), so that sounds which meet still agree.
/// </summary>
internal static class Effects
{
    /// <summary>For sounds that the game plays at full volume where others get half.</summary>
    private const double PlayedLoud = 0.3;

    private static readonly string[] SkillNotes = ["D4", "G4", "E4", "A4", "G4", "B4", "A4", "D5", "B4", "E5", "D5", "A4"];

    public static Recipe[] All { get; } =
    [
        Sound(0, "text rises, thing picked up", 0.5, (c, e) => c
            .Add(0, e.Zither("A4", 0.3), 0.7).Add(0.07, e.Zither("D5", 0.4))),
        Sound(1, "landing, running step", 0.18, (c, e) => c
            .Add(0, e.Drum(115, 0.14), 0.8).Add(0.005, e.Air(900, 450, 0.13, 0.2), 0.7)),
        Sound(2, "step on earth", 0.14, (c, e) => c
            .Add(0, e.Drum(130, 0.1), 0.7).Add(0, e.Air(1000, 550, 0.11, 0.25), 0.7)),
        Sound(3, "flight, a puff of air", 0.3, (c, e) => c
            .Add(0, e.Air(420, 700, 0.28, 0.4, 0.8))),
        Sound(4, "charging, every 0.4 s", 0.5, (c, e) => c
            .Add(0, e.Glow("D3", "A3", 0.48, 0.6)).Add(0, e.Air(300, 900, 0.48, 0.6), 0.3)),
        Sound(5, "small bell", 0.8, (c, e) => c
            .Add(0, e.Bell("A5", 0.8))),
        Sound(6, "panel opens", 0.45, (c, e) => c
            .Add(0, e.Air(500, 1500, 0.16, 0.5), 0.35).Add(0.04, e.Zither("D4", 0.35, 0.3)).Add(0.09, e.Zither("A4", 0.35, 0.3), 0.7)),
        Sound(7, "menu opens", 0.35, (c, e) => c
            .Add(0, e.Wood("D5", 0.08), 0.5).Add(0.03, e.Zither("G4", 0.3, 0.3))),
        Sound(8, "button", 0.12, (c, e) => c
            .Add(0, e.Wood("A4", 0.09)).Add(0, e.Wood("A5", 0.05), 0.25), room: 0.04),
        Sound(9, "step on gravel", 0.14, (c, e) => c
            .Add(0, e.Drum(120, 0.1), 0.6).Add(0.01, e.Air(1400, 800, 0.1, 0.3), 0.7)),
        Sound(10, "flight, a lower puff", 0.3, (c, e) => c
            .Add(0, e.Air(560, 360, 0.28, 0.35, 0.8))),
        Sound(11, "tab or row changes", 0.1, (c, e) => c
            .Add(0, e.Wood("E5", 0.06)), room: 0.04),
        Sound(12, "strength comes back", 1.1, (c, e) => c
            .Add(0, e.Glow("G3", "D4", 0.8), 0.6).Add(0.05, e.Zither("D4", 0.6), 0.6).Add(0.14, e.Zither("G4", 0.6), 0.65)
            .Add(0.23, e.Zither("B4", 0.6), 0.7).Add(0.32, e.Bell("D5", 0.7), 0.5), room: 0.2),
        Sound(13, "someone speaks", 0.45, (c, e) => c
            .Add(0, e.Monochord("E4", 0.2, vibrato: 0), 0.7).Add(0.11, e.Monochord("G4", 0.32, -2, 0))),
        Sound(14, "heavy shot leaves", 0.45, (c, e) => c
            .Add(0, e.Air(400, 1100, 0.35, 0.2)).Add(0, e.Drum(70, 0.3), 0.7)),
        Sound(15, "ball of energy leaves", 0.5, (c, e) => c
            .Add(0, e.Glow("G4", "D4", 0.4, 0.12), 0.7).Add(0, e.Air(1300, 500, 0.35, 0.15), 0.6)),
        Sound(16, "light shot leaves", 0.32, (c, e) => c
            .Add(0, e.Air(700, 1700, 0.25, 0.25)).Add(0, e.Glow("A4", "E4", 0.25, 0.15), 0.35)),
        Sound(17, "hit", 0.3, (c, e) => c
            .Add(0, e.Drum(105, 0.22)).Add(0, e.Air(1500, 400, 0.16, 0.12), 0.6).Add(0, e.Wood(330, 0.07), 0.25)),
        Sound(18, "deep bell", 1.2, (c, e) => c
            .Add(0, e.Bell("D5", 1.2)).Add(0, e.Bell("A4", 1), 0.5)),
        Sound(19, "blow, turn of the wheel", 0.25, (c, e) => c
            .Add(0, e.Air(600, 1500, 0.16, 0.4)).Add(0.06, e.Drum(130, 0.15), 0.7), peak: PlayedLoud),
        Sound(20, "bean falls into the hand", 0.16, (c, e) => c
            .Add(0, e.Glow(420, 640, 0.1, 0.15)).Add(0.01, e.Wood("D5", 0.08), 0.3)),
        Sound(21, "light fills the sky", 1.2, (c, e) => c
            .Add(0, e.Bell("D5", 1.1), 0.5).Add(0, e.Bell("A5", 0.9), 0.3).Add(0, e.Air(500, 2200, 1, 0.25), 0.6)
            .Add(0, e.Glow("D4", "D5", 1, 0.2), 0.5), room: 0.25),
        Sound(22, "good fortune called", 0.9, (c, e) => Run(c, e, 0.05, "D4 E4 G4 A4 B4 D5 E5 G5"), room: 0.2),
        Sound(23, "great power wakes", 1.4, (c, e) => c
            .Add(0, e.Gong("D3", 1.4)).Add(0, e.Glow("D3", "A3", 1.2, 0.7), 0.5).Add(0, e.Air(200, 900, 1.2, 0.7), 0.4), room: 0.2),
        Sound(24, "wings", 0.28, (c, e) => c
            .Add(0, e.Air(300, 520, 0.15, 0.4, 0.7)).Add(0.11, e.Air(480, 280, 0.15, 0.4, 0.7), 0.7)),
        Sound(25, "ground bursts", 0.8, (c, e) => c
            .Add(0, e.Drum(52, 0.7)).Add(0, e.Air(900, 140, 0.7, 0.08, 0.8), 0.8), room: 0.15),
        Sound(26, "long ray", 0.8, (c, e) => c
            .Add(0, e.Glow("E4", "B4", 0.75, 0.2)).Add(0, e.Air(800, 1800, 0.75, 0.25), 0.6)),
        Sound(27, "low growl", 0.4, (c, e) => c
            .Add(0, e.Glow(150, 105, 0.38)).Add(0, e.Air(420, 260, 0.38))),
        Sound(28, "card button", 0.2, (c, e) => c
            .Add(0, e.Wood("G4", 0.08), 0.6).Add(0.03, e.Bell("G5", 0.16), 0.5)),
        Sound(29, "cards dealt", 0.25, (c, e) => c
            .Add(0, e.Air(1400, 2200, 0.07), 0.7).Add(0.07, e.Air(1400, 2200, 0.07), 0.8).Add(0.14, e.Air(1300, 1900, 0.08))
            .Add(0.15, e.Wood("D5", 0.06), 0.4)),
        Sound(30, "aura flares", 0.6, (c, e) => c
            .Add(0, e.Air(350, 1200, 0.55, 0.3)).Add(0, e.Glow("A3", "E4", 0.55, 0.3), 0.6)),
        Sound(31, "two bells", 0.9, (c, e) => c
            .Add(0, e.Bell("D5", 0.6), 0.8).Add(0.14, e.Bell("G5", 0.7))),
        Sound(32, "wooden rattle", 0.35, (c, e) => c
            .Add(0, e.Wood("G4", 0.07), 0.6).Add(0.07, e.Wood("A4", 0.07), 0.8).Add(0.14, e.Wood("G4", 0.08))),
        Sound(33, "one ball of a volley", 0.22, (c, e) => c
            .Add(0, e.Air(900, 1600, 0.18, 0.2), 0.8).Add(0, e.Glow("D5", "A4", 0.16, 0.12), 0.6)),
        Sound(34, "last ball of a volley", 0.7, (c, e) => c
            .Add(0, e.Drum(64, 0.5)).Add(0, e.Air(1500, 400, 0.6, 0.15), 0.8).Add(0, e.Glow("D4", "D3", 0.5, 0.1), 0.6), room: 0.15),
        Sound(35, "vortex opens", 1.2, (c, e) => c
            .Add(0, e.Air(220, 800, 1.15, 0.6, 0.3)).Add(0, e.Glow("D3", "G3", 1.1, 0.5), 0.6), room: 0.2),
        Sound(36, "vortex pulls", 0.7, (c, e) => c
            .Add(0, e.Air(1000, 250, 0.65, 0.3, 0.3)).Add(0.05, e.Drum(60, 0.5), 0.6), room: 0.15),
        Sound(37, "light gathers overhead", 1.3, (c, e) => c
            .Add(0, e.Glow("G3", "D5", 1.25, 0.75)).Add(0, e.Air(400, 1900, 1.25, 0.8), 0.5), room: 0.2),
        Sound(38, "light gathers in the hand", 1.0, (c, e) => c
            .Add(0, e.Glow("E3", "A4", 0.95, 0.7)).Add(0, e.Air(300, 1400, 0.95, 0.75), 0.5), room: 0.2),
        Sound(39, "things melt together", 1.3, (c, e) => c
            .Add(0, e.Glow("G3", "G4", 0.9, 0.6), 0.7).Add(0.5, e.Bell("G4", 0.8), 0.6).Add(0.62, e.Bell("D5", 0.65), 0.6), room: 0.2),
        Sound(40, "a thing is made anew", 1.2, (c, e) => Run(c, e, 0.09, "G4 B4 D5 G5").Add(0.36, e.Bell("D5", 0.8), 0.5), room: 0.2),
        .. SkillNotes.Select((note, i) => Sound(41 + i, $"skill {i + 1} of 12", 0.45, (c, e) => c
            .Add(0, e.Air(500 + 40 * i, 1300 + 40 * i, 0.2, 0.3), 0.6).Add(0.03, e.Zither(note, 0.4, 0.35))
            .Add(0.03, e.Drum(90 + 3 * i, 0.16), 0.6), peak: PlayedLoud)),
        Sound(53, "the great skill is let go", 1.6, (c, e) => c
            .Add(0, e.Drum(48, 1)).Add(0, e.Gong("D3", 1.6), 0.8).Add(0, e.Air(1600, 250, 1.3, 0.1), 0.7), room: 0.25),
        new("sound/StartSound", "the program starts", 4, (c, e) => Run(c, e, 0.11, "D3 A3 D4 E4 G4 A4")
            .Add(0, e.Gong("D2", 4), 0.5).Add(0.75, e.Monochord("D5", 2.6, -3), 0.5, 0.2)) { Room = 0.3, Stereo = true },
    ];

    private static Recipe Sound(int number, string subject, double length, Action<Clip, Ensemble> play, double room = 0.1, double peak = 0.6) =>
        new($"sound/{number}", subject, length, play) { Room = room, Peak = peak };

    /// <summary>A hand drawn across the strings.</summary>
    private static Clip Run(Clip clip, Ensemble ensemble, double step, string notes)
    {
        string[] strings = notes.Split(' ');
        for (int i = 0; i < strings.Length; i++)
            clip.Add(i * step, ensemble.Zither(strings[i], clip.Seconds - i * step), 0.5 + 0.4 * i / strings.Length);
        return clip;
    }
}
