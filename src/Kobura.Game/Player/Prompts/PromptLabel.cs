using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Stage.Interface;

namespace Kobura.Game.Player;

/// <summary>The small label beside the crosshair, with a mark on its thing.</summary>
[Screen("prompt")]
public sealed partial class PromptLabel : Screen
{
    private const float FromMiddle = 72f, Edge = 16f;

    private const float BesideHead = 0.09f, BesideHeadAtOneMetre = 0.3f;

    private const float OverHead = 0.16f;
    private const float OverThing = 0.11f;

    private const float LeastGain = 0.1f;

    private const float SideChange = 0.03f;

    // The buttons are further down.
    private const float LowestPlace = 0.18f;
    private static readonly Vector2 FarthestPlace = new(0.28f, 0.3f);

    private bool _isLeft;
    private int _place;

    public override ScreenKind Kind => ScreenKind.Hud;

    /// <summary>Lists that the player has opened appear above this screen.</summary>
    public override int Order => -1;

    public Rect? Covered => _panel.Visible ? _panel.Area.Moved(_panel.Shift) : null;

    /// <param name="at">The position of the thing in the view; null for none.</param>
    /// <param name="isPerson">The label then stands beside the head, without a mark.</param>
    /// <param name="others">Areas of the window that the label avoids.</param>
    public void Show(string text, string extra, Vector3? at, bool isPerson = false, IReadOnlyList<Rect>? others = null, bool acts = true)
    {
        _label.Text = text;
        (_extra.Text, _extra.Visible) = (extra, extra.Length > 0);
        _key.Key = Controls.ToPress(World.Input, "Use").LastOrDefault();
        _key.Visible = acts;
        _panel.Visible = text.Length > 0;
        _mark.Visible = _panel.Visible && !isPerson && at is { Z: > 0f };

        others ??= [];

        // A person outside the view has no side for the label.
        _panel.Shift = acts && !isPerson ? BesideMiddle(others)
            : at is not { Z: > 0f, X: > -0.1f and < 1.1f } seen ? Vector2.Zero
            : isPerson ? BesideThe(new Vector2(seen.X, seen.Y) - new Vector2(0.5f), MathF.Max(BesideHead, BesideHeadAtOneMetre / seen.Z), others)
            : Around(new Vector2(seen.X, seen.Y) - new Vector2(0.5f), others);
        if (at is { } place)
        {
            _mark.Shift = (new Vector2(place.X, place.Y) - new Vector2(0.5f)) * Interface.Size;
        }
    }

    private Vector2 BesideMiddle(IReadOnlyList<Rect> others) => Freest([Vector2.Zero, new Vector2(-(3f * FromMiddle) - _panel.Area.Width, 0f)], others);

    private Vector2 BesideThe(Vector2 head, float beside, IReadOnlyList<Rect> others)
    {
        bool isLeft = head.X < (_isLeft ? SideChange : -SideChange);
        (_isLeft, _place) = (isLeft, isLeft == _isLeft ? _place : 0);
        var (size, label) = (Interface.Size, _panel.Area);
        var at = (Vector2.Clamp(head, -FarthestPlace, FarthestPlace with { Y = LowestPlace }) * size) - new Vector2(FromMiddle, 0f);

        // Very close to the camera, a head is as wide as half the window.
        float most = (size.X / 2f) - label.Width - Edge;
        var left = at with { X = MathF.Max(at.X - (beside * size.Y), -most - FromMiddle) - label.Width };
        var right = at with { X = MathF.Min(at.X + (beside * size.Y), most - FromMiddle) };
        return Freest([isLeft ? left : right, isLeft ? right : left, at - new Vector2(label.Width / 2f, OverHead * size.Y)], others);
    }

    /// <summary>In the middle of the window, a remark would seem to refer to a person.</summary>
    private Vector2 Around(Vector2 thing, IReadOnlyList<Rect> people)
    {
        var (size, width) = (Interface.Size, _panel.Area.Width);
        var at = (Vector2.Clamp(thing, -FarthestPlace, FarthestPlace) * size) - new Vector2(FromMiddle + (width / 2f), 0f);
        var (over, aside) = (new Vector2(0f, -OverThing * size.Y), new Vector2((width / 2f) + (BesideHead * size.Y), 0f));
        return Freest([at + over, at + aside, at - aside, at - over], people);
    }

    private Vector2 Freest(Vector2[] places, IReadOnlyList<Rect> others)
    {
        var label = _panel.Area;
        float most = Interface.Size.X - Edge - label.Right;
        places = Array.ConvertAll(places, p => p with { X = MathF.Max(MathF.Min(p.X, most), Edge - label.X) });
        Rect[] buttons = [.. new[] { Interface.Screen<ActionBar>()?.Covered, Interface.Screen<InvitationCard>()?.Covered }.OfType<Rect>()];

        // A place behind a button is bad even if only a part of the label is covered.
        float[] covered = Array.ConvertAll(places, p => others.Concat(buttons).Sum(o => AreaOf(label.Moved(p).Common(o)))
            + (Array.Exists(buttons, label.Moved(p).Touches) ? AreaOf(label) : 0f));
        if (_place >= places.Length || covered[_place] > covered.Min() + (LeastGain * AreaOf(label)))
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
