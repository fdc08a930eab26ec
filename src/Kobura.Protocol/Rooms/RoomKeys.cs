namespace Kobura.Protocol.Rooms;

/// <summary>Names of a room's properties, and some of their values.</summary>
public static class RoomKeys
{
    /// <summary>First word of the version in <see cref="IRoomsHub.EnterLobby"/> for a private lobby.</summary>
    public const string PrivateLobby = "private";

    public const string Map = "map";

    /// <summary>Number of the map that only verified players may enter.</summary>
    public const int PaintRangeMap = 5;

    public const string TimeOfDay = "daytime";

    /// <summary>A value for the time of day.</summary>
    public const string Night = "Night";

    public const string TimeStandsStill = "stands";

    public const string VerifiedOnly = "verifiedOnly";

    /// <summary>The room's title for players. The room's own name never changes.</summary>
    public const string Title = "RN";

    /// <summary>True if guests may not build.</summary>
    public const string NoBuilding = "mapsh";

    /// <summary>Number of the online world that the host has loaded; missing for the host's own buildings.</summary>
    public const string World = "world";

    public const string AllowsPairs = "inta";

    public const string ForbidsFlyingAndBlasts = "noef";

    public const string NameVisibility = "information";

    /// <summary>Number of the party game that is played.</summary>
    public const string Play = "play";

    public const string ThingLook = "look";

    /// <summary>Whether blasts knock loose the things that players have placed.</summary>
    public const string Loose = "loose";

    public const string School = "school";

    /// <summary>Properties that a master can't change without the host's rights.</summary>
    public static IReadOnlyList<string> OfHost { get; } = [Map, World, VerifiedOnly, NoBuilding];
}
