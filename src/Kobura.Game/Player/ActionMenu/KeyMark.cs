using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Player;

/// <summary>What to press: the name of a key, or the place of a button among the gamepad's four.</summary>
public sealed class KeyMark : Label
{
    private const float Dot = 4.4f;
    private const float Cross = 15f;
    private const float Least = 28f;

    private static readonly (Key Key, Vector2 Way)[] Places =
        [(Key.PadWest, -Vector2.UnitX), (Key.PadNorth, -Vector2.UnitY), (Key.PadSouth, Vector2.UnitY), (Key.PadEast, Vector2.UnitX)];

    public KeyMark()
    {
        (Role, Bold, Verbatim, Wrap) = (Roles.Caption, true, true, false);
    }

    /// <summary>A badge for each thing to press for an action now. What belongs together has a plus between.</summary>
    public static IEnumerable<Widget> All(Input input, string action) =>
        Controls.ToPress(input, action) is { Count: > 0 } keys ? keys.SelectMany(static (key, i) => i == 0 ? (Widget[])[Of(key)] : [Plus(), Of(key)])
        : Controls.Hints(input, action).Select(static name => new Badge(name) { Verbatim = true, MinHeight = Least });

    // Readable over the game as on a panel.
    private static Label Plus() => new("+") { Verbatim = true, Bold = true, Color = Engine.Color.Black, Outline = Engine.Color.White };

    /// <summary>A badge for a key. "Left button" would be the mouse's for many: the gamepad's four show their place.</summary>
    public static KeyMark Of(Key key) => new()
    {
        Role = Roles.Badge,
        TextAlign = Align.Center,
        MinWidth = Least,
        MinHeight = Least,
        Button = key is >= Key.PadSouth and <= Key.PadNorth ? key : Key.None,
        Text = KeyNames.Of(key),

        // The player may choose another language while it shows.
        Verbatim = false,
    };

    /// <summary>One of the gamepad's four main buttons, or none to show the text.</summary>
    public Key Button { get; set => Set(ref field, value); }

    /// <summary>Tells what to press for one of the player's actions now.</summary>
    public void Show(Input input, string action)
    {
        Button = input.UsesGamepad ? input.Keys(action).FirstOrDefault(static k => k is >= Key.PadSouth and <= Key.PadNorth) : Key.None;
        Text = Controls.Hint(input, action);
    }

    protected override Vector2 MeasureContent(Vector2 room) => Button == Key.None ? base.MeasureContent(room) : new Vector2(Cross);

    protected override void Paint(Painter painter, Style style)
    {
        if (Button == Key.None)
        {
            base.Paint(painter, style);
            return;
        }

        painter.Surface(Area, style);

        // A badge stands for the key alone, and is read from afar.
        float scale = Role == Roles.Badge ? 1.5f : 1f;
        foreach (var (key, way) in Places)
        {
            float size = scale * (key == Button ? Dot * 1.5f : Dot);
            var middle = Area.Center + (way * 5f * scale);
            painter.Fill(new Rect(middle.X - (size / 2f), middle.Y - (size / 2f), size, size), key == Button ? Ink : Ink.WithAlpha(0.3f), size / 2f);
        }
    }
}
