using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>The small label beside the crosshair, with a mark on the thing that it speaks of.</summary>
[Screen("prompt")]
public sealed partial class PromptLabel : Screen
{
    // Where the label begins, from the middle of the window, and how far beside a head.
    private const float Usual = 72f;
    private const float BesideHead = 0.09f;

    // So far beyond the middle, as a part of the window, somebody's label changes sides.
    private const float Settled = 0.03f;

    // The label goes no further from the middle than these parts of the window. Below are the buttons.
    private const float Lowest = 0.18f;
    private static readonly Vector2 Farthest = new(0.28f, 0.3f);

    private bool _isLeft;

    public override ScreenKind Kind => ScreenKind.Hud;

    /// <summary>Lists that the player has opened lie above.</summary>
    public override int Order => -1;

    /// <summary>Shows what can be done, with a smaller second line.</summary>
    /// <param name="at">Where the thing lies in the view; null for none.</param>
    /// <param name="isPerson">People need no mark: the label stands beside their heads.</param>
    public void Show(string text, string extra, Vector3? at, bool isPerson = false)
    {
        _label.Text = text;
        (_extra.Text, _extra.Visible) = (extra, extra.Length > 0);
        _key.Show(World.Input, "Use");
        _panel.Visible = text.Length > 0;
        _mark.Visible = _panel.Visible && !isPerson && at is { Z: > 0f };
        _panel.Shift = isPerson && at is { Z: > 0f } head ? BesideThe(new Vector2(head.X, head.Y) - new Vector2(0.5f)) : Vector2.Zero;
        if (at is { } place)
        {
            _mark.Shift = (new Vector2(place.X, place.Y) - new Vector2(0.5f)) * Interface.Size;
        }
    }

    /// <summary>Always on the side away from the avatar, which walks in the middle.</summary>
    private Vector2 BesideThe(Vector2 head)
    {
        var size = Interface.Size;
        _isLeft = head.X < (_isLeft ? Settled : -Settled);
        float beside = BesideHead * size.Y;
        return (Vector2.Clamp(head, -Farthest, Farthest with { Y = Lowest }) * size) + new Vector2((_isLeft ? -beside - _panel.Area.Size.X : beside) - Usual, 0f);
    }

    public void Hide() => _panel.Visible = _mark.Visible = false;
}
