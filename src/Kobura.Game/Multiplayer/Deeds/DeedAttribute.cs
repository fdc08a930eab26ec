namespace Kobura.Game.Multiplayer;

/// <summary>Names a <see cref="RoomDeed"/> and sets its rules for the sender and the receivers.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class DeedAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    public float PauseSeconds { get; init; }

    public int BurstSize { get; init; } = 1;

    /// <summary>
    /// Whether the server limits how many such deeds a player sends. Then they are also accepted if they arrive together after a network delay.
    /// </summary>
    public bool IsLimitedByServer { get; init; }

    /// <summary>From the sender's avatar to <see cref="RoomDeed.Where"/>; 0 for any distance.</summary>
    public float ReachMetres { get; init; }

    public bool MasterOnly { get; init; }

    public Customs Custom { get; init; }

    public bool OwnThing { get; init; }

    /// <summary>Whether the room keeps the last deed of this kind, by each player and about each object, for players who join later.</summary>
    public bool Stays { get; init; }

    /// <summary>Whether the sender also waits for the server's order. This is needed where only the first player succeeds.</summary>
    public bool InTurn { get; init; }

    /// <summary>For each argument that is a list, except bytes.</summary>
    public int MostListEntries { get; init; } = 400;

    /// <summary>Whether the web server has to sign the deed's name and first argument. Each signature is valid once.</summary>
    public bool Signed { get; init; }
}
