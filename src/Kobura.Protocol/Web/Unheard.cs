namespace Kobura.Protocol;

/// <summary>How the server refuses what it may well agree to when it is asked again later. Mostly it hasn't even looked at the request.</summary>
public static class Unheard
{
    public const string Busy = "Too many requests, please wait a moment", Much = "That was much at once, please wait a moment";

    /// <summary>It gets one as soon as its game asks for the player's profile.</summary>
    public const string NoAccount = "The device has no account";

    /// <summary>Of what monsters have left, which who is put out of a room gets bit by bit.</summary>
    public const string Soon = "Nobody finds so much so soon. It stays there for later";

    public static bool Is(string refusal) => refusal is Busy or Much or NoAccount or Soon;
}
