/*
 * Draws a school desk with a wooden top, a metal tray and four legs, and adds one solid around it
 * all.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class Desk
{
    public static readonly Prop Prop = new(Draw);

    [Template("props/desk")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        m.Post(Palette.WoodLight, 0f, 0.59f, 0f, 0.64f, 0.035f, 0.44f, 0.012f);
        // The tray reaches from 0.47 to 0.59 and so touches the underside of the top, where the
        // legs end too.
        m.Post(Palette.Metal, 0f, 0.47f, 0.02f, 0.54f, 0.12f, 0.36f, 0.01f);
        foreach (float x in (ReadOnlySpan<float>)[-0.27f, 0.27f])
        {
            m.Post(Palette.MetalDark, x, 0f, 0.17f, 0.035f, 0.59f, 0.035f);
            m.Post(Palette.MetalDark, x, 0f, -0.17f, 0.035f, 0.59f, 0.035f);
            m.Post(Palette.MetalDark, x, 0.1f, 0f, 0.025f, 0.025f, 0.34f);
        }

        m.SolidPost(Vector3.Zero, 0.64f, 0.62f, 0.44f);
    }
}
