namespace Kobura.Protocol.Rooms;

/// <param name="Code">The code in messages: a player's number, or one of the fixed codes below.</param>
public readonly record struct CallTarget(int Code)
{
    /// <summary>All players. The sender gets the call from the server too, so that all players see calls in the same order.</summary>
    public static readonly CallTarget All = new(0);

    public static readonly CallTarget Others = new(-1);

    /// <summary>The room's master at the moment when the server forwards the call.</summary>
    public static readonly CallTarget Master = new(-2);

    public static CallTarget Player(int number) => new(number);
}
