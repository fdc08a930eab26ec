using System.Globalization;
using System.Numerics;

namespace Kobura.Protocol.Rooms;

/// <summary>
/// Networked objects for the map's students and loose things, such as balls. Each game already has these things, so an object's only data is the name
/// of the thing that it moves.
/// </summary>
public static class MapThings
{
    public const string ThingTemplate = "room/thing", StudentTemplate = "room/student";

    /// <summary>Whether a student follows, listens to or poses for a player, according to the last byte of <see cref="ObjectState.Extra"/>.</summary>
    public static bool IsBusyWithPlayer(ReadOnlySpan<byte> extra) => extra.Length > 0 && extra[^1] != 0;

    /// <summary>A thing's name consists of its kind and its first position in the map.</summary>
    public static string NameOf(string what, Vector3 at) => string.Create(CultureInfo.InvariantCulture, $"{what} {at.X:0.0} {at.Y:0.0} {at.Z:0.0}");

    /// <summary>The position in a thing's name; null if the name has none, as for things that players have placed.</summary>
    public static Vector3? PlaceIn(string name) =>
        name.Split(' ') is [_, .., var x, var y, var z] && Read(x) is { } right && Read(y) is { } up && Read(z) is { } ahead ? new Vector3(right, up, ahead) : null;

    private static float? Read(string number) => float.TryParse(number, CultureInfo.InvariantCulture, out float read) && Values.IsInRange(read) ? read : null;
}
