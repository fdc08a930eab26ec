namespace Kobura.Game.Interactions;

/// <summary>Messages between two players after a question. The numbers are sent, so they must not change.</summary>
public enum Reply
{
    Yes = 1,
    No = 2,

    /// <summary>The question or the shared action has ended.</summary>
    Over = 3,

    Busy = 4,

    TooFar = 5,

    Unwelcome = 6,

    /// <summary>The carrier has thrown the carried player.</summary>
    Thrown = 7,

    /// <summary>The asked player first has to allow questions of this kind.</summary>
    NotAllowed = 8,
}
