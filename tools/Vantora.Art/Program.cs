using System.Globalization;
using Vantora.Art;

const string Usage = """
    (nothing)                        render every picture that was drawn since the last commit
    all                              render every picture
    render  SVG...                   render these pictures only
    check   OUT.png SVG...           each picture at x4, x2 and x1 on light and on dark
    poses   OUT.png ZOOM PEOPLE...   the 33 poses; PEOPLE is a path up to "-head.svg"
    mockup  OUT.png ZOOM LIST        rendered pictures together on one screen; lists are in art/mockups
    colours [SVG...]                 colours outside the palette of art/README.md
    letters TTF...                   Vietnamese letters that a typeface lacks
    outline TTF SIZE TEXT            a text as the path data of a picture
    """;

var folders = ArtFolders.Find();
string[] rest = args.Length > 1 ? args[1..] : [];
switch (args.FirstOrDefault())
{
    case null:
        return folders.Render(folders.Pictures(), onlyChanged: true);
    case "all":
        return folders.Render(folders.Pictures(), onlyChanged: false);
    case "render" when rest.Length > 0:
        return folders.Render(rest.Select(Path.GetFullPath), onlyChanged: false);
    case "check" when rest.Length > 1:
        Check.Sheet(rest[0], rest[1..]);
        return 0;
    case "poses" when rest.Length > 2:
        Poses.Sheet(rest[0], int.Parse(rest[1], CultureInfo.InvariantCulture), rest[2..]);
        return 0;
    case "mockup" when rest.Length == 3:
        Mockup.Make(folders.Project, rest[0], int.Parse(rest[1], CultureInfo.InvariantCulture), rest[2]);
        return 0;
    case "colours":
        return Check.Colours(folders.Palette, rest.Length > 0 ? rest : folders.Sources());
    case "letters" when rest.Length > 0:
        return Check.Letters(rest);
    case "outline" when rest.Length == 3:
        Console.WriteLine(Lettering.Outline(rest[0], float.Parse(rest[1], CultureInfo.InvariantCulture), rest[2]));
        return 0;
    default:
        Console.WriteLine(Usage);
        return 2;
}
