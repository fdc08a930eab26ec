/*
 * Shows a key in one of several forms, settled by the Key setter. Face buttons and the directional
 * pad are drawn as signs and have an empty text, while the other keys are written by the base
 * label. MeasureContent and Paint look the key up in ButtonDirections again to tell the two kinds
 * apart.
 */
using System.Numerics;

namespace Kobura.Engine;

/// <summary>Shows the key to press: its name, or a common sign for a gamepad's button.</summary>
public sealed class KeyMark : Label
{
    public const float LeastBadgeSize = 28f;

    private const float SignSize = 20f;

    /// <summary>
    /// Directions on the screen, where up is negative y. The paint methods find the pressed part by
    /// comparing with ==, so the values must be exact unit vectors.
    /// </summary>
    private static readonly Dictionary<Key, Vector2> ButtonDirections = new()
    {
        [Key.PadWest] = -Vector2.UnitX, [Key.PadEast] = Vector2.UnitX, [Key.PadNorth] = -Vector2.UnitY, [Key.PadSouth] = Vector2.UnitY,
        [Key.PadLeft] = -Vector2.UnitX, [Key.PadRight] = Vector2.UnitX, [Key.PadUp] = -Vector2.UnitY, [Key.PadDown] = Vector2.UnitY,
    };

    private static readonly Dictionary<Key, string> ShortNames = new()
    {
        [Key.PadLeftShoulder] = "LB", [Key.PadRightShoulder] = "RB", [Key.PadLeftTrigger] = "LT", [Key.PadRightTrigger] = "RT",
        [Key.PadLeftStick] = "L", [Key.PadRightStick] = "R",
    };

    public KeyMark() => (Role, Bold, Wrap) = (Roles.Caption, true, false);

    public static KeyMark Of(Key key) => new()
    {
        Role = Roles.Badge,
        TextAlign = Align.Center,
        MinWidth = LeastBadgeSize,
        MinHeight = LeastBadgeSize,
        Key = key,
    };

    public Key Key
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                // A drawn sign needs an empty text, or the base label would write the key's name
                // over it.
                Text = value == Key.None || ButtonDirections.ContainsKey(value) ? "" : ShortNames.TryGetValue(value, out string? sign) ? sign : KeyNames.Of(value);
                // Going from one drawn sign to another leaves Text empty both times, so the Text
                // setter alone would not notice the change.
                InvalidateLayout();
            }
        }
    }

    /// <summary>
    /// Drawn signs have no text that could be measured, so they take a fixed square.
    /// </summary>
    protected override Vector2 MeasureContent(Vector2 room) => ButtonDirections.ContainsKey(Key) ? new Vector2(SignSize) : base.MeasureContent(room);

    protected override void Paint(Painter painter, Style style)
    {
        base.Paint(painter, style);
        var ink = Ink;
        if (ButtonDirections.TryGetValue(Key, out var way))
        {
            var at = Area.Center;
            // Relies on the order of Key: the face buttons must lie between PadSouth and PadNorth,
            // and the pad's directions outside.
            if (Key is >= Key.PadSouth and <= Key.PadNorth)
            {
                PaintButtons(painter, at, way, ink);
            }
            else
            {
                PaintCross(painter, at, way, ink);
            }
        }
        else if (Key is Key.PadLeftStick or Key.PadRightStick)
        {
            // Draws a ring around the L or R that the base label has written. A radius of half the
            // side makes the square a circle.
            painter.Border(new Rect(Area.Center.X - (SignSize / 2f), Area.Center.Y - (SignSize / 2f), SignSize, SignSize), ink, SignSize / 2f, 1.5f);
        }
    }

    private static void PaintButtons(Painter painter, Vector2 at, Vector2 pressed, Color ink)
    {
        foreach (var way in (Vector2[])[-Vector2.UnitX, Vector2.UnitX, -Vector2.UnitY, Vector2.UnitY])
        {
            float size = way == pressed ? 9f : 5f;
            var middle = at + (way * 6f);
            painter.Fill(new Rect(middle.X - (size / 2f), middle.Y - (size / 2f), size, size), way == pressed ? ink : ink.WithAlpha(0.4f), size / 2f);
        }
    }

    private static void PaintCross(Painter painter, Vector2 at, Vector2 pressed, Color ink)
    {
        const float Arm = 6f;
        // The default vector is the middle of the cross. It equals no direction and so stays
        // faint. Squares of 6 at steps of 6.5 leave gaps of 0.5.
        foreach (var way in (Vector2[])[default, -Vector2.UnitX, Vector2.UnitX, -Vector2.UnitY, Vector2.UnitY])
        {
            var middle = at + (way * (Arm + 0.5f));
            painter.Fill(new Rect(middle.X - (Arm / 2f), middle.Y - (Arm / 2f), Arm, Arm), way == pressed ? ink : ink.WithAlpha(0.35f), 1.5f);
        }
    }
}
