namespace Kobura.Game.Interactions;

/// <summary>What two players tell each other after the question. The numbers are sent.</summary>
public enum Reply
{
    Yes = 1,
    No = 2,

    /// <summary>One of them doesn't want it any more, before the answer or later.</summary>
    Over = 3,

    /// <summary>The other one is busy with something else.</summary>
    Busy = 4,

    TooFar = 5,

    /// <summary>The other one doesn't want to be asked for this.</summary>
    Unwelcome = 6,

    /// <summary>The carried player flies through the air.</summary>
    Thrown = 7,

    /// <summary>The other player hasn't allowed such questions yet, and is being asked about that.</summary>
    NotAllowed = 8,
}
