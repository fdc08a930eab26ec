namespace Kobura.Game.Multiplayer;

/// <summary>Names a <see cref="RoomDeed"/> and says what is allowed of it, for its doer and its receivers.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class DeedAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    /// <summary>Seconds between two of one player.</summary>
    public float Every { get; init; }

    /// <summary>Size of a burst: how many may follow each other without a pause.</summary>
    public int AtOnce { get; init; } = 1;

    /// <summary>The server enforces the rate limit. Deeds that arrive together after a network delay are all accepted.</summary>
    public bool IsCounted { get; init; }

    /// <summary>Whole metres from the doer's avatar within which <see cref="RoomDeed.Where"/> has to lie; 0 for any.</summary>
    public float Reach { get; init; }

    /// <summary>Only the room's master may do it; a player alone may too.</summary>
    public bool MasterOnly { get; init; }

    /// <summary>To what it belongs that maps and rooms may forbid.</summary>
    public Customs Custom { get; init; }

    /// <summary><see cref="RoomDeed.Thing"/> has to belong to the doer.</summary>
    public bool OwnThing { get; init; }

    /// <summary>Latecomers see the last one of each player, as long as that player stays.</summary>
    public bool Stays { get; init; }

    /// <summary>The doer too waits for the server's order: needed where only the first player succeeds.</summary>
    public bool InTurn { get; init; }

    /// <summary>Limit of the entries in each list argument, except bytes.</summary>
    public int Most { get; init; } = 400;

    /// <summary>The web server signs it for its first argument. Each signature is valid once.</summary>
    public bool Signed { get; init; }
}
