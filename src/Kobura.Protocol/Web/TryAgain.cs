namespace Kobura.Protocol;

/// <summary>How the server refuses what it may well agree to when it is asked again later. Mostly it hasn't even looked at the request.</summary>
public static class TryAgain
{
    /// <summary>The field with the number of the account with which the game believes to play.</summary>
    public const string Account = "account";

    /// <summary>The field with a random number of the request, which comes again with the same request as long as that got no answer.</summary>
    public const string Request = "request";

    public const string Busy = "Too many requests, please wait a moment", Much = "That was much at once, please wait a moment";

    /// <summary>It gets one as soon as its game asks for the player's profile.</summary>
    public const string NoAccount = "The device has no account";

    /// <summary>The game doesn't know yet: the last one was deleted, or got another password, and its answer was lost or somebody did it elsewhere.</summary>
    public const string OtherAccount = "This machine plays with another account now. Start the game again";

    /// <summary>Of what monsters have left: it comes bit by bit.</summary>
    public const string Soon = "Nobody finds so much so soon. It stays there for later";

    public static bool Is(string refusal) => refusal is Busy or Much or NoAccount or OtherAccount or Soon;
}
