using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Stage.Interface;

namespace Kobura.Game.Player;

/// <summary>The small label beside the crosshair, with a mark on the thing that it speaks of.</summary>
[Screen("prompt")]
public sealed partial class PromptLabel : Screen
{
    // Where the label begins, from the middle of the window, how far beside a head, and how large that is a metre away; and what stays free at the window's edge.
    private const float Usual = 72f;
    private const float BesideHead = 0.09f, Head = 0.3f;
    private const float Edge = 16f;
    private const float OverHead = 0.16f;
    private const float OverThing = 0.11f;

    // The label moves away once it covers more of others than elsewhere, by this part of itself.
    private const float Bearable = 0.1f;

    // So far beyond the middle, as a part of the window, somebody's label changes sides.
    private const float Settled = 0.03f;

    // The label goes no further from the middle than these parts of the window. Below are the buttons.
    private const float Lowest = 0.18f;
    private static readonly Vector2 Farthest = new(0.28f, 0.3f);

    private bool _isLeft;
    private int _place;

    public override ScreenKind Kind => ScreenKind.Hud;

    /// <summary>Lists that the player has opened lie above.</summary>
    public override int Order => -1;

    /// <summary>What it hides of the window; null while there is nothing to do.</summary>
    public Rect? Covered => _panel.Visible ? _panel.Area.Moved(_panel.Shift) : null;

    /// <summary>Shows what can be done, with a smaller second line.</summary>
    /// <param name="at">Where the thing lies in the view; null for none.</param>
    /// <param name="isPerson">People need no mark: the label stands beside their heads.</param>
    /// <param name="others">Where other people are in the window: nobody should take the label for theirs.</param>
    /// <param name="acts">Whether the key does something with it.</param>
    public void Show(string text, string extra, Vector3? at, bool isPerson = false, IReadOnlyList<Rect>? others = null, bool acts = true)
    {
        _label.Text = text;
        (_extra.Text, _extra.Visible) = (extra, extra.Length > 0);
        _key.Key = Controls.ToPress(World.Input, "Use").LastOrDefault();
        _key.Visible = acts;
        _panel.Visible = text.Length > 0;
        _mark.Visible = _panel.Visible && !isPerson && at is { Z: > 0f };

        others ??= [];

        // An unseen one is on neither side.
        _panel.Shift = acts && !isPerson ? BesideMiddle(others)
            : at is not { Z: > 0f, X: > -0.1f and < 1.1f } seen ? Vector2.Zero
            : isPerson ? BesideThe(new Vector2(seen.X, seen.Y) - new Vector2(0.5f), MathF.Max(BesideHead, Head / seen.Z), others)
            : Around(new Vector2(seen.X, seen.Y) - new Vector2(0.5f), others);
        if (at is { } place)
        {
            _mark.Shift = (new Vector2(place.X, place.Y) - new Vector2(0.5f)) * Interface.Size;
        }
    }

    /// <summary>Beside the crosshair, on the side where it covers no person. The avatar is a little to the left of the middle.</summary>
    private Vector2 BesideMiddle(IReadOnlyList<Rect> others) => Freest([Vector2.Zero, new Vector2(-(3f * Usual) - _panel.Area.Width, 0f)], others);

    /// <summary>
    /// On the side away from the avatar, which walks in the middle; if somebody else is there, on the other side or above,
    /// wherever it covers least of them.
    /// </summary>
    private Vector2 BesideThe(Vector2 head, float beside, IReadOnlyList<Rect> others)
    {
        bool isLeft = head.X < (_isLeft ? Settled : -Settled);
        (_isLeft, _place) = (isLeft, isLeft == _isLeft ? _place : 0);
        var (size, label) = (Interface.Size, _panel.Area);
        var at = (Vector2.Clamp(head, -Farthest, Farthest with { Y = Lowest }) * size) - new Vector2(Usual, 0f);

        // Right before one's eyes a head is as wide as half the window.
        float most = (size.X / 2f) - label.Width - Edge;
        var left = at with { X = MathF.Max(at.X - (beside * size.Y), -most - Usual) - label.Width };
        var right = at with { X = MathF.Min(at.X + (beside * size.Y), most - Usual) };
        return Freest([isLeft ? left : right, isLeft ? right : left, at - new Vector2(label.Width / 2f, OverHead * size.Y)], others);
    }

    /// <summary>A remark is about the thing alone: in the middle of the window it would seem to speak of a person there.</summary>
    private Vector2 Around(Vector2 thing, IReadOnlyList<Rect> people)
    {
        var (size, width) = (Interface.Size, _panel.Area.Width);
        var at = (Vector2.Clamp(thing, -Farthest, Farthest) * size) - new Vector2(Usual + (width / 2f), 0f);
        var (over, aside) = (new Vector2(0f, -OverThing * size.Y), new Vector2((width / 2f) + (BesideHead * size.Y), 0f));
        return Freest([at + over, at + aside, at - aside, at - over], people);
    }

    /// <summary>The place where the label hides least of others, and no list hides it. It stays where it is until somebody comes there.</summary>
    private Vector2 Freest(Vector2[] places, IReadOnlyList<Rect> others)
    {
        var label = _panel.Area;
        float most = Interface.Size.X - Edge - label.Right;
        places = Array.ConvertAll(places, p => p with { X = MathF.Max(MathF.Min(p.X, most), Edge - label.X) });
        Rect[] buttons = [.. new[] { Interface.Screen<ActionBar>()?.Covered, Interface.Screen<InvitationCard>()?.Covered }.OfType<Rect>()];

        // Behind a button even a single word is missed.
        float[] covered = Array.ConvertAll(places, p => others.Concat(buttons).Sum(o => AreaOf(label.Moved(p).Common(o)))
            + (Array.Exists(buttons, label.Moved(p).Touches) ? AreaOf(label) : 0f));
        if (_place >= places.Length || covered[_place] > covered.Min() + (Bearable * AreaOf(label)))
        {
            _place = Array.IndexOf(covered, covered.Min());
        }

        return places[_place];

        static float AreaOf(Rect rect) => rect.Width * rect.Height;
    }

    public void Hide()
    {
        _panel.Visible = _mark.Visible = false;
        _place = 0;
    }
}
