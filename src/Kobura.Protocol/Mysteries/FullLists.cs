/*
 * Converts lists for the JSON serializer, which calls CanConvert and then CreateConverter to get a
 * Converter for the element type. Elements are read with the same options, so lists inside lists
 * are checked too.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kobura.Protocol.Mysteries;

/// <summary>Refuses null inside lists, which <see cref="JsonSerializerOptions.RespectNullableAnnotations"/> allows.</summary>
internal sealed class FullLists : JsonConverterFactory
{
    public override bool CanConvert(Type typeToConvert) => typeToConvert.IsGenericType && typeToConvert.GetGenericTypeDefinition() == typeof(List<>);

    public override JsonConverter CreateConverter(Type typeToConvert, JsonSerializerOptions options) =>
        (JsonConverter)Activator.CreateInstance(typeof(Converter<>).MakeGenericType(typeToConvert.GetGenericArguments()))!;

    private sealed class Converter<T> : JsonConverter<List<T>>
    {
        public override List<T> Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
        {
            if (reader.TokenType != JsonTokenType.StartArray)
            {
                throw new JsonException("There should be a list.");
            }

            var list = new List<T>();
            // Each Read moves to the first token of an element, and Deserialize stops at its last
            // one.
            while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
            {
                list.Add(JsonSerializer.Deserialize<T>(ref reader, options) ?? throw new JsonException("Nothing in a list can be null."));
            }

            return list;
        }

        /// <summary>
        /// Written as IEnumerable because CanConvert accepts only List itself; as a List, the value
        /// would come back to this converter without end.
        /// </summary>
        public override void Write(Utf8JsonWriter writer, List<T> value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize<IEnumerable<T>>(writer, value, options);
    }
}
