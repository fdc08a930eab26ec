using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Customization.People;

/// <summary>The light and dark of all hair, without its colour: grooves, a ring of light and darker tips.</summary>
internal static class HairPainter
{
    /// <summary>How bright the plain hair is; the material's colour makes up for it.</summary>
    public const float Base = 0.87f;

    public static Picture Paint()
    {
        const int Width = 128;
        const int Height = 256;
        var picture = new Picture(Width, Height);
        var canvas = new Canvas(picture, null, static at => new Vector3((at.X * 2f) - 1f, at.Y, 0f));
        canvas.Fill(static _ => -1e6f, static p => Grey(Base - (0.10f * BodyBones.Ramp(0.25f, 0.95f, p.Y))));

        // The edges of each lock are darker, with two fine strands towards its middle.
        canvas.Fill(static p => 0.86f - MathF.Abs(p.X), Grey(0.66f).WithAlpha(0.55f), 0.10f);
        foreach (float strand in new[] { -0.42f, 0.30f })
        {
            canvas.Fill(p => MathF.Abs(p.X - strand) - (0.030f * BodyBones.Ramp(0.22f, 0.5f, p.Y)), Grey(0.70f).WithAlpha(0.5f));
        }

        // The ring of light: straight above, with a wavy lower edge in every lock.
        canvas.Fill(
            static p => MathF.Max(0.185f - p.Y, p.Y - 0.232f - (0.035f * MathF.Cos(p.X * 2.6f)) + (0.012f * MathF.Cos(p.X * 17f))),
            Grey(1f).WithAlpha(0.75f));
        canvas.Fill(static p => 0.988f - p.Y, Grey(0.42f));
        return picture;
    }

    private static Color Grey(float value) => Color.FromParts(value, value, value);
}
