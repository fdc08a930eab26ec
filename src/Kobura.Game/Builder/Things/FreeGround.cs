/*
 * Finds a place to stand for somebody who is stuck in a thing or in water. Bounds are gathered
 * once, then 12 directions are tried on each ring from 0.5 to 59.5 metres, so the first hit is on
 * the nearest ring that has one.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Builder;

internal static class FreeGround
{
    private const float HalfWidthMetres = 0.3f, PersonHeightMetres = 1.4f, SearchMetres = 60f, SearchStepMetres = 0.5f;

    private const float MostStepHeightMetres = 0.25f;

    private const int SearchDirections = 12;

    /// <summary>The nearest free place that can be reached on foot; null if the present place is free or no other exists.</summary>
    public static Vector3? Beside(World world, Vector3 at, IEnumerable<(SceneObject It, bool IsWater)> things)
    {
        Bounds[] taken = [.. things.SelectMany(static t => t.It.AllBelow<MeshRenderer>().Select(r => t.IsWater ? Deep(r.WorldBounds) : r.WorldBounds))];
        if (IsFree(at))
        {
            return null;
        }

        var (ways, corners) = (world.Get<Navigation>(), new List<NavCorner>());
        for (float far = SearchStepMetres; far < SearchMetres; far += SearchStepMetres)
        {
            for (int i = 0; i < SearchDirections; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / SearchDirections);
                // The path search comes last, so it runs only for ground that is already known to
                // be free.
                if (ways.NearestPoint(at + new Vector3(sin * far, 0f, cos * far), out var ground, HalfWidthMetres) && IsFree(ground)
                    && ways.FindPath(at, ground, corners) == NavPathState.Complete)
                {
                    return ground;
                }
            }
        }

        return null;

        // Raises the water's top by a person's height, so that feet at its surface count as in it.
        static Bounds Deep(Bounds water) => new(water.Min, water.Max + (Vector3.UnitY * PersonHeightMetres));

        bool IsFree(Vector3 feet)
        {
            // Starts above the feet, so a thing up to 0.25 metres high can be stood on.
            var (low, high) = (feet + new Vector3(-HalfWidthMetres, MostStepHeightMetres, -HalfWidthMetres), feet + new Vector3(HalfWidthMetres, PersonHeightMetres, HalfWidthMetres));
            // Two boxes overlap if the lower of their tops is at least the higher of their bottoms
            // on all axes; touching counts as taken.
            return !Array.Exists(taken, b => Vector3.Min(b.Max, high) == Vector3.Max(Vector3.Min(b.Max, high), Vector3.Max(b.Min, low)));
        }
    }
}
