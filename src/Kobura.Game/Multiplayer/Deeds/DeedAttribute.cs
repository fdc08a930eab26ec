namespace Kobura.Game.Multiplayer;

[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class DeedAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    public float PauseSeconds { get; init; }

    public int BurstSize { get; init; } = 1;

    /// <summary>
    /// Whether the server limits how many such deeds a player sends. If so, receivers also accept deeds that arrive together after a delay.
    /// </summary>
    public bool IsLimitedByServer { get; init; }

    /// <summary>From the sender's avatar to <see cref="RoomDeed.Where"/>; 0 for any distance.</summary>
    public float ReachMetres { get; init; }

    public bool MasterOnly { get; init; }

    public Customs Custom { get; init; }

    public bool OwnThing { get; init; }

    /// <summary>Whether the room keeps the last deed of this kind, by each player and about each object, for players who join later.</summary>
    public bool Stays { get; init; }

    /// <summary>
    /// Whether the sender's own game runs the deed only when the server sends it back. So all games run such deeds in the same order.
    /// </summary>
    public bool InTurn { get; init; }

    /// <summary>For each argument that is a list, except bytes.</summary>
    public int MostListEntries { get; init; } = 400;

    /// <summary>Whether the web server has to sign the deed's name and first argument. Each signature is valid once.</summary>
    public bool Signed { get; init; }
}
