namespace Kobura.Protocol.Web;

/// <summary>Refusals that pass: the server has done nothing yet, and does when it is asked for the same again later.</summary>
public static class NotNow
{
    public const string Busy = "Too many requests, please wait a moment", Much = "That was much at once, please wait a moment";

    /// <summary>It gets one as soon as its game asks for the player's profile.</summary>
    public const string NoAccount = "The device has no account";

    public static bool Is(string refusal) => refusal is Busy or Much or NoAccount;
}
