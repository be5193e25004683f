using Vantora.Client;
using Vantora.Data;

namespace Vantora.World.Characters.Looks;

/// <summary>Two pictures that the server names after a number: one behind a figure and one before it.</summary>
internal sealed class PicturePair(GameClient client, string prefix)
{
    private int _id = -1;
    private string _back = "", _front = "";

    public NamedImage Find(int id, bool isFront)
    {
        if (_id != id)
            (_id, _back, _front) = (id, $"{prefix}{id}_0", $"{prefix}{id}_1");
        return client.NamedImages.Find(isFront ? _front : _back);
    }
}
