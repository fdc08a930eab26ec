/*
 * Adds one egg model per dragon colour to the catalogue. Of makes the name under which AddTo
 * registers a model and by which others can ask for it; Draw builds the shape, a smooth ball
 * covered with six rings of scales.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using Kobura.Stage.Things;

namespace Kobura.Game.Rides;

internal static class DragonEggModels
{
    private static readonly (string Kind, Color Color)[] All =
    [
        ("Black", Color.FromParts(0.5f, 0.5f, 0.5f)), ("Blue", Color.FromParts(0.36f, 0.56f, 0.95f)), ("Gold", Color.FromParts(1f, 0.8f, 0.2f)),
        ("Green", Color.FromParts(0.35f, 0.78f, 0.4f)), ("Red", Color.FromParts(0.93f, 0.36f, 0.33f)), ("Purple", Color.FromParts(0.78f, 0.4f, 0.9f)),
    ];

    private static readonly Color[] Shades = [Color.White, Color.White.Shade(0.88f)];

    public static string Of(string kind) => "eggs/dragon/" + kind;

    [CatalogueFamily("dragon eggs")]
    public static void AddTo(Catalogue catalogue)
    {
        foreach (var (kind, color) in All)
        {
            catalogue.AddFineToCoarse(Of(kind), (m, detail) => Draw(m, color, detail));
        }
    }

    /// <summary>
    /// One scale is drafted once around the origin, then placed 54 times by a matrix.
    /// </summary>
    private static void Draw(Model m, Color color, int detail)
    {
        m.Paint(color).Ball(new Vector3(0f, 0.19f, 0f), new Vector3(0.13f, 0.19f, 0.13f), detail + 2);
        var scale = new Shapes.Draft { Color = color };
        scale.Ball(Vector3.Zero, new Vector3(0.052f, 0.046f, 0.012f), detail);
        for (int ring = 0; ring < 6; ring++)
        {
            // Runs from -0.75 to 0.75 of the half height, so both ends stay bare. The ring's
            // radius follows the ball: at 0.75 it is 0.13 * 0.66 = 0.086 m.
            float part = -0.75f + (ring * 0.3f);
            float wide = 0.13f * MathF.Sqrt(MathF.Max(0f, 1f - (part * part)));
            for (int i = 0; i < 9; i++)
            {
                // Odd rings are turned by half a step, 20 of 40 degrees, so their scales cover the
                // gaps of the ring below.
                var (sin, cos) = MathF.SinCos((i + (ring % 2 * 0.5f)) * MathF.Tau / 9f);
                var at = new Vector3(sin * wide, 0.19f + (part * 0.19f), cos * wide);

                // The added 0.035 tilts the scales upwards a little.
                var outwards = new Vector3(sin * wide, (part * 0.09f) + 0.035f, cos * wide);
                m.Paint(color).Add(scale, Matrix4x4.CreateFromQuaternion(Angles.Look(outwards)) * Matrix4x4.CreateTranslation(at), Shades[(ring + i) % 2]);
            }
        }
    }
}
