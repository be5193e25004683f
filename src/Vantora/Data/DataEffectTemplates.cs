using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;

namespace Vantora.Data;

/// <summary>
/// The animations of data effects. One that isn't packaged is asked of the server once; until it comes, an empty one stands in.
/// </summary>
internal sealed class DataEffectTemplates(GameClient client)
{
    private readonly Dictionary<int, DataEffectTemplate> _templates = [];
    private readonly HashSet<int> _requested = [];

    /// <summary>Pictures that the server sent, by file.</summary>
    private readonly Dictionary<int, TextureImage> _received = [];

    public DataEffectTemplate Get(int effectId)
    {
        if (_templates.TryGetValue(effectId, out var template))
            return template;
        _templates[effectId] = template = new DataEffectTemplate(effectId);
        int file = FileOf(effectId);
        if (client.App.Machine.ReadResource($"x{client.App.Scale.Zoom}/effectdata/{file}/data") is { } data)
        {
            Fill(template, data, client.Images.Find($"effectdata/{file}/img"), hasWidePlaces: false, hasStates: file is < 101 or > 199);
        }
        else if (_requested.Add(file))
        {
            client.Requests.RequestEffectData(file);
        }

        return template;
    }

    /// <summary>The server's answer: it fills every effect that plays from this file.</summary>
    public void Receive(int file, byte[] data, TextureImage? image, bool isFileFormat, bool hasWidePlaces)
    {
        _requested.Remove(file);
        if (_received.Remove(file, out var old))
            old.Dispose();
        if (image is not null)
            _received[file] = image;
        Get(file);
        foreach (var template in _templates.Values)
        {
            if (FileOf(template.TemplateId) == file)
                Fill(template, data, image, hasWidePlaces, hasStates: isFileFormat);
        }
    }

    public void Clear()
    {
        foreach (var image in _received.Values)
            image.Dispose();
        _received.Clear();
        _templates.Clear();
    }

    public void ForgetRequests()
    {
        foreach (int id in _templates.Keys)
        {
            if (_requested.Contains(FileOf(id)))
                _templates.Remove(id);
        }

        _requested.Clear();
    }

    /// <summary>Five effects share one file.</summary>
    private static int FileOf(int effectId) => effectId is >= 42 and <= 46 ? 106 : effectId;

    private void Fill(DataEffectTemplate template, byte[] data, TextureImage? image, bool hasWidePlaces, bool hasStates)
    {
        try
        {
            template.Read(new DataReader(data), hasWidePlaces, hasStates);
        }
        catch (Exception e) when (e is InvalidDataException or EndOfDataException)
        {
            client.Log.Failure($"Reading effect {template.TemplateId}", e);
        }

        template.Image = image;
    }
}
