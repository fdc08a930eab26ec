using System.Text.Encodings.Web;
using System.Text.Json;

namespace Kobura.Server.Web;

/// <summary>Replies in the game's format: a status word and fields separated by daggers, or JSON.</summary>
public static class Reply
{
    public const char Separator = '†';

    private static readonly JsonSerializerOptions Json = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static string Ok(params IEnumerable<string> fields) => Fields(["OK", .. fields]);

    public static string Fail(string message) => Fields("FAIL", message);

    public static string Fields(params IEnumerable<string> fields) => string.Join(Separator, fields);

    public static string Record<T>(T record) => JsonSerializer.Serialize(record, Json);
}
