using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.School;

/// <summary>What a south window brings into a room: curtains, and the sun on the floor.</summary>
internal static class Daylight
{
    /// <summary>How far the light goes to the north and the east while it falls by one metre.</summary>
    private static readonly Vector2 Slant = new(0.3f, 1.05f);

    /// <param name="m">Gets the curtains and the light.</param>
    /// <param name="foot">On the floor, under the middle of the window, at the inner side of the wall.</param>
    /// <param name="width">Of the window.</param>
    /// <param name="curtain">Its colour.</param>
    public static void Draw(Model m, Vector3 foot, float width, Color curtain)
    {
        const float Top = 2.62f;
        m.Rod(Palette.Wood, foot + new Vector3(-(width / 2f) - 0.3f, Top, 0.1f), foot + new Vector3((width / 2f) + 0.3f, Top, 0.1f), 0.018f, 5);
        for (int i = 0; i < 6; i++)
        {
            // Folds, three on each side.
            float x = (i < 3 ? -1f : 1f) * ((width / 2f) + 0.2f - (i % 3 * 0.1f));
            var at = foot + new Vector3(x, 0.82f, 0.1f);
            m.Paint(curtain.Shade(i % 2 == 0 ? 1f : 0.93f)).Rod(at, at with { Y = foot.Y + Top }, 0.07f, 6, 0.05f);
        }

        // Two panes, with the shadow of the frame between them.
        for (int pane = -1; pane <= 0; pane++)
        {
            Patch(m, foot, (pane * width / 2f) + 0.06f, ((pane + 1) * width / 2f) - 0.06f, 1.02f, 1.88f);
            Patch(m, foot, (pane * width / 2f) + 0.06f, ((pane + 1) * width / 2f) - 0.06f, 1.98f, 2.32f);
        }
    }

    private static void Patch(Model m, Vector3 foot, float left, float right, float low, float high)
    {
        Vector3 Fall(float x, float y) => foot + new Vector3(x + (Slant.X * y), 0.03f, Slant.Y * y);
        m.Paint(Color.White, Finish.Sunlight).Sheet(Fall(left, low), Fall(left, high) - Fall(left, low), Vector3.UnitX * (right - left));
    }
}
