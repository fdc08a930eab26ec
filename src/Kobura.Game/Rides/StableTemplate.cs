/*
 * Registers the template from which Stables spawns a stable: Build makes the model that Draw
 * describes and adds the Stable component, which brings the behaviour.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Rides;

internal static class StableTemplate
{
    public const string Name = "rides/stable";

    private static readonly Prop Prop = new(Draw);

    [Template(Name)]
    public static void Build(SceneObject it)
    {
        Prop.Build(it);
        it.Add<Stable>();
    }

    private static void Draw(Model m)
    {
        foreach (float x in (ReadOnlySpan<float>)[-0.9f, 0.9f])
        {
            m.Post(Palette.Wood, x, 0f, 0f, 0.1f, 2.1f, 0.1f, 0.02f);
        }

        m.Post(Palette.WoodLight, 0f, 0.95f, 0f, 1.9f, 0.09f, 0.07f, 0.02f).Post(Palette.WoodLight, 0f, 0.55f, 0f, 1.9f, 0.09f, 0.07f, 0.02f);
        m.Post(Palette.Coral, 0f, 2.08f, 0f, 2.3f, 0.1f, 0.7f, 0.03f).Post(Palette.Brick, 0f, 2.17f, 0f, 2.1f, 0.08f, 0.46f, 0.03f);
        m.Post(Palette.Wood, 0f, 0.04f, -0.42f, 1.5f, 0.36f, 0.42f, 0.03f).Post(Palette.Mustard, 0f, 0.36f, -0.42f, 1.36f, 0.06f, 0.3f, 0.02f);
        // Draws an arch of ten rods, each ending where the next begins. The angle runs from -5 *
        // 0.27 to 5 * 0.27, or -1.35 to 1.35 radians around the top, so the shape is open below.
        for (int i = 0; i < 11; i++)
        {
            var (sin, cos) = MathF.SinCos((i - 5f) * 0.27f);
            var (nextSin, nextCos) = MathF.SinCos((i - 4f) * 0.27f);
            if (i < 10)
            {
                m.Rod(Palette.Mustard, new(sin * 0.25f, 1.5f + (cos * 0.29f), 0.03f), new(nextSin * 0.25f, 1.5f + (nextCos * 0.29f), 0.03f), 0.036f, 8);
            }
        }

        // Two plain blocks stand for the whole shape, one for the frame and one for the box behind
        // it, instead of one for each drawn part.
        m.SolidPost(Vector3.Zero, 1.9f, 2.2f, 0.2f);
        m.SolidPost(new(0f, 0f, -0.42f), 1.5f, 0.42f, 0.42f);
    }
}
