/*
 * Models a vaulting box of three narrowing layers under a pad, with a mat in front.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class VaultingBox
{
    public static readonly Prop Prop = new(Draw);

    [Template("props/vaulting-box")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        for (int i = 0; i < 3; i++)
        {
            // Layers are 0.23 high but 0.24 apart, which leaves a thin groove between them. The
            // pad starts at 3 * 0.24 = 0.72.
            m.Post(Palette.WoodLight.Vary(i), 0f, i * 0.24f, 0f, 1.1f - (i * 0.08f), 0.23f, 0.56f - (i * 0.06f), 0.015f);
        }

        m.Post(Palette.Cream, 0f, 0.72f, 0f, 0.96f, 0.13f, 0.44f, 0.05f);
        m.Post(Palette.Sky, 0f, 0f, 1.3f, 1.6f, 0.09f, 1.4f, 0.03f);
        // The solid ends at the pad's top, 0.72 + 0.13, and leaves out the mat.
        m.SolidPost(Vector3.Zero, 1.1f, 0.85f, 0.56f);
    }
}
