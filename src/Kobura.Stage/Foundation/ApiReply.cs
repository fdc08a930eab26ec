using Kobura.Protocol;

namespace Kobura.Stage;

/// <summary>
/// The one outcome of a web action. A status reply is split at the dagger sign: a status word, a message for the player,
/// further data. When the server could not be reached the text is empty and the status is too.
/// </summary>
public sealed class ApiReply(string text)
{
    public const char Separator = '†';

    public const string Trouble = "something went wrong";

    public string Text { get; } = text;

    public string[] Fields { get; } = text.Split(Separator);

    public string Status => Fields[0];

    public bool IsOk => Status == "OK";

    /// <summary>Whether the server has looked at the action. If not, it couldn't be reached or had too much to do: ask again later.</summary>
    public bool IsHeard => Text.Length > 0 && !TryAgain.Is(Message);

    /// <summary>What to tell the player; for a failure without a message of its own a general one.</summary>
    public string Message => Fields.Length > 1 ? Fields[1] : IsOk || Status == "FAIL" ? "" : Trouble;

    /// <summary>The data at that place, or an empty text.</summary>
    public string this[int field] => field < Fields.Length ? Fields[field] : "";
}
