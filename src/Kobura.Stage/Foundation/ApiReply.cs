using Kobura.Protocol;

namespace Kobura.Stage;

/// <summary>Without a reply, text and status are empty.</summary>
public sealed class ApiReply(string text)
{
    public const char Separator = '†';

    public const string GeneralError = "something went wrong";

    public string Text { get; } = text;

    public string[] Fields { get; } = text.Split(Separator);

    public string Status => Fields[0];

    public bool IsOk => Status == "OK";

    /// <summary>False if no reply came, or if the same request can succeed later.</summary>
    public bool IsHandled => Text.Length > 0 && !TryAgain.Is(Message);

    public string Message => Fields.Length > 1 ? Fields[1] : IsOk || Status == "FAIL" ? "" : GeneralError;

    public string this[int field] => field < Fields.Length ? Fields[field] : "";
}
