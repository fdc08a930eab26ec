/*
 * Bends a walker's wished velocity sideways and slows it down, so that it misses others nearby.
 * Walkers sit in a hashed grid of 2.5 m squares: _heads holds the newest walker of a bucket, and
 * Next leads to the one before, with -1 as the end. Clear must run before the first Add too, since
 * a new _heads holds zeros instead of -1. The whole crowd must be added before Avoid is called,
 * which reads these lists and doesn't change them.
 */
using System.Numerics;

namespace Kobura.Engine;

/// <summary>The movements of all walkers, so that they avoid each other. In doubt they keep to the right.</summary>
internal sealed class NavCrowd
{
    private const float SightMetres = 2.5f;

    private const float ForesightSeconds = 1.8f;

    private const int Buckets = 1024;

    private readonly List<Walker> _walkers = [];
    private readonly int[] _heads = new int[Buckets];

    public void Clear()
    {
        _walkers.Clear();
        Array.Fill(_heads, -1);
    }

    public void Add(Vector3 position, Vector3 velocity, float radius)
    {
        int bucket = Bucket((int)MathF.Floor(position.X / SightMetres), (int)MathF.Floor(position.Z / SightMetres));
        _walkers.Add(new Walker(position, velocity, radius, _heads[bucket]));
        _heads[bucket] = _walkers.Count - 1;
    }

    /// <param name="self">Number of the walker, in the order of adding.</param>
    public Vector3 Avoid(int self, Vector3 wish)
    {
        float speed = wish.Length();
        if (speed < 0.05f)
        {
            return wish;
        }

        var me = _walkers[self];
        var ahead = wish / speed;
        var right = new Vector3(ahead.Z, 0f, -ahead.X);
        float aside = 0f;
        float brake = 0f;
        int cx = (int)MathF.Floor(me.Position.X / SightMetres);
        int cz = (int)MathF.Floor(me.Position.Z / SightMetres);
        // A square is as wide as the sight, so these nine reach everyone in sight. Far walkers
        // that share a bucket by their hash are dropped by distance in AvoidOne.
        for (int z = cz - 1; z <= cz + 1; z++)
        {
            for (int x = cx - 1; x <= cx + 1; x++)
            {
                for (int i = _heads[Bucket(x, z)]; i >= 0; i = _walkers[i].Next)
                {
                    if (i != self)
                    {
                        AvoidOne(me, _walkers[i], wish, ahead, right, ref aside, ref brake);
                    }
                }
            }
        }

        aside = Math.Clamp(aside, -1f, 1f) * speed;
        // Braking leaves at least 40 percent of the wish, and the result is cut to the wished
        // speed.
        var turned = (wish * (1f - MathF.Min(brake, 0.6f))) + (right * aside);
        float length = turned.Length();
        return length > speed ? turned * (speed / length) : turned;
    }

    private static int Bucket(int x, int z) => ((x * 73856093) ^ (z * 19349663)) & (Buckets - 1);

    private static void AvoidOne(in Walker me, in Walker other, Vector3 wish, Vector3 ahead, Vector3 right, ref float aside, ref float brake)
    {
        var way = other.Position - me.Position;
        if (MathF.Abs(way.Y) > 1.5f || way.LengthSquared() > SightMetres * SightMetres)
        {
            return;
        }

        way.Y = 0f;
        var closing = wish - other.Velocity;
        closing.Y = 0f;
        float room = me.Radius + other.Radius + 0.1f;
        float pace = closing.LengthSquared();
        // Seconds until the two are closest if both keep their velocity, or 0 if they hardly move
        // against each other.
        float when = pace > 1e-4f ? Math.Clamp(Vector3.Dot(way, closing) / pace, 0f, ForesightSeconds) : 0f;
        var then = way - (closing * when);
        float gap = then.Length();
        if (gap >= room || Vector3.Dot(way, ahead) < -0.1f || (when >= ForesightSeconds && gap > room * 0.5f))
        {
            return;
        }

        // Closer and sooner meetings count more. Head on at 2 m, both at 1 m/s, with a room of 0.7
        // m: when is 1, gap is 0, urgency is 1 - 1 / 2.16 = 0.54, and aside grows by 0.75.
        float urgency = (1f - (gap / room)) * (1f - (when / (ForesightSeconds * 1.2f)));
        float side = Vector3.Dot(then, right);
        // Someone who will be on the right pushes to the left. Anyone else, also dead ahead,
        // pushes to the right, so two who meet head on don't choose the same side of the path.
        aside += side > 0.05f ? -urgency * 1.4f : urgency * 1.4f;

        // A walker follows people who go the same way, instead of overtaking them.
        if (way.Length() < room * 1.3f && Vector3.Dot(way, ahead) > 0f && Vector3.Dot(other.Velocity, ahead) > 0f)
        {
            brake += 0.4f;
        }
    }

    private readonly record struct Walker(Vector3 Position, Vector3 Velocity, float Radius, int Next);
}
