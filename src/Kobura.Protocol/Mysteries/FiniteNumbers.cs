/*
 * Reads floats from JSON but refuses infinite ones.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kobura.Protocol.Mysteries;

internal sealed class FiniteNumbers : JsonConverter<float>
{
    /// <summary>
    /// TryGetSingle can succeed with infinity for numbers such as 1e39, hence the IsFinite check.
    /// Numbers in quotes are refused too.
    /// </summary>
    public override float Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        reader.TokenType == JsonTokenType.Number && reader.TryGetSingle(out float number) && float.IsFinite(number)
            ? number
            : throw new JsonException("This is no number, or too large.");

    public override void Write(Utf8JsonWriter writer, float value, JsonSerializerOptions options) => writer.WriteNumberValue(value);
}
