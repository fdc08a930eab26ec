using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// A smooth skin over cross-sections, for sleeves, skirts, coats and heads. The cross-sections are listed from the top down. A place on the skin is
/// named by <c>around</c> (0 at the back, a quarter at the right, a half in front) and <c>along</c> (0 at the first cross-section,
/// 1 at the last, in proportion to the length). The same loft gives fine and coarse surfaces that fit each other.
/// </summary>
public sealed class Loft
{
    private readonly Ring[] _rings;
    private readonly float[] _lengths;

    public Loft(params Ring[] rings)
    {
        _rings = rings;
        _lengths = new float[rings.Length];
        for (int i = 1; i < rings.Length; i++)
        {
            var (a, b) = (rings[i - 1], rings[i]);
            float change = new Vector2(a.Side - b.Side, a.Front - b.Front).Length();
            _lengths[i] = _lengths[i - 1] + MathF.Max(1e-5f, MathF.Max((a.Center - b.Center).Length(), change));
        }
    }

    /// <summary>Distance in metres by which the surface is raised at a place (around, along), for folds and pleats.</summary>
    public Func<float, float, float>? Relief { get; init; }

    /// <summary>In metres.</summary>
    public float Length => _lengths[^1];

    public float AlongRing(int ring) => _lengths[ring] / _lengths[^1];

    public Vector3 At(float around, float along)
    {
        var (center, out_) = Smooth(around, along);
        float length = out_.Length();
        return Relief is null || length < 1e-5f ? center + out_ : center + (out_ * (1f + (Relief(around, along) / length)));
    }

    public Vector3 Normal(float around, float along) => Spot(around, along).Normal;

    public (Vector3 Place, Vector3 Across, Vector3 Normal) Spot(float around, float along)
    {
        const float Step = 0.004f;
        var (before, after) = (At(around - Step, along), At(around + Step, along));
        var across = after - before;
        return ((before + after) / 2f, across, Facing(across, At(around, along + Step) - At(around, along - Step), around, along));
    }

    /// <summary>
    /// Adds the skin as triangles: <paramref name="sides"/> around, and <paramref name="steps"/> rows between two rings, where 0.5 uses only every
    /// second ring. <paramref name="coord"/> turns a place (around, along) into a texture coordinate.
    /// </summary>
    public Surface AddTo(Surface surface, int sides, float steps, Func<float, float, Vector2> coord, Color color)
    {
        int rows = Math.Max(2, (int)MathF.Round((_rings.Length - 1) * steps)) + 1;
        int first = surface.Positions.Count;
        for (int row = 0; row < rows; row++)
        {
            float at = row * (_rings.Length - 1) / (float)(rows - 1);
            int ring = Math.Min((int)at, _rings.Length - 2);
            float along = (_lengths[ring] + ((_lengths[ring + 1] - _lengths[ring]) * (at - ring))) / _lengths[^1];
            for (int side = 0; side <= sides; side++)
            {
                float around = side / (float)sides;
                surface.Corner(At(around, along), Normal(around, along), coord(around, along), color);
            }
        }

        for (int row = 0; row + 1 < rows; row++)
        {
            for (int side = 0; side < sides; side++)
            {
                int a = first + (row * (sides + 1)) + side;
                surface.Face(a, a + 1, a + sides + 2);
                surface.Face(a, a + sides + 2, a + sides + 1);
            }
        }

        return surface;
    }

    private (Vector3 Center, Vector3 Out) Smooth(float around, float along)
    {
        var (ring, t) = Find(along);
        ref readonly var a = ref _rings[ring];
        ref readonly var b = ref _rings[ring + 1];
        ref readonly var before = ref _rings[Math.Max(0, ring - 1)];
        ref readonly var after = ref _rings[Math.Min(_rings.Length - 1, ring + 2)];
        var center = new Vector3(
            Curve(before.Center.X, a.Center.X, b.Center.X, after.Center.X, t),
            Curve(before.Center.Y, a.Center.Y, b.Center.Y, after.Center.Y, t),
            Curve(before.Center.Z, a.Center.Z, b.Center.Z, after.Center.Z, t));
        float power = 2f / (a.Square + ((b.Square - a.Square) * t));
        var (sin, cos) = MathF.SinCos(around * MathF.Tau);
        float x = Bulge(sin, power) * Curve(before.Side, a.Side, b.Side, after.Side, t);
        float z = -Bulge(cos, power);
        z *= z > 0f ? Curve(before.Front, a.Front, b.Front, after.Front, t) : Curve(before.Back, a.Back, b.Back, after.Back, t);
        var out_ = new Vector3(x, 0f, z);
        return (center, a.Turn.IsIdentity && b.Turn.IsIdentity ? out_ : Vector3.Transform(out_, Quaternion.Slerp(a.Turn, b.Turn, t)));
    }

    private static float Bulge(float x, float power) => power == 1f ? x : MathF.CopySign(MathF.Pow(MathF.Abs(x), power), x);

    private Vector3 Facing(Vector3 across, Vector3 down, float around, float along)
    {
        var n = Vector3.Cross(across, down);
        if (n.LengthSquared() > 1e-16f)
        {
            return Vector3.Normalize(n);
        }

        // A closed end has no direction around the loft, so its normal follows the path.
        var (inner, outer) = along < 0.5f ? (0.03f, 0f) : (0.97f, 1f);
        var way = Smooth(around, outer).Center - Smooth(around, inner).Center;
        return way.LengthSquared() > 1e-16f ? Vector3.Normalize(way) : Vector3.UnitY;
    }

    private (int Ring, float Part) Find(float along)
    {
        float length = Math.Clamp(along, 0f, 1f) * _lengths[^1];
        int ring = 0;
        while (ring < _rings.Length - 2 && length > _lengths[ring + 1])
        {
            ring++;
        }

        return (ring, (length - _lengths[ring]) / (_lengths[ring + 1] - _lengths[ring]));
    }

    /// <summary>A smooth curve through the values that never goes beyond them.</summary>
    private static float Curve(float before, float a, float b, float after, float t)
    {
        float Slope(float left, float right) => left * right <= 0f ? 0f : 2f * left * right / (left + right);
        float d = b - a;
        float start = before == a ? d : Slope(a - before, d);
        float end = after == b ? d : Slope(d, after - b);
        float t2 = t * t;
        float t3 = t2 * t;
        return (a * ((2f * t3) - (3f * t2) + 1f)) + (start * (t3 - (2f * t2) + t)) + (b * ((3f * t2) - (2f * t3))) + (end * (t3 - t2));
    }
}
