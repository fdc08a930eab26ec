namespace Kobura.Game.Interactions;

/// <summary>Messages between two players after a question. The numbers are sent, so they must not change.</summary>
public enum Reply
{
    Yes = 1,
    No = 2,

    /// <summary>One of the players has cancelled, before the answer or later.</summary>
    Over = 3,

    /// <summary>The asked player is busy.</summary>
    Busy = 4,

    TooFar = 5,

    /// <summary>The asked player doesn't want to get such questions.</summary>
    Unwelcome = 6,

    /// <summary>The carrier has thrown the carried player.</summary>
    Thrown = 7,

    /// <summary>The asked player hasn't allowed such questions yet, and is now asked for permission.</summary>
    NotAllowed = 8,
}
