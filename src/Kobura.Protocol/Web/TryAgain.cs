namespace Kobura.Protocol;

/// <summary>Refusals after which the game may send the same request again later.</summary>
public static class TryAgain
{
    /// <summary>Name of the field with the account number that the game expects.</summary>
    public const string Account = "account";

    /// <summary>Name of the field with the random number of a request. A retry sends the same number.</summary>
    public const string Request = "request";

    public const string Busy = "Too many requests, please wait a moment", Much = "That was much at once, please wait a moment";

    /// <summary>The device has no account yet. It gets one when its game asks for the player's profile.</summary>
    public const string NoAccount = "The device has no account";

    /// <summary>The device now has another account: the expected one was deleted or logged out, perhaps on another machine.</summary>
    public const string OtherAccount = "This machine plays with another account now. Start the game again";

    /// <summary>The game reports loot faster than monsters can be beaten.</summary>
    public const string Soon = "Nobody finds so much so soon. It stays there for later";

    public static bool Is(string refusal) => refusal is Busy or Much or NoAccount or OtherAccount or Soon;
}
