using System.Globalization;
using System.Numerics;

namespace Kobura.Protocol.Rooms;

/// <summary>
/// Things that every game in a room has from the map, such as a ball or a student. The game of the player who took one last creates a networked
/// object for it, with its name as the only data, and moves it for all.
/// </summary>
public static class MapThings
{
    /// <summary>Templates of those objects.</summary>
    public const string Thing = "room/thing", Student = "room/student";

    /// <summary>Whether a student follows, listens to or poses for its mover: the last byte of <see cref="ObjectState.Extra"/> says so.</summary>
    public static bool Follows(ReadOnlySpan<byte> extra) => extra.Length > 0 && extra[^1] != 0;

    /// <summary>What it is, and where it stood when the map began.</summary>
    public static string NameOf(string what, Vector3 at) => string.Create(CultureInfo.InvariantCulture, $"{what} {at.X:0.0} {at.Y:0.0} {at.Z:0.0}");

    /// <summary>Null for the name of something that players have placed.</summary>
    public static Vector3? PlaceIn(string name) =>
        name.Split(' ') is [_, .., var x, var y, var z] && Read(x) is { } right && Read(y) is { } up && Read(z) is { } ahead ? new Vector3(right, up, ahead) : null;

    private static float? Read(string number) => float.TryParse(number, CultureInfo.InvariantCulture, out float read) && Values.IsInReach(read) ? read : null;
}
