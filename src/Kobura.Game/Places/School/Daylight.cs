using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.School;

internal static class Daylight
{
    /// <summary>Metres that light moves aside and inwards for each metre down.</summary>
    private static readonly Vector2 Slant = new(0.3f, 1.05f);

    /// <param name="foot">The point on the floor under the middle of the window, at the inner side of the wall.</param>
    public static void Draw(Model m, Vector3 foot, float width, Color curtain)
    {
        const float Top = 2.62f;
        m.Rod(Palette.Wood, foot + new Vector3(-(width / 2f) - 0.3f, Top, 0.1f), foot + new Vector3((width / 2f) + 0.3f, Top, 0.1f), 0.018f, 5);
        for (int i = 0; i < 6; i++)
        {
            float x = (i < 3 ? -1f : 1f) * ((width / 2f) + 0.2f - (i % 3 * 0.1f));
            var at = foot + new Vector3(x, 0.82f, 0.1f);
            m.Paint(curtain.Shade(i % 2 == 0 ? 1f : 0.93f)).Rod(at, at with { Y = foot.Y + Top }, 0.07f, 6, 0.05f);
        }

        ShineOnFloor(m, foot, Vector3.UnitZ, width, Finish.Sunlight);
    }

    public static void ShineOnFloor(Model m, Vector3 foot, Vector3 inwards, float width, Finish light) => Panes(
        m, foot + new Vector3(0f, 0.03f, 0f), width, Vector3.Cross(Vector3.UnitY, inwards), (Vector3.Cross(Vector3.UnitY, inwards) * Slant.X) + (inwards * Slant.Y), 1f, light);

    /// <param name="foot">The point on the floor at the opposite wall, across from the window.</param>
    public static void ShineOnWall(Model m, Vector3 foot, Vector3 inwards, float width)
    {
        var along = Vector3.Cross(Vector3.UnitY, inwards);
        Panes(m, foot - new Vector3(0f, 0.1f, 0f), width, along, Vector3.UnitY + (along * 0.22f), 0.94f, Finish.Moonlight);
    }

    private static void Panes(Model m, Vector3 foot, float width, Vector3 along, Vector3 up, float size, Finish light)
    {
        for (int pane = -1; pane <= 0; pane++)
        {
            foreach (var (low, high) in (ReadOnlySpan<(float, float)>)[(1.02f, 1.88f), (1.98f, 2.32f)])
            {
                float left = (pane * width / 2f) + 0.06f;
                var corner = foot + (((along * left) + (up * low)) * size);
                m.Paint(Color.White, light).Sheet(corner, up * ((high - low) * size), along * (((width / 2f) - 0.12f) * size));
            }
        }
    }
}
