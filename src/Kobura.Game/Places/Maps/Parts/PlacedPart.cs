using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

/// <summary>A part at its place in a map. The land is level there; see <see cref="Level"/>.</summary>
/// <param name="Part">What stands there.</param>
/// <param name="X">Its middle.</param>
/// <param name="Z">Its middle.</param>
/// <param name="Height">Above the sea.</param>
/// <param name="Yaw">Where its front looks, in degrees from north to the east.</param>
internal sealed record PlacedPart(MapPart Part, float X, float Z, float Height, float Yaw)
{
    // Metres from the middle of a part to its spot, from which on people there look at the part.
    private const float Apart = 4f;

    public Level Level => new(X, Z, Part.Radius, Height);

    public IEnumerable<Area> Areas => Part.Areas.Select(a => a.At(Middle, Yaw));

    /// <summary>Its spot for people: name, kind and position, with the height above the land.</summary>
    public (string Name, string Kind, Vector3 At) Place
    {
        get
        {
            var heart = Vector3.Transform(Part.Heart, Angles.ToRotation(0f, Yaw, 0f));
            return ("Place_" + Part.Name, Part.Kind, new Vector3(X + heart.X, heart.Y, Z + heart.Z));
        }
    }

    /// <summary>What one sees from that spot, with the height above the land; null where one stands in the middle of it.</summary>
    public Vector3? Sight => Part.Heart.Length() > Apart ? new Vector3(X, 1f, Z) : null;

    private Vector3 Middle => new(X, Height, Z);

    /// <summary>Sets in motion what moves in it.</summary>
    public void Enliven(Scene scene) => Part.Life?.Invoke(scene.Add(Part.Name + "_Life", Middle, new Vector3(0f, Yaw, 0f)));
}
