/*
 * Draws a round red mail box with a slot and a label, and a solid around it.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class MailBox
{
    public static readonly Prop Prop = new(Draw);

    [Template("props/mail-box")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        m.Paint(Palette.Red)
            .Lathe(Vector3.Zero,
            [
                new(0.24f, 0f), new(0.24f, 0.12f), new(0.2f, 0.14f), new(0.2f, 0.95f), new(0.25f, 0.97f), new(0.25f, 1.03f), new(0.17f, 1.14f), new(0f, 1.18f),
            ], 14);
        // The slot ends at z = 0.205, just outside the body's radius of 0.2. Further back it would
        // vanish inside.
        m.Post(Palette.WoodDark, 0f, 0.84f, 0.19f, 0.2f, 0.035f, 0.03f);
        m.Post(Palette.Cream, 0f, 0.55f, 0.185f, 0.16f, 0.2f, 0.03f);
        m.SolidPost(Vector3.Zero, 0.46f, 1.15f, 0.46f);
    }
}
