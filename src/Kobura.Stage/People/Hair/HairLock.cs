using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>A lock of hair that follows a smooth form. Places are (around, along) on the form, and widths are shares of the circle around it.</summary>
internal readonly record struct HairLock(Vector2 Root, Vector2 Tip, float HalfWidth)
{
    // Broader locks get more triangles, because large triangles would cut into the hair underneath.
    private const float BroadHalfWidth = 0.12f;

    private const float NarrowHalfWidth = 0.045f;

    private const float RootLengthMetres = 0.125f;

    private static readonly Vector2[][] Outlines =
    [
        [new(-1f, 0f), new(-0.82f, 0.75f), new(-0.42f, 1f), new(0f, 1f), new(0.42f, 1f), new(0.82f, 0.75f), new(1f, 0f), new(0f, -0.5f)],
        [new(-1f, 0f), new(-0.66f, 0.82f), new(0f, 1f), new(0.66f, 0.82f), new(1f, 0f), new(0f, -0.5f)],
        [new(-1f, 0f), new(0f, 1f), new(1f, 0f), new(0f, -0.5f)],
        [new(-1f, 0f), new(0f, 1f), new(1f, 0f)],
    ];

    public float Thick { get; init; } = 0.010f;

    public float LiftMetres { get; init; }

    public float TipOutMetres { get; init; }

    public float TaperShare { get; init; } = 0.6f;

    /// <summary>1 for straight sides, more for round ones.</summary>
    public float TipRoundness { get; init; } = 1.6f;

    public float TipBend { get; init; }

    public float WaveWidth { get; init; }

    public float WaveCount { get; init; } = 2f;

    /// <summary>Width of the root, as a part of the full width.</summary>
    public float Neck { get; init; } = 0.9f;

    public float RootDepthMetres { get; init; } = 0.022f;

    public float StrandRepeats { get; init; } = 5f;

    public float Light { get; init; } = 1f;

    public void AddTo(Surface hair, Loft form, Detail detail)
    {
        var outline = Outlines[HalfWidth > BroadHalfWidth ? 0 : detail.IsFar ? 3 : detail.Level + (HalfWidth < NarrowHalfWidth ? 1 : 0)];
        float length = (Tip.Y - Root.Y) * form.Length;
        int steps = detail.Pieces(Math.Clamp((int)MathF.Round((length / 0.045f) + 2f), 5, 13));

        // Long and short locks rise from the hair below within the same distance, or the edges of neighbours would cross and leave a slit.
        float free = MathF.Min(0.55f, RootLengthMetres / MathF.Max(length, 0.01f));
        int first = hair.Positions.Count;
        for (int row = 0; row <= steps; row++)
        {
            float t = Row(row / (float)steps);
            float taper = MathF.Max(0f, (t - 1f + TaperShare) / TaperShare);
            float wide = HalfWidth * (1f - MathF.Pow(taper, TipRoundness)) * (Neck + ((1f - Neck) * BodyBones.Ramp(0f, 0.5f, t)));
            float thick = Thick * MathF.Sqrt(MathF.Max(0f, 1f - MathF.Pow(t, 5f)));
            float rise = (LiftMetres * BodyBones.Ramp(0f, free, t)) - (RootDepthMetres * BodyBones.Ramp(free, 0f, t)) + (TipOutMetres * t * t * t);
            float along = Root.Y + ((Tip.Y - Root.Y) * t);
            float middle = Root.X + ((Tip.X - Root.X) * t * (0.4f + (0.6f * t))) + (TipBend * t * t * t * t) + (WaveWidth * MathF.Sin(t * WaveCount * MathF.Tau) * BodyBones.Ramp(0f, 0.4f, t));
            for (int i = 0; i < outline.Length; i++)
            {
                var o = outline[i];
                float around = middle + (o.X * wide);
                var (place, across, n) = form.Spot(around, along);
                bool isInside = o.Y < 0f;
                float lean = o.X * o.X * o.X * 1.1f;

                // The inside looks down, where no light comes from.
                var normal = isInside ? Vector3.Normalize((n * -0.3f) - Vector3.UnitY) : Vector3.Normalize(n + (Vector3.Normalize(across) * lean));
                hair.Corner(
                    place + (n * (rise + (o.Y * thick))), normal,
                    new Vector2((around * StrandRepeats) + (Root.X * 7.3f), t), HairPainter.Tone(isInside ? Light * 0.78f : Light, t).WithAlpha(isInside ? 0f : 1f));
            }
        }

        for (int row = 0; row < steps; row++)
        {
            for (int i = 0; i < outline.Length; i++)
            {
                int a = first + (row * outline.Length) + i;
                int b = first + (row * outline.Length) + ((i + 1) % outline.Length);
                hair.Face(a, b, b + outline.Length);
                hair.Face(a, b + outline.Length, a + outline.Length);
            }
        }
    }

    /// <summary>Rows of corners lie closer together at a lock's tip, or at a tail's root, because tails bend there.</summary>
    private float Row(float part) => RootDepthMetres == 0f ? MathF.Pow(part, 1.25f) : 1f - MathF.Pow(1f - part, TaperShare < 0.3f || Tip.Y > 0.5f ? 1.5f : 1.2f);
}
