namespace Kobura.Protocol.Rooms;

/// <summary>The receivers of a remote call.</summary>
/// <param name="Code">As sent: a player's number, or one of the fixed codes of the targets below.</param>
public readonly record struct CallTarget(int Code)
{
    /// <summary>Everyone. The sender too gets it from the server, so that all see calls in the same order.</summary>
    public static readonly CallTarget All = new(0);

    /// <summary>Everyone but the sender.</summary>
    public static readonly CallTarget Others = new(-1);

    /// <summary>The room's master at the moment when the server passes the call on.</summary>
    public static readonly CallTarget Master = new(-2);

    /// <summary>One player, by number.</summary>
    public static CallTarget Player(int number) => new(number);
}
