/*
 * Fills a wall opening with what belongs in it. Draw picks by kind: windows are painted straight
 * into the model's drafts as frame, pane and reflections, doors are added as placed things from
 * templates, and a gap stays empty. The vectors along and outwards must have length 1, as they are
 * multiplied by metres. Flat layers lie a few millimetres apart, because surfaces in the same
 * plane would flicker.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

internal static class OpeningFill
{
    // From the middle of the opening to the outer edge of the open door.
    private const float SlidingDoorSpaceMetres = 1.9f;

    private const float BarWidthMetres = 0.07f;

    private static readonly Color PaneTop = Color.FromHex("#BFE3F2");
    private static readonly Color PaneLow = Color.FromHex("#7FB2D3");
    private static readonly Color Curtain = Color.FromHex("#FFF1DC");

    /// <param name="corner">The opening's lower corner nearest to the start of the wall.</param>
    public static void Draw(Model model, Wall wall, Opening o, Vector3 corner, Vector3 along, Vector3 outwards)
    {
        float height = o.Top - o.Sill;
        var middle = corner + (along * (o.Width / 2f));
        float yaw = Angles.FromRotation(Angles.Look(outwards)).Y;
        switch (o.Kind)
        {
            case OpeningKind.Window:
                // A window wider than 1 m gets a bar in the middle.
                Frame(model, wall, corner, along * o.Width, height, outwards, o.Width > 1f ? 2 : 1);
                Pane(model, wall, corner, along * o.Width, height, outwards);
                break;
            case OpeningKind.ShopWindow:
                // One field for about 1.6 m of width, so 4.8 m gives 3. The width must be above
                // 0.8 m, or the count rounds to 0.
                Frame(model, wall, corner, along * o.Width, height, outwards, (int)MathF.Round(o.Width / 1.6f));
                model.Paint(Palette.White, Finish.Glass).Sheet(corner, Vector3.UnitY * height, along * o.Width);
                Glint(model, corner + (outwards * 0.01f), along * o.Width, Vector3.UnitY * height);
                break;
            case OpeningKind.SlidingDoor:
                // The door opens to the side where the wall is long enough. Otherwise it would stick out into the next room.
                var right = Vector3.Transform(Vector3.UnitX, Angles.ToRotation(0f, yaw, 0f));
                // The room left on the side that is the door's right when seen along its yaw. In a
                // wall of 5 m with the door at 3.5 m, that is 1.5 m or 3.5 m, depending on how the
                // wall runs; 1.5 m is too short and selects the left version.
                float beside = Vector3.Dot(right, along) > 0f ? wall.Length - o.Middle : o.Middle;
                model.Thing(beside < SlidingDoorSpaceMetres ? "places/sliding-door-left" : "places/sliding-door", middle, yaw);
                break;
            case OpeningKind.DoubleDoor:
                model.Thing("places/double-door", middle, yaw);
                break;
            case OpeningKind.Door:
                model.Thing("places/door", middle, yaw);
                break;
        }
    }

    /// <summary>
    /// Fields must be at least 1, since the bar positions are divided by it.
    /// </summary>
    private static void Frame(Model model, Wall wall, Vector3 corner, Vector3 width, float height, Vector3 outwards, int fields)
    {
        var along = Vector3.Normalize(width);
        var up = Vector3.UnitY;
        for (int i = 0; i <= fields; i++)
        {
            // The shift grows from nothing to a full bar width, so the outer bars end flush with
            // the opening. For 1.6 m and 2 fields the bars start at 0, 0.765 and 1.53 m.
            DrawBar(model, wall, corner + (width * ((float)i / fields)) - (along * (BarWidthMetres * i / fields)), along * BarWidthMetres, up * height, outwards * 0.045f);
        }

        DrawBar(model, wall, corner + (up * (height - BarWidthMetres)), width, up * BarWidthMetres, outwards * 0.045f);
        DrawBar(model, wall, corner + (up * height * 0.68f), width, up * (BarWidthMetres * 0.7f), outwards * 0.045f);

        // The window sill.
        DrawBar(model, wall, corner - (along * 0.08f) - (up * 0.02f), width + (along * 0.16f), up * 0.07f, outwards * 0.16f);
    }

    private static void DrawBar(Model model, Wall wall, Vector3 corner, Vector3 width, Vector3 height, Vector3 deep)
    {
        // Two plates back to back from the same plane: this one reaches inwards and is slightly
        // darker, the next reaches outwards and takes the outdoor finish unless the wall is
        // indoors. Each Paint comes right before its plate because both may share the Inner draft.
        model.Paint(wall.Frame.Shade(0.96f), Finish.Inner).Plate(corner, width, height, -deep);
        model.Paint(wall.Frame, wall.IsIndoors ? Finish.Inner : Finish.Matte).Plate(corner, width, height, deep);
    }

    private static void Glint(Model model, Vector3 corner, Vector3 width, Vector3 up)
    {
        var draft = model.Paint(Color.White, Finish.Glint);
        var n = Vector3.Normalize(Vector3.Cross(up, width));
        Band(0f, 1f, 0f, 0.45f, 0, 64);
        // Scaled by height over width, so the stripes lean by the same 0.35 of the height on any
        // width. The cap of 0.3 keeps the right stripe inside the pane, at 0.42 + 0.3 = 0.72.
        float slant = MathF.Min(0.3f, up.Length() / width.Length() * 0.35f);
        Band(0.12f, 0.3f, slant, 0f, 74, 18);
        Band(0.36f, 0.42f, slant, 0f, 60, 14);

        // Strength is the alpha at the lower and upper edge and is blended between them. The wide
        // band starts at 45 % of the height with 0, so its lower edge can't be seen.
        void Band(float left, float right, float slant, float low, byte below, byte above) => draft.Quad(
            At(left, low, below), At(right, low, below), At(right + slant, 1f, above), At(left + slant, 1f, above));

        int At(float x, float y, byte strong) => draft.Corner(corner + (width * x) + (up * y), n, Color.White with { A = strong });
    }

    private static void Pane(Model model, Wall wall, Vector3 corner, Vector3 width, float height, Vector3 outwards)
    {
        // Derived from the position, so a window looks the same whenever it is drawn. The numbers
        // after it decide curtain width, blind and reflection independently.
        int number = (int)((corner.X * 31f) + (corner.Y * 57f) + (corner.Z * 17f));
        // With LitWindowsOfTen = 3, about three windows in ten are lit.
        var finish = Palette.Chance(number) * 10f < wall.LitWindowsOfTen ? Finish.LitPane : Finish.Pane;
        var draft = model.Paint(PaneLow, finish);
        var up = Vector3.UnitY * height;
        var at = corner + (outwards * 0.01f);
        draft.Quad(
            draft.Corner(at, outwards, PaneLow), draft.Corner(at + up, outwards, PaneTop),
            draft.Corner(at + up + width, outwards, PaneTop), draft.Corner(at + width, outwards, PaneLow));

        // Starts between 0.25 and 0.45 of the width. The second stripe ends at most at 0.45 + 0.18
        // + 0.22 + 0.05 = 0.9, so neither leaves the pane.
        float glint = 0.25f + (0.2f * Palette.Chance(number + 3));
        foreach (float wide in (ReadOnlySpan<float>)[0.13f, 0.05f])
        {
            var color = Color.Lerp(PaneTop, Color.White, 0.45f);
            var (low, high) = (at + (outwards * 0.006f) + (width * glint), at + (outwards * 0.006f) + up + (width * (glint + 0.22f)));
            draft.Quad(
                draft.Corner(low, outwards, Color.Lerp(PaneLow, color, 0.4f)), draft.Corner(high, outwards, color),
                draft.Corner(high + (width * wide), outwards, color), draft.Corner(low + (width * wide), outwards, Color.Lerp(PaneLow, color, 0.4f)));
            glint += 0.18f;
        }

        // Open curtains at the sides; some rooms have a blind instead.
        draft.Color = Curtain;
        // In front of the reflections, which lie 6 mm closer to the pane. Curtains go into the
        // same draft as the pane and so share its lit or unlit finish.
        var front = at + (outwards * 0.012f);
        // Share of the width covered by each curtain, from 0.1 to 0.22. For a blind the same
        // number shortens it, so it hangs down over 0.3 to 0.18 of the height.
        float open = 0.1f + (0.12f * Palette.Chance(number + 1));
        if (Palette.Chance(number + 2) > 0.75f)
        {
            draft.Sheet(front + (up * (0.6f + open)), up * (0.4f - open), width);
        }
        else
        {
            draft.Sheet(front, up, width * open);
            draft.Sheet(front + (width * (1f - open)), up, width * open);
        }
    }
}
