using System.Text;
using Vantora.Core;

namespace Vantora.Ui;

/// <summary>How a mark that is written by itself joins the letter before it. A Vietnamese letter has one shape and one tone.</summary>
internal static class LetterMarks
{
    private const string Tones = "\u0300\u0301\u0303\u0309\u0323", Shapes = "\u0302\u0306\u031B";

    /// <summary>A text with something added to it. A mark takes the place of the letter's old one; where it makes no letter, it is left out.</summary>
    public static string Add(string text, string piece)
    {
        if (piece.Length != 1 || !IsMark(piece[0]))
            return (text + piece).Composed();
        if (text.Length == 0 || !char.IsLetter(text[^1]))
            return text;
        string letter = text[^1..].Normalize(NormalizationForm.FormD);
        bool isTone = Tones.Contains(piece[0], StringComparison.Ordinal);
        string kept = string.Concat(letter[1..].Where(mark => Tones.Contains(mark, StringComparison.Ordinal) != isTone));
        string joined = (letter[..1] + (isTone ? kept + piece : piece + kept)).Normalize();
        return IsMark(joined[^1]) ? text : text[..^1] + joined;
    }

    private static bool IsMark(char character) => Tones.Contains(character, StringComparison.Ordinal) || Shapes.Contains(character, StringComparison.Ordinal);
}
