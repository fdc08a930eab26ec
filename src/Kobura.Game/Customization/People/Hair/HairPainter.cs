using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Customization.People;

/// <summary>The light and dark of all hair, without its colour: grooves, a ring of light and darker tips.</summary>
internal static class HairPainter
{
    /// <summary>How bright the plain hair is; the material's colour makes up for it.</summary>
    public const float Base = 0.80f;

    public static Picture Paint()
    {
        const int Width = 128;
        const int Height = 256;
        var picture = new Picture(Width, Height);
        var canvas = new Canvas(picture, null, static at => new Vector3((at.X * 2f) - 1f, at.Y, 0f));
        canvas.Fill(static _ => -1e6f, static p => Tone(Base - (0.07f * BodyBones.Ramp(0.25f, 0.95f, p.Y))));

        // The edges of each lock are darker, with two fine strands towards its middle.
        canvas.Fill(static p => 0.86f - MathF.Abs(p.X), Tone(0.58f).WithAlpha(0.55f), 0.10f);
        foreach (float strand in new[] { -0.42f, 0.30f })
        {
            canvas.Fill(p => MathF.Abs(p.X - strand) - (0.030f * BodyBones.Ramp(0.22f, 0.5f, p.Y)), Tone(0.60f).WithAlpha(0.7f));
        }

        // The ring of light: every lock carries its own curved piece of it.
        canvas.Fill(
            static p => MathF.Max(MathF.Max(0.290f + (0.030f * p.X * p.X) - p.Y, p.Y - 0.362f + (0.060f * p.X * p.X)), MathF.Abs(p.X) - 0.84f),
            Tone(1f));
        canvas.Fill(static p => MathF.Max(MathF.Abs(p.Y - 0.384f) - 0.006f, MathF.Abs(p.X) - 0.5f), Tone(1f).WithAlpha(0.6f));

        // Long hair has a second, softer one where it falls over the back.
        canvas.Fill(
            static p => MathF.Max(MathF.Max(0.615f + (0.045f * p.X * p.X) - p.Y, p.Y - 0.700f + (0.080f * p.X * p.X)), MathF.Abs(p.X) - 0.80f),
            Tone(0.93f).WithAlpha(0.75f), 0.012f);
        canvas.Fill(static p => 0.988f - p.Y, Tone(0.36f));
        return picture;
    }

    /// <summary>Shaded hair turns warmer, not greyer: blond stays golden.</summary>
    private static Color Tone(float value)
    {
        float shade = 1f - value;
        return Color.FromParts(value + (shade * 0.45f), value, value - (shade * 0.25f));
    }
}
