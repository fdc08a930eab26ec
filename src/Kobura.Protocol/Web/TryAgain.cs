namespace Kobura.Protocol;

/// <summary>Refusals after which the game may send the same request again later.</summary>
public static class TryAgain
{
    /// <summary>Request field for the account number that the game expects.</summary>
    public const string AccountField = "account";

    /// <summary>Request field for a random number. A retry sends the same one.</summary>
    public const string RequestField = "request";

    public const string Busy = "Too many requests, please wait a moment", TooQuick = "That was much at once, please wait a moment";

    /// <summary>A device gets an account when its game asks for the player's profile.</summary>
    public const string NoAccount = "The device has no account";

    public const string OtherAccount = "This machine plays with another account now. Start the game again";

    public const string TooMuchLoot = "Nobody finds so much so soon. It stays there for later";

    public static bool Is(string refusal) => refusal is Busy or TooQuick or NoAccount or OtherAccount or TooMuchLoot;
}
