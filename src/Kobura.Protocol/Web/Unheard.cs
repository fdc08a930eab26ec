namespace Kobura.Protocol;

/// <summary>How the server refuses a request at which it hasn't even looked. Asked again later, it may well agree.</summary>
public static class Unheard
{
    public const string Busy = "Too many requests, please wait a moment", Much = "That was much at once, please wait a moment";

    /// <summary>It gets one as soon as its game asks for the player's profile.</summary>
    public const string NoAccount = "The device has no account";

    public static bool Is(string refusal) => refusal is Busy or Much or NoAccount;
}
