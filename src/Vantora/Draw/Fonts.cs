namespace Vantora.Draw;

/// <summary>
/// Every way in which the game writes, by size and colour. The order is that of the numbers with which the server and
/// coloured texts name them.
/// </summary>
internal sealed class Fonts
{
    private readonly GameFont[] _all = [.. Enumerable.Range(0, 34).Select(_ => new GameFont())];

    /// <summary>The font with the given number; plain black for numbers that don't exist.</summary>
    public GameFont this[int number] => _all[(uint)number < _all.Length ? number : 0];

    public GameFont PlainBlack => _all[0];
    public GameFont SmallRed => _all[1];
    public GameFont SmallBlue => _all[2];
    public GameFont SmallWhite => _all[3];
    public GameFont SmallOrange => _all[4];
    public GameFont SmallBrown => _all[5];
    public GameFont SmallDarkGreen => _all[6];
    public GameFont SmallGreen => _all[7];
    public GameFont SmallSage => _all[8];
    public GameFont SmallCream => _all[9];
    public GameFont RaisedBlack => _all[10];
    public GameFont PlainCyan => _all[11];
    public GameFont PlainDarkGreen => _all[12];
    public GameFont PlainYellow => _all[13];
    public GameFont PlainGrey => _all[14];
    public GameFont PlainPink => _all[15];
    public GameFont PlainBlue => _all[16];
    public GameFont PlainLime => _all[17];
    public GameFont PlainPale => _all[18];
    public GameFont SmallMaroon => _all[19];
    public GameFont PlainGold => _all[20];
    public GameFont PlainCrimson => _all[21];
    public GameFont PlainTurquoise => _all[22];
    public GameFont PlainSlate => _all[23];
    public GameFont PlainAmber => _all[24];
    public GameFont LargeRed => _all[25];
    public GameFont LargeYellow => _all[26];
    public GameFont LargeGreen => _all[27];
    public GameFont LargeWhite => _all[28];
    public GameFont LargeBlue => _all[29];
    public GameFont LargeCrimson => _all[30];
    public GameFont LargeBlack => _all[31];
    public GameFont SmallYellow => _all[32];
    public GameFont LargeGrey => _all[33];
}
