/*
 * Draws a small floating ghost with a cap and a hanging lantern, as one prop built by a single
 * lambda. The parts go through the local function Glow, so they share one finish and differ only
 * in colour. The drawing adds neither a solid nor a lamp.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>The origin is in the ghost's middle.</summary>
internal static class FriendlyGhost
{
    public static readonly Prop Prop = new(static m =>
    {
        Vector2[] body = [new(1.05f, -1.5f), new(0.92f, -0.9f), new(0.86f, -0.2f), new(0.84f, 0.4f), new(0.72f, 0.95f), new(0.42f, 1.32f), new(0f, 1.42f)];
        for (int i = 0; i + 1 < body.Length; i++)
        {
            // Neighbouring bands share a profile point, so the body has no gaps. Each band needs
            // its own draft because the colour changes from blue at the hem towards near white
            // higher up.
            Glow(Color.Lerp(Color.FromHex("#A9B8F2"), Color.FromHex("#F3F5FF"), i / 4f)).Lathe(Vector3.Zero, [body[i], body[i + 1]], 28);
        }

        for (int i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 8f);
            // Eight balls at radius 0.78 stand about 0.6 apart and are 0.64 wide, so they overlap
            // into a wavy hem.
            Glow(Color.FromHex("#A9B8F2")).Ball(new Vector3(sin * 0.78f, -1.5f, cos * 0.78f), new Vector3(0.32f, 0.36f, 0.32f), 2);
        }

        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            Glow(Palette.Navy).Ball(new Vector3(side * 0.3f, 0.5f, 0.78f), new Vector3(0.12f, 0.19f, 0.06f), 2);
            // The 0.03 shift is not multiplied by side, so both glints sit on the same side of
            // their eyes, as from one light.
            Glow(Palette.White).Ball(new Vector3((side * 0.3f) - 0.03f, 0.58f, 0.84f), 0.05f, 1);
            Glow(Palette.Blossom).Ball(new Vector3(side * 0.52f, 0.2f, 0.66f), new Vector3(0.14f, 0.08f, 0.05f), 1);
        }

        Glow(Palette.Coral).Ball(new Vector3(0f, 0.16f, 0.83f), new Vector3(0.17f, 0.12f, 0.04f), 2);

        Glow(Color.FromHex("#E4E9FF")).Rod(new Vector3(-0.7f, 0f, 0.2f), new Vector3(-1.35f, 0.7f, 0.35f), 0.2f, 12, 0.15f);
        Glow(Color.FromHex("#E4E9FF")).Ball(new Vector3(-1.35f, 0.72f, 0.35f), 0.2f, 2);
        Glow(Color.FromHex("#D4DCFF")).Rod(new Vector3(0.7f, -0.1f, 0.2f), new Vector3(1.25f, -0.3f, 0.5f), 0.2f, 12, 0.14f);
        Glow(Palette.WoodDark).Rod(new Vector3(1.3f, -0.3f, 0.55f), new Vector3(1.3f, -0.6f, 0.55f), 0.02f, 5);
        Glow(Palette.Lamp).Ball(new Vector3(1.3f, -0.82f, 0.55f), 0.2f, 2);
        // The cap spans -0.66 to -0.6 and covers the lantern's top at -0.62, where the string
        // ends.
        Glow(Palette.Red).Rod(new Vector3(1.3f, -0.66f, 0.55f), new Vector3(1.3f, -0.6f, 0.55f), 0.12f, 12);

        Glow(Palette.Navy).Lathe(new Vector3(0.1f, 1.22f, 0f), [new(0.5f, 0f), new(0.56f, 0.22f), new(0.3f, 0.36f), new(0f, 0.38f)], 22);
        Glow(Palette.Navy.Shade(0.7f)).Ball(new Vector3(0.1f, 1.24f, 0.48f), new Vector3(0.34f, 0.05f, 0.2f), 2);
        Glow(Palette.Mustard).Ball(new Vector3(0.1f, 1.4f, 0.53f), 0.07f, 1);

        Shapes.Draft Glow(Color color) => m.Paint(color, Finish.Glow);
    });
}
