/*
 * Sets objects on a land and collects them in one model, each at the height that GroundAt gives.
 * The methods return the same object, so calls can be chained. PlantTrees and Tufts go through
 * Scatter, which keeps clear of levels and ways, while the Put methods place things exactly where
 * they are told.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

internal sealed class Planting(Land land, Model model)
{
    public Model Model => model;

    public Planting Put(Model part, float x, float z, float yaw = 0f, float scale = 1f)
    {
        model.Put(part, land.GroundAt(x, z), yaw, scale);
        return this;
    }

    public Planting PutRoundPlace(float x, float z, float radius, Color? color = null)
    {
        var round = new Model();
        Town.Ground.Round(round, Vector2.Zero, radius, color);
        // Only the middle's height is used, so the ground should be level across the whole radius.
        model.Put(round, land.GroundAt(x, z) - new Vector3(0f, 0.01f, 0f));
        return this;
    }

    public Planting PutAlong(Way way, Model part, float every, float aside, float first = 3f)
    {
        // Beside yields nothing while the way has no line, so the land must have been surveyed
        // before, for example by GroundAt or Draw. The height is asked anew, because the ground
        // beside the way can differ from its line.
        foreach (var (at, yaw) in way.Beside(every, aside, first))
        {
            model.Put(part, land.GroundAt(at.X, at.Z), yaw);
        }

        return this;
    }

    public Planting PlantTrees(string[] kinds, Vector2 min, Vector2 max, int count, int seed, Func<Vector3, bool>? where = null, float size = 1f)
    {
        Scatter(min, max, count, seed, 1.8f, where, (at, i) =>
            model.Thing(kinds[i % kinds.Length], at, i * 67f, size * (0.85f + (0.45f * Palette.Chance(seed + (i * 3))))));
        return this;
    }

    /// <param name="set">Gets the position and the object's number.</param>
    public Planting Scatter(Vector2 min, Vector2 max, int count, int seed, float margin, Func<Vector3, bool>? where, Action<Vector3, int> set)
    {
        int done = 0;
        // Allows 12 tries per object, so a crowded area ends with fewer objects instead of an
        // endless loop: 10 objects get at most 120 tries. Objects may stand close together, as
        // their distance isn't checked.
        for (int i = 0; done < count && i < count * 12; i++)
        {
            var at = min + ((max - min) * new Vector2(Palette.Chance((seed * 977) + (i * 2)), Palette.Chance((seed * 977) + (i * 2) + 1)));
            var ground = land.GroundAt(at);
            if (land.IsNatural(at, margin) && where?.Invoke(ground) != false)
            {
                set(ground, done++);
            }
        }

        return this;
    }

    public Planting Tufts(Vector2 min, Vector2 max, int count, int seed, Func<Vector3, bool>? where = null, bool hasFlowers = true) =>
        Scatter(min, max, count, seed, 0.4f, where, (at, i) =>
        {
            // Each fourth tuft is a bunch of flowers, starting with the first.
            if (i % 4 == 0 && hasFlowers)
            {
                Flowers.Scatter(model, at, 0.5f, 0.5f, 5, seed + i);
                return;
            }

            for (int k = 0; k < 3; k++)
            {
                // The blades start 2 cm below the ground, so that no gap shows on a slope, and the
                // outer two lean outwards.
                var foot = at + new Vector3((k - 1) * 0.05f, -0.02f, 0f);
                model.Paint(Palette.GrassDeep.Vary(i + k), Finish.Small).Rod(foot, foot + new Vector3((k - 1) * 0.06f, 0.22f, 0.05f * ((i % 3) - 1)), 0.028f, 3, 0.002f);
            }
        });
}
