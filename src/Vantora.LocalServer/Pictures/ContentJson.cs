using System.Text.Json;
using System.Text.Json.Serialization;
using Vantora.LocalServer.Data;

namespace Vantora.LocalServer.Pictures;

/// <summary>The lists beside the packaged pictures.</summary>
[JsonSourceGenerationOptions(JsonSerializerDefaults.Web)]
[JsonSerializable(typeof(Dictionary<string, BodyParts.PartEntry>))]
[JsonSerializable(typeof(Dictionary<string, MobArtBook.MobEntry>))]
[JsonSerializable(typeof(Dictionary<string, BeanTreeArt.TreeEntry>))]
[JsonSerializable(typeof(Dictionary<string, int>))]
[JsonSerializable(typeof(Decorations.DecorationEntry[]))]
[JsonSerializable(typeof(TileFlags.TileEntry[]))]
internal sealed partial class ContentJson : JsonSerializerContext;
