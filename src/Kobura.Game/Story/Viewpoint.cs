using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Game.Story.Photos;
using Kobura.Stage.People;

namespace Kobura.Game.Story;

/// <summary>Finds a place from which the player can see a target that hangs too high or is out of reach, such as the clock of a tower.</summary>
internal sealed class Viewpoint(World world)
{
    private static readonly Vector3 EyeOffset = new(0f, 1.2f, 0f);

    private static readonly float[] SearchMetres = [2f, 3.5f, 5.5f, 9f, 14f, 20f, 27f];

    private const int Directions = 12;

    private const float LeastPictureDistanceMetres = 7f;

    private const float PictureDistancePerHeight = 3.5f;

    // Tried in this order. In small rooms there is only space for the small factors.
    private static readonly float[] PictureDistanceFactors = [1f, 0.85f, 0.7f, 0.55f, 1.3f];

    private const float FreeMetresBehind = 3f;

    private const float FreeMetresAhead = 1.3f;

    private const float SameFloorMetres = 1f;

    // The line of sight ends this far before the target. Otherwise the wall on which the target hangs would hide it.
    private const float TargetGapMetres = 0.6f;

    private SceneObject? _target;
    private Vector3? _place;

    public bool Sees(Vector3 from, Vector3 it) => world.IsInSight(from + EyeOffset, it + (Vector3.Normalize(from + EyeOffset - it) * TargetGapMetres));

    /// <summary>
    /// The nearest place from which the target can be seen. If there is none, a place near the target, or null. The place stays the same until the
    /// target changes.
    /// </summary>
    public Vector3? PlaceFor(SceneObject it, Vector3 from)
    {
        if (_target != it)
        {
            (_target, _place) = (it, Search(it.Transform.Position, from));
        }

        return _place;
    }

    /// <summary>
    /// Where to stand for a picture of the whole target, on the same floor as <paramref name="beside"/>; null if there is no such place.
    /// </summary>
    public Vector3? PicturePlaceFor(Vector3 it, Vector3 beside)
    {
        var ways = world.Get<Navigation>();
        float whole = MathF.Max(LeastPictureDistanceMetres, (it.Y - beside.Y - EyeOffset.Y) * PictureDistancePerHeight);
        foreach (float part in PictureDistanceFactors)
        {
            (float Free, Vector3 Place)? best = null;
            for (int i = 0; i < Directions; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / Directions);
                var back = new Vector3(sin, 0f, cos);
                List<NavCorner> way = [];
                if (ways.NearestPoint((it with { Y = beside.Y }) + (back * whole * part), out var place, SameFloorMetres) && MathF.Abs(place.Y - beside.Y) < SameFloorMetres
                    && SightLine.IsFree(world, place + EyeOffset, it) && !world.All<Door>().Any(d => d.IsBetween(place, it with { Y = place.Y }))
                    && ways.FindPath(beside, place, way) == NavPathState.Complete)
                {
                    float free = world.Get<PhysicsWorld>().Raycast(place + EyeOffset, back, out var wall, FreeMetresBehind) ? wall.Distance : FreeMetresBehind;
                    free -= world.All<Person>().Any(p => Vector3.Distance(p.Transform.Position, place - (back * FreeMetresAhead)) < FreeMetresAhead + 0.2f) ? FreeMetresBehind : 0f;
                    best = best is null || free > best.Value.Free ? (free, place) : best;
                }
            }

            if (best is not null)
            {
                return best.Value.Place;
            }
        }

        return null;
    }

    private Vector3? Search(Vector3 it, Vector3 from)
    {
        var ways = world.Get<Navigation>();
        (float Metres, Vector3 Place)? best = null;
        Vector3? beside = null;
        foreach (float away in SearchMetres.Where(a => a > it.Y - from.Y))
        {
            for (int i = 0; i < Directions; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / Directions);
                var below = new Vector3(it.X + (away * sin), from.Y, it.Z + (away * cos));
                List<NavCorner> way = [];
                if (!ways.NearestPoint(below, out var place) || ways.FindPath(from, place, way) != NavPathState.Complete)
                {
                    continue;
                }

                // A ray ignores the thing in which it begins. This one begins at the target, so the target itself doesn't block it.
                beside ??= world.IsInSight(it, place + EyeOffset) ? place : null;
                if (Sees(place, it) && Wayfinder.Length(from, way) is var metres && (best is null || metres < best.Value.Metres))
                {
                    best = (metres, place);
                }
            }
        }

        return best?.Place ?? beside;
    }
}
