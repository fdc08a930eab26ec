using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>The small label beside the crosshair, with a mark on the thing that it speaks of.</summary>
[Screen("prompt")]
public sealed partial class PromptLabel : Screen
{
    // The label goes no further down than this part of the window's height.
    private const float Lowest = 0.2f;

    public override ScreenKind Kind => ScreenKind.Hud;

    /// <summary>Shows what can be done, with a smaller second line.</summary>
    /// <param name="at">Where the thing lies in the view; null for none.</param>
    /// <param name="isPerson">People need no mark, and the label stays below their faces.</param>
    public void Show(string text, string extra, Vector3? at, bool isPerson = false)
    {
        _label.Text = text;
        (_extra.Text, _extra.Visible) = (extra, extra.Length > 0);
        _key.Show(World.Input, "Use");
        _panel.Visible = text.Length > 0;
        _mark.Visible = _panel.Visible && !isPerson && at is { Z: > 0f };
        _panel.Shift = isPerson && at is { Z: > 0f } chest ? new Vector2(0f, Math.Clamp(chest.Y - 0.5f, 0f, Lowest) * Interface.Size.Y) : Vector2.Zero;
        if (at is { } place)
        {
            _mark.Shift = (new Vector2(place.X, place.Y) - new Vector2(0.5f)) * Interface.Size;
        }
    }

    public void Hide() => _panel.Visible = _mark.Visible = false;
}
