/*
 * Turns records into JSON and back with one shared set of tolerant options. While the serializer
 * prepares a type, a modifier wraps its property setters, so that null values are dropped and
 * lists are cleaned before they reach the record.
 */
using System.Collections;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Kobura.Engine;

/// <summary>Missing and null values keep their defaults, and null entries in lists are removed.</summary>
public static class Records
{
    private static readonly JsonSerializerOptions Compact = new()
    {
        IncludeFields = true,
        AllowTrailingCommas = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        NumberHandling = JsonNumberHandling.AllowReadingFromString | JsonNumberHandling.AllowNamedFloatingPointLiterals,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { KeepDefaultsForNull } },
    };

    public static string ToJson<T>(T record) => JsonSerializer.Serialize(record, Compact);

    /// <summary>
    /// The JSON literal null is reported as a JsonException, just like malformed text.
    /// </summary>
    public static T FromJson<T>(string json) =>
        JsonSerializer.Deserialize<T>(json, Compact) ?? throw new JsonException("The text is empty");

    /// <summary>
    /// Blank text, malformed text and the literal null all give null, so the caller can't tell them
    /// apart.
    /// </summary>
    public static T? TryFromJson<T>(string? json)
        where T : class
    {
        if (string.IsNullOrWhiteSpace(json))
        {
            return null;
        }

        try
        {
            return JsonSerializer.Deserialize<T>(json, Compact);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static void KeepDefaultsForNull(JsonTypeInfo type)
    {
        foreach (var property in type.Properties)
        {
            // Members without a setter can't be wrapped, and extension data must pass through
            // untouched.
            if (property.Set is { } set && !property.IsExtensionData)
            {
                property.Set = (target, value) =>
                {
                    if (value is not null)
                    {
                        // Cleans the list before the record's own setter sees it.
                        LeaveOutNull(value as IList);
                        set(target, value);
                    }
                };
            }
        }
    }

    private static void LeaveOutNull(IList? list)
    {
        // Arrays have a fixed size and keep their null entries.
        if (list is { IsFixedSize: false } && list.Contains(null))
        {
            // The entries must be copied out before Clear empties the list; OfType skips the
            // nulls, so "a", null, "b" becomes "a", "b".
            object[] whole = [.. list.OfType<object>()];
            list.Clear();
            Array.ForEach(whole, one => list.Add(one));
        }
    }
}
