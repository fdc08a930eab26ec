using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Customization.People;

/// <summary>
/// The main body of a hair style: a closed shell over the skull, grooved between its locks. Being one piece it has no
/// gaps and a smooth outline, and its inside never shows.
/// </summary>
internal sealed class HairShell
{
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
        int all = rows + 4;
        int first = hair.Positions.Count;
        float chin = AlongAt(1.13f);
        foreach (var (around, phase, low, lean) in columns)
        {
            // Long hair needs most of its rows where it bends over the skull.
            float end = AlongAt(low);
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
        if (Vector3.Cross(q - p, r - p).LengthSquared() > 1e-14f)
        {
            hair.Triangle(a, b, c);
        }
    }

    private (Vector3 Place, Vector3 Normal) Place(float around, float phase, float end, float lean, float t)
    {
        float front = BodyBones.Ramp(0.32f, 0.38f, around) * BodyBones.Ramp(0.68f, 0.62f, around);
        float wave = _style["wave", 0f] * (1f - (0.7f * front)) * MathF.Sin(end * t * _form.Length * 42f) * BodyBones.Ramp(0.2f, 0.6f, t);
        float a = around + (lean * t * t) + wave;
        float along = end * t;
        var n = _form.Normal(a, along);
        var p = _form.At(a, along);

        // Locks are round: high in their middle, sunk at their edges; fringes lean against the forehead.
        float depth = _style["groove", 0.011f] * BodyBones.Ramp(0.40f, 1f, t);
        float tuck = front * BodyBones.Ramp(0.45f, 1f, t) * _style["tuck", 0.007f];
        p -= n * ((depth * phase * phase) + tuck);
        if (t < 0.5f)
        {
            return (p, n);
        }

        var across = Vector3.Normalize(_form.At(a + 0.01f, along) - _form.At(a - 0.01f, along));
        return (p, Vector3.Normalize(n + (across * (phase * 0.7f * BodyBones.Ramp(0.5f, 1f, t)))));
    }

    private float AlongAt(float height)
    {
        var (from, to) = (0f, 1f);
        for (int i = 0; i < 16; i++)
        {
            float middle = (from + to) / 2f;
            (from, to) = _form.At(0.25f, middle).Y > height ? (middle, to) : (from, middle);
        }

        return (from + to) / 2f;
    }

    /// <summary>The grid lines from crown to edge: place around the head, place in the lock (-1 to 1), lowest height, lean.</summary>
    private IEnumerable<(float Around, float Phase, float Low, float Lean)> Columns(Detail detail)
    {
        foreach (var hairLock in Locks())
        {
            // Broad locks need more corners to run out in a curve.
            bool broad = hairLock.To - hairLock.From > 0.056f && hairLock.From > 0.25f && hairLock.To < 0.75f;
            float[] phases = detail.Level switch
            {
                0 => broad ? [-1f, -0.75f, -0.4f, 0f, 0.4f, 0.75f, 1f] : [-1f, -0.5f, 0f, 0.5f, 1f],
                1 => [-1f, 0f, 1f],
                _ => [-1f, 1f],
            };
            foreach (float phase in phases)
            {
                float place = phase + (hairLock.Peak * (1f - (phase * phase)));
                float around = hairLock.From + ((hairLock.To - hairLock.From) * (place + 1f) / 2f);
                float rise = MathF.Pow(MathF.Abs(phase), _style["round", 1.5f]);
                float low = detail.IsFar ? (hairLock.Tip + hairLock.Root) / 2f : hairLock.Tip + ((hairLock.Root - hairLock.Tip) * rise);
                yield return (around, phase, low, hairLock.Lean);
            }
        }
    }

    private List<HairLock> Locks()
    {
        var locks = new List<HairLock>();
        float fringe = _style["fringe", 1.235f];
        float notch = _style["notch", 0.050f];
        float wide = _style["wide", 0.155f];
        int bangs = (int)_style["bangs", 6f];
        float part = 0.5f + _style["part", 0f];
        float sweep = _style["sweep", 0f];
        float sides = _style["sides", 1.075f];
        float sideWide = _style["sidewide", 0.062f];
        float back = _style["back", 1.045f];
        int strands = (int)_style["strands", 9f];
        float backNotch = _style["backnotch", 0.022f];

        Spread(locks, 0f, 0.5f - wide - sideWide, strands / 2f, back, backNotch, 0f);
        locks.Add(new HairLock(0.5f - wide - sideWide, 0.5f - wide, sides, sides + 0.05f, 0f, 0.35f));
        for (int i = 0; i < bangs; i++)
        {
            float from = 0.5f - wide + (2f * wide * i / bangs);
            float to = 0.5f - wide + (2f * wide * (i + 1) / bangs);
            float middle = (from + to) / 2f;
            float away = MathF.Abs(middle - 0.5f) / wide;
            float uneven = (i % 2 == 0 ? 0.012f : -0.006f) * _style["uneven", 1f];
            float apart = MathF.Max(0f, 1f - (MathF.Abs(middle - part) / 0.05f)) * _style["parted", 0f];
            float tip = fringe + uneven + apart - (away * away * _style["arch", 0.030f]);
            float lean = (sweep + (MathF.Sign(middle - part) * _style["open", 0f])) * (1f - (away * away * 0.9f));
            locks.Add(new HairLock(from, to, tip, tip + notch, lean, Math.Clamp(lean * 8f, -0.5f, 0.5f)));
        }

        locks.Add(new HairLock(0.5f + wide, 0.5f + wide + sideWide, sides, sides + 0.05f, 0f, -0.35f));
        Spread(locks, 0.5f + wide + sideWide, 1f, strands / 2f, back, backNotch, 0f);
        return locks;
    }

    private static void Spread(List<HairLock> locks, float from, float to, float count, float tip, float notch, float lean)
    {
        int whole = Math.Max(1, (int)MathF.Round(count));
        for (int i = 0; i < whole; i++)
        {
            float uneven = i % 2 == 0 ? 0f : notch * 0.35f;
            locks.Add(new HairLock(from + ((to - from) * i / whole), from + ((to - from) * (i + 1) / whole), tip + uneven, tip + notch + uneven, lean, 0f));
        }
    }
}
