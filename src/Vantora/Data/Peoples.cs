namespace Vantora.Data;

/// <summary>The three peoples, by the numbers that servers use.</summary>
internal static class Peoples
{
    public const int Human = 0, Green = 1, Monkey = 2;
}
