/*
 * Builds the hair's main surface by laying a grid over a loft that runs from the crown down. The
 * constructor shapes the loft from the style, and AddTo walks the columns that Columns plans,
 * finds with AlongAt how far down the loft each one ends, and asks Place for the point and normal
 * of every row. Its corners go into the given surface column by column, and Face then joins them
 * by index. Both passes must therefore agree on the number of corners in a column.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Customization.People;

/// <summary>
/// The main body of a hair style: a closed shell over the skull, grooved between its locks. Being one piece it has no
/// gaps and a smooth outline, and its inside never shows.
/// </summary>
internal sealed partial class HairShell
{
    /// <summary>
    /// Gap between the outer side and the first two rows behind the edge; the last row sinks
    /// deeper, to 0.05.
    /// </summary>
    private const float Thickness = 0.012f;

    private readonly HairStyle _style;
    private readonly Loft _form;

    public HairShell(HairStyle style)
    {
        _style = style;
        float full = style["full", 0f];
        float flare = style["flare", 0f];
        float side = style["sidefull", 0f];
        Ring R(float height, float width, float front, float back, float z = 0f) =>
            new(new Vector3(0f, height, z), width + (full * 0.8f) + side, front + (full * 0.5f), back + full);
        // Rings must go downwards, since AlongAt searches by falling height. The first has no
        // radius and closes the crown; the last, at 0.480, limits how long hair can get.
        _form = new Loft(
            new Ring(new Vector3(0f, 1.446f + full, -0.006f), 0f, 0f, 0f), R(1.437f + full, 0.062f, 0.062f, 0.062f, -0.004f), R(1.405f + (full * 0.7f), 0.121f, 0.120f, 0.124f), R(1.345f, 0.170f, 0.163f, 0.173f),
            R(1.265f, 0.1915f, 0.178f, 0.194f), R(1.185f, 0.1930f, 0.178f, 0.194f), R(1.110f, 0.186f + (flare * 0.3f), 0.172f, 0.184f + (flare * 0.3f)),
            R(1.040f, 0.170f + flare, 0.152f, 0.164f + flare), R(0.960f, 0.154f + (flare * 1.2f), 0.130f, 0.146f + (flare * 1.2f), -0.006f), R(0.800f, 0.146f + flare, 0.126f, 0.140f + flare, -0.010f),
            R(0.600f, 0.132f + flare, 0.124f, 0.136f + flare, -0.010f), R(0.480f, 0.120f + flare, 0.120f, 0.130f + flare, -0.010f));
    }

    public void AddTo(Surface hair, Detail detail)
    {
        var columns = Columns(detail).ToArray();
        int rows = detail.Level switch { 0 => 13, 1 => 6, _ => 3 };
        // Rows 0 to rows lie outside, which makes rows + 1 corners, and three more lead back up
        // inside: 17 in a column at level 0.
        int all = rows + 4;
        int first = hair.Positions.Count;
        float chin = AlongAt(1.13f);
        foreach (var (around, phase, low, lean) in columns)
        {
            // Long hair needs most of its rows where it bends over the skull.
            float end = AlongAt(low);
            // The first 70% of the rows cover this share of the length. If the end lies twice as
            // far along as the chin, it is 0.5; at 0.7 the rows are evenly spaced.
            float skull = end > chin * 1.2f ? chin / end : 0.7f;
            for (int row = 0; row < all; row++)
            {
                // Behind the edge the shell turns inwards and leads back up until it ends inside the head.
                int behind = row - rows;
                float u = row / (float)rows;
                float t = behind > 0 ? (behind == 1 ? 0.97f : behind == 2 ? (0.9f + skull) / 2f : skull * 0.9f)
                    : u < 0.7f ? u / 0.7f * skull
                    : skull + ((u - 0.7f) / 0.3f * (1f - skull));
                var (p, n) = Place(around, phase, end, lean, t);
                float depth = behind <= 0 ? 0f : behind < 3 ? Thickness : 0.05f;
                float light = behind > 0 ? 0.4f : 1f - (0.35f * phase * phase * t);
                hair.Corner(p - (n * depth), behind > 0 ? -n : n, new Vector2((phase + 1f) / 2f, MathF.Min(0.98f, end * _form.Length * t / 0.62f)), Color.White.WithAlpha(light));
            }
        }

        for (int column = 0; column + 1 < columns.Length; column++)
        {
            for (int row = 0; row + 1 < all; row++)
            {
                int a = first + (column * all) + row;
                Face(hair, a, a + all, a + all + 1);
                Face(hair, a, a + all + 1, a + 1);
            }
        }
    }

    private static void Face(Surface hair, int a, int b, int c)
    {
        var (p, q, r) = (hair.Positions[a], hair.Positions[b], hair.Positions[c]);
        // Columns meet in one point at the crown and can coincide where two locks touch, which
        // leaves triangles without area. The cross product is twice the area long, so anything up
        // to 1e-7 is dropped.
        if (Vector3.Cross(q - p, r - p).LengthSquared() > 1e-14f)
        {
            hair.Triangle(a, b, c);
        }
    }

    private (Vector3 Place, Vector3 Normal) Place(float around, float phase, float end, float lean, float t)
    {
        float front = BodyBones.Ramp(0.32f, 0.38f, around) * BodyBones.Ramp(0.68f, 0.62f, around);
        float wave = _style["wave", 0f] * (1f - (0.7f * front)) * MathF.Sin(end * t * _form.Length * 42f) * BodyBones.Ramp(0.2f, 0.6f, t);
        // Squaring t keeps the roots in place: halfway down only a quarter of the lean applies.
        float a = around + (lean * t * t) + wave;
        float along = end * t;
        var n = _form.Normal(a, along);
        var p = _form.At(a, along);

        // Locks are round: high in their middle, sunk at their edges; fringes lean against the forehead.
        float depth = _style["groove", 0.011f] * BodyBones.Ramp(0.40f, 1f, t);
        float tuck = front * BodyBones.Ramp(0.45f, 1f, t) * _style["tuck", 0.007f];
        p -= n * ((depth * phase * phase) + tuck);
        // Higher up the normal needs no tilt. Leaving here also avoids the crown, where both
        // samples below would coincide and normalizing their difference would give NaN.
        if (t < 0.5f)
        {
            return (p, n);
        }

        var across = Vector3.Normalize(_form.At(a + 0.01f, along) - _form.At(a - 0.01f, along));
        return (p, Vector3.Normalize(n + (across * (phase * 0.7f * BodyBones.Ramp(0.5f, 1f, t)))));
    }

    private float AlongAt(float height)
    {
        // Sixteen halvings narrow the place to 1/65536 of the loft. A height above the crown ends
        // near 0 and one below the last ring near 1, so nothing fails, but the hair stops there.
        var (from, to) = (0f, 1f);
        for (int i = 0; i < 16; i++)
        {
            float middle = (from + to) / 2f;
            (from, to) = _form.At(0.25f, middle).Y > height ? (middle, to) : (from, middle);
        }

        return (from + to) / 2f;
    }
}
