using System.Globalization;
using SkiaSharp;

namespace Vantora.Art;

/// <summary>The files that one drawing becomes, in the form that it asks for.</summary>
/// <param name="project">The project's folder.</param>
/// <param name="target">Path of the files from there, without their ending; {0} is the zoom level.</param>
/// <param name="zooms">The levels for which pictures are kept.</param>
/// <param name="descriptions">Where the description of an animation goes.</param>
internal sealed class PictureOutput(string project, string target, int[] zooms, string[] descriptions)
{
    /// <summary>Of all files the one that shows how old they are.</summary>
    public string LastPicture(Drawing drawing) =>
        PathOf(zooms[^1], drawing.IsFrames ? "/0.png" : drawing.CellSeparator is { } separator ? separator + "0.png" : ".png");

    /// <param name="source">The drawing's own file.</param>
    /// <param name="drawing">What it holds.</param>
    /// <param name="isForServer">Servers describe animations in a wider form.</param>
    public void Write(string source, Drawing drawing, bool isForServer)
    {
        if (drawing.IsSkeleton)
            SkeletonArt.Write(drawing, PathOf(Drawing.Scale, ""));
        else if (drawing.IsFrames)
            WriteFrames(source, drawing);
        else if (drawing.IsAnimation)
            WriteAnimation(drawing, isForServer);
        else if (drawing.CellSeparator is { } separator)
            WriteCells(drawing, separator);
        else
            WritePicture(drawing);
    }

    private void WriteFrames(string source, Drawing drawing)
    {
        var frames = Frame.Cut(drawing);
        var offsets = Poses.Offsets(source, frames);
        var list = frames.Select((f, i) => string.Create(CultureInfo.InvariantCulture,
            $"{offsets[i].X} {offsets[i].Y} {f.Bitmap.Width / Drawing.Scale} {f.Bitmap.Height / Drawing.Scale}\n"));
        for (int i = 0; i < frames.Count; i++)
            Save(frames[i].Bitmap, string.Create(CultureInfo.InvariantCulture, $"/{i}.png"));
        foreach (int zoom in zooms)
            File.WriteAllText(PathOf(zoom, "/offsets.txt"), string.Concat(list));
        frames.ForEach(f => f.Dispose());
    }

    private void WriteAnimation(Drawing drawing, bool isForServer)
    {
        using var animation = new Animation(drawing, wide: isForServer);
        Save(animation.Picture, ".png");
        foreach (string description in descriptions)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(description)!);
            File.WriteAllBytes(description, animation.Describe());
        }
    }

    private void WriteCells(Drawing drawing, string separator)
    {
        var cells = Frame.Whole(drawing);
        for (int i = 0; i < cells.Count; i++)
            Save(cells[i], string.Create(CultureInfo.InvariantCulture, $"{separator}{i}.png"));
        cells.ForEach(c => c.Dispose());
    }

    private void WritePicture(Drawing drawing)
    {
        using var picture = drawing.IsStrip ? Frame.Stack(drawing) : drawing.Render();
        Save(picture, ".png");
        if (drawing.IconSizes is { Length: > 0 } sizes)
            IconFile.Save(picture, sizes, PathOf(Drawing.Scale, ".ico"));
    }

    private void Save(SKBitmap picture, string ending)
    {
        foreach (int zoom in zooms)
        {
            using var sized = Bitmaps.Shrink(picture, zoom);
            Bitmaps.Save(sized, PathOf(zoom, ending));
        }
    }

    private string PathOf(int zoom, string ending) => Path.Combine(project, string.Format(CultureInfo.InvariantCulture, target, zoom) + ending);
}
