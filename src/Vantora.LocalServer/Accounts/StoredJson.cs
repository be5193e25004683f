using System.Text.Json.Serialization;
using Vantora.LocalServer.World;

namespace Vantora.LocalServer.Accounts;

/// <summary>What the server keeps of its players.</summary>
[JsonSourceGenerationOptions(RespectNullableAnnotations = true)]
[JsonSerializable(typeof(Account))]
[JsonSerializable(typeof(List<int>))]
[JsonSerializable(typeof(List<string>))]
[JsonSerializable(typeof(List<Clan>))]
[JsonSerializable(typeof(List<Listing>))]
[JsonSerializable(typeof(List<TableVersion>))]
[JsonSerializable(typeof(Dictionary<string, byte[]>))]
internal sealed partial class StoredJson : JsonSerializerContext;
