namespace Kobura.Protocol.Rooms;

/// <summary>Properties of a room by which the server lets players in, or not.</summary>
public static class RoomKeys
{
    /// <summary>The first word of a version that only some friends know.</summary>
    public const string PrivateLobby = "private";

    /// <summary>Number of its map.</summary>
    public const string Map = "map";

    /// <summary>Only verified players come into this map.</summary>
    public const int PaintRange = 5;

    public const string Hour = "daytime";

    /// <summary>At this hour players need a torch, if the room was opened for it or always has it. Where the day passes they don't.</summary>
    public const string Night = "Night";

    /// <summary>Set if the hour never changes. The day's beginning is then relative to 0 instead of the server's clock.</summary>
    public const string Stands = "stands";

    /// <summary>Set if it is for verified players only.</summary>
    public const string VerifiedOnly = "verifiedOnly";

    /// <summary>What players read as its name; its own name never changes.</summary>
    public const string Title = "RN";

    /// <summary>Set if only the host builds.</summary>
    public const string NoBuilding = "mapsh";

    /// <summary>Number of the world that stands there; none for what its creator has built.</summary>
    public const string World = "world";

    /// <summary>Whether two may do something together, whether it is calm there, and whether names stand over heads.</summary>
    public const string Together = "inta", Calm = "noef", Names = "information";

    /// <summary>What is played there, how placed things look, and whether energy knocks them loose.</summary>
    public const string Play = "play", Look = "look", Loose = "loose";

    /// <summary>What a day at school is like there.</summary>
    public const string School = "school";

    /// <summary>Properties that only the host changes. They tell the host's game which land this is, so that it isn't saved over another one.</summary>
    public static IReadOnlyList<string> OfHost { get; } = [Map, World, VerifiedOnly, NoBuilding];
}
