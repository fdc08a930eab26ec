using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

/// <param name="Height">Metres above the sea.</param>
/// <param name="Yaw">Direction of the part's front, in degrees clockwise from north.</param>
internal sealed record PlacedPart(MapPart Part, float X, float Z, float Height, float Yaw)
{
    private const float LeastSightMetres = 4f;

    public Level Level => new(X, Z, Part.Radius, Height);

    public IEnumerable<Area> Areas => Part.Areas.Select(a => a.MovedTo(Middle, Yaw));

    /// <summary>The part's meeting point, with its height above the land.</summary>
    public (string Name, string Kind, Vector3 At) Place
    {
        get
        {
            var heart = Vector3.Transform(Part.MeetingPoint, Angles.ToRotation(0f, Yaw, 0f));
            return ("Place_" + Part.Name, Part.Kind, new Vector3(X + heart.X, heart.Y, Z + heart.Z));
        }
    }

    /// <summary>The point that players face after they teleport to the meeting point; null if the meeting point is near the middle.</summary>
    public Vector3? Sight => Part.MeetingPoint.Length() > LeastSightMetres ? new Vector3(X, 1f, Z) : null;

    private Vector3 Middle => new(X, Height, Z);

    public void Enliven(Scene scene) => Part.AddObjects?.Invoke(scene.Add(Part.Name + "_Life", Middle, new Vector3(0f, Yaw, 0f)));
}
