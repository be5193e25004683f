namespace Vantora.World;

/// <summary>The pictures of the bars over characters and monsters: empty, and filled in the colour of what is left.</summary>
internal static class LifeBar
{
    public const string Empty = "mainImage/tm-xam";

    public static string Filled(double percent) => percent switch
    {
        < 30 => "mainImage/tm-do",
        < 60 => "mainImage/tm-vang",
        _ => "mainImage/tm-xanh",
    };
}
