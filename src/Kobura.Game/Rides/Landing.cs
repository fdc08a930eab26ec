/*
 * Searches for a spot around the ride where a rider can stand. Beside tries eight directions in
 * order of preference and takes the first that has a free way, flat low ground and nobody on it.
 * Weaker spots are remembered on the way and used only if no direction is good: first one close to
 * other people, then one on top of something. Without a ride, or with no spot at all, it asks the
 * Navigation. IsGround false means that no ground was found there.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Rides;

/// <summary>Finds a place to stand after leaving a ride.</summary>
internal static class Landing
{
    private const float BodyRadiusMetres = 0.2f, ChestHeightMetres = 0.8f;

    private const float LeastMetresToOthers = 0.5f;

    // Above the ride's feet. A higher surface is a bush or a table, not the ground.
    private const float MostGroundHeightMetres = 0.35f;

    private static readonly int Solid = Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc);

    // 0 is ahead of the ride. The places beside the ride are tried first.
    private static readonly float[] DirectionDegrees = [-90f, 90f, -135f, 135f, 180f, -45f, 45f, 0f];

    public static (Vector3 At, bool IsGround) Beside(SceneObject who, Saddle? saddle, float stepDown)
    {
        var ride = saddle?.Carrier;
        var physics = who.World.Get<PhysicsWorld>();
        var from = who.Transform.Position;
        var middle = from + (Vector3.UnitY * ChestHeightMetres);

        // Riders on the right side get off to the right.
        float right = saddle?.Transform.LocalPosition.X ?? 0f;
        // Mirrors the list, so that a rider on the right tries 90 degrees before -90.
        float side = right > 0.1f ? -1f : 1f;
        Vector3? besideOthers = null, onTop = null;
        foreach (float degrees in ride is null ? [] : DirectionDegrees.Select(w => w * side))
        {
            var way = Vector3.Transform(ride!.Transform.Forward with { Y = 0f }, Quaternion.CreateFromAxisAngle(Vector3.UnitY, degrees * MathF.PI / 180f));
            // Measured from the rider. For a ride of half width 0.42 and half length 1.1 m, a
            // middle seat needs 0.42 + 0.45 = 0.87 m to the side and 1.55 m to the back. A seat
            // off the middle shortens the way on its own side.
            float far = ride.HalfWidth + ((ride.HalfLength - ride.HalfWidth) * MathF.Abs(MathF.Cos(degrees * MathF.PI / 180f)))
                + 0.45f - (right * MathF.Sin(degrees * MathF.PI / 180f));
            // Something solid stands between the rider and the spot.
            if (physics.SphereCast(middle, BodyRadiusMetres, way, out _, far, Solid))
            {
                continue;
            }

            var place = from + (Vector3.Normalize(way) * far);
            // The ray starts at chest height and ends stepDown + 0.6 m below the rider's position.
            // If it meets nothing, the search stops here and the spot is returned as lying in the
            // air.
            if (!physics.Raycast(place + (Vector3.UnitY * ChestHeightMetres), -Vector3.UnitY, out var ground, ChestHeightMetres + stepDown + 0.6f, Solid))
            {
                return (place, false);
            }

            if (ground.Normal.Y > 0.7f && ground.Point.Y - ride.Transform.Position.Y < MostGroundHeightMetres)
            {
                if (!who.World.Live<Person>().Any(p => p.Object != who && Vector3.Distance(p.Transform.Position, ground.Point) < LeastMetresToOthers))
                {
                    return (ground.Point, true);
                }

                besideOthers ??= ground.Point;
                continue;
            }

            // Keeps the first flat surface that is too high; steep ones are dropped.
            onTop ??= ground.Normal.Y > 0.7f ? ground.Point : null;
        }

        if ((besideOthers ?? onTop) is { } last)
        {
            return (last, true);
        }

        return who.World.Get<Navigation>().NearestPoint(from, out var near, 3f) ? (near, true) : (from, false);
    }
}
