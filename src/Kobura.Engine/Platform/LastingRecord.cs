using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kobura.Engine;

/// <summary>
/// Base of records that live in files for years: fields that this version does not know are kept and written again.
/// </summary>
public abstract class LastingRecord
{
    [JsonExtensionData]
    [JsonInclude]
    public Dictionary<string, JsonElement>? UnknownFields { get; private set; }
}
