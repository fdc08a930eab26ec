/*
 * Paints the window's icon in code: a rounded box, five rimmed petals and a heart. Later shapes
 * cover earlier ones, so the order matters. The coordinates run from -1 to 1, which keeps the
 * design the same at any size.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura;

internal static class ProgramIcon
{
    private static readonly Color Sky = Color.FromHex("#3FA7D6"), Petal = Color.FromHex("#EE9BC0"), Rim = Color.White, Heart = Color.FromHex("#FFC24A");

    public static Picture Paint(int size)
    {
        var picture = new Picture(size, size);
        var canvas = new Canvas(picture, (0, 0, size, size), -Vector2.One, Vector2.One);
        canvas.Fill(Flat.Box(Vector2.Zero, new Vector2(0.98f), 0.42f), Sky);
        // Five steps of 72 degrees fill the circle. Petal 0 is centred at (0, -0.45), petal 1 near
        // (0.43, -0.14).
        for (int i = 0; i < 5; i++)
        {
            float turn = i * 72f;
            var (sin, cos) = MathF.SinCos(turn * MathF.PI / 180f);
            var petal = Flat.Oval(new Vector2(sin, -cos) * 0.45f, new Vector2(0.3f, 0.38f), turn);
            canvas.Fill(petal, Petal).Line(petal, 0.05f, Rim);
        }

        canvas.Fill(Flat.Oval(Vector2.Zero, new Vector2(0.17f)), Heart);
        return picture;
    }
}
