/*
 * Converts story records to and from JSON in two ways. Write and Read are compact and lenient, and
 * Read answers null for malformed text. WriteForPeople and ReadStrictly use indented text for
 * editing, and report a fault with its line as a FormatException.
 */
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kobura.Protocol.Mysteries;

public static class StoryJson
{
    private static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping, DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
    };

    /// <summary>
    /// Copies Options, so that one has to be initialized first: static fields get their values in
    /// the order of the text. Unknown members are errors here, while Read skips them.
    /// </summary>
    private static readonly JsonSerializerOptions Strict = new(Options)
    {
        WriteIndented = true, UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow, RespectNullableAnnotations = true,
        Converters = { new FullLists(), new FiniteNumbers() },
    };

    /// <summary>
    /// The runtime type is passed because the declared type, object, has no fields to write.
    /// </summary>
    public static string Write(object record) => JsonSerializer.Serialize(record, record.GetType(), Options);

    public static string WriteForPeople(object record) => JsonSerializer.Serialize(record, record.GetType(), Strict);

    public static T? Read<T>(string text)
        where T : class
    {
        try
        {
            return JsonSerializer.Deserialize<T>(text, Options);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    public static object ReadStrictly(string text, Type type)
    {
        try
        {
            return JsonSerializer.Deserialize(text, type, Strict) ?? throw new FormatException("Line 1: this is nothing");
        }
        catch (JsonException e)
        {
            // Cuts off the path and position that the serializer appends to its message.
            string fault = e.Message.Split(" Path:", StringSplitOptions.TrimEntries)[0];
            throw new FormatException($"Line {(e.LineNumber ?? 0) + 1}: {fault}", e);
        }
    }
}
