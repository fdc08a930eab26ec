/*
 * Outlines one cube place over the camera's picture and turns points of the interface into rays
 * for aiming. Both use the same camera, area and aspect, so the outline fits what the ray hits.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Builder;

/// <summary>Draws the edges of a cube, or of the free place for a new one.</summary>
internal sealed class CubeSight : Widget
{
    private const float LineWidth = 3f;

    /// <summary>
    /// Fills the whole picture, so that its area matches the camera's view, and lets clicks through
    /// to what lies below.
    /// </summary>
    public CubeSight() => (IsClickThrough, Anchor) = (true, Engine.Anchor.Fill);

    public Vector3? CubeMiddle
    {
        get;
        set
        {
            field = value;
            Repaint();
        }
    }

    private static Camera? Eye => UIOptions.Instance.mainCamera1;

    private float Aspect => Area.Width / MathF.Max(1f, Area.Height);

    /// <summary>
    /// The point becomes a share of the area, 0 to 1 each way. Null without a width or a camera.
    /// </summary>
    public (Vector3 From, Vector3 Way)? Ray(Vector2 at) => Area.Width > 0f ? Eye?.Ray((at - new Vector2(Area.X, Area.Y)) / Area.Size, Aspect) : null;

    protected override void Paint(Painter painter, Style style)
    {
        if (CubeMiddle is not { } middle || Eye is not { } eye)
        {
            return;
        }

        // Two corners share an edge if their numbers differ in one bit.
        var corners = new Vector3[8];
        for (int i = 0; i < 8; i++)
        {
            // The three bits of i are X, Y and Z: corner 5 is (1, 0, 1), half a metre from the
            // middle along each axis.
            corners[i] = eye.ToView(middle + (new Vector3(i & 1, (i >> 1) & 1, i >> 2) - new Vector3(0.5f)), Aspect);
        }

        // All dark, wider lines come first, so that none of them covers a white one.
        for (int pass = 0; pass < 2; pass++)
        {
            for (int i = 0; i < 24; i++)
            {
                // Sets one of three bits for each corner. Where the bit is set already, both ends
                // are equal and the line is skipped, which leaves 12 edges of 24 tries.
                var (from, to) = (corners[i / 3], corners[i / 3 | 1 << (i % 3)]);
                // An edge with an end behind or very near the eye is left out whole, as it has no
                // sensible place in the picture.
                if (from != to && from.Z > 0.05f && to.Z > 0.05f)
                {
                    painter.Line(Flat(from), Flat(to), pass == 0 ? Color.Black.WithAlpha(0.5f) : Color.White, pass == 0 ? LineWidth + 2f : LineWidth);
                }
            }
        }
    }

    private Vector2 Flat(Vector3 seen) => new(Area.X + (seen.X * Area.Width), Area.Y + (seen.Y * Area.Height));
}
