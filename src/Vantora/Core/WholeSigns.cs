using System.Globalization;

namespace Vantora.Core;

/// <summary>Texts as a reader sees them: a sign may be several characters, of which none makes sense alone.</summary>
internal static class WholeSigns
{
    /// <summary>The text with every Vietnamese letter as one character. One that holds what is no sign at all stays as it is.</summary>
    public static string Composed(this string text)
    {
        try
        {
            return text.IsNormalized() ? text : text.Normalize();
        }
        catch (ArgumentException)
        {
            return text;
        }
    }

    /// <summary>The end of the sign that begins at a place.</summary>
    public static int EndOfSign(this string text, int start) => start + StringInfo.GetNextTextElementLength(text.AsSpan(start));

    /// <summary>How many characters the signs take that have room in a length.</summary>
    public static int LengthWithin(this string text, int length)
    {
        int end = 0;
        while (end < text.Length && text.EndOfSign(end) is var next && next <= length)
            end = next;
        return end;
    }
}
