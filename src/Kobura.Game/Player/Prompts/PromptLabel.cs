/*
 * Shows the prompt's text and key, and moves the panel to where it covers the least. Show picks
 * one of three methods by the kind of target; each offers a few places in order of preference, and
 * LeastCoveredPlace chooses among them. The chosen side and place are kept between calls, so that
 * the label doesn't jump when two places are about equally good. Hide forgets the place but not
 * the side.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Stage.Interface;

namespace Kobura.Game.Player;

[Screen("prompt")]
public sealed partial class PromptLabel : Screen
{
    private const float MiddleGap = 72f, EdgeGap = 16f;

    /// <summary>
    /// Shares of the window's height. The gap shrinks with the distance of the head: 0.3 at 1 m,
    /// 0.15 at 2 m, and 0.09 from about 3.3 m on.
    /// </summary>
    private const float LeastHeadGapShare = 0.09f, HeadGapShareAtOneMetre = 0.3f;

    private const float AboveHeadShare = 0.16f;
    private const float AboveThingShare = 0.11f;

    private const float LeastVisibleGainShare = 0.1f;

    private const float HeadPastMiddleShare = 0.03f;

    private const float MostDownShare = 0.18f;
    private static readonly Vector2 MostOffsetShares = new(0.28f, 0.3f);

    private bool _isLeft;
    private int _placeIndex;

    public override ScreenKind Kind => ScreenKind.Hud;

    public override int Order => -1;

    public Rect? Covered => _panel.Visible ? _panel.Area.Moved(_panel.Shift) : null;

    /// <param name="at">The position of the thing in the view; null for none.</param>
    /// <param name="others">Areas of the window that the label avoids.</param>
    public void Show(string text, string extra, Vector3? at, bool isPerson = false, IReadOnlyList<Rect>? others = null, bool acts = true)
    {
        _label.Text = text;
        (_extra.Text, _extra.Visible) = (extra, extra.Length > 0);
        _key.Key = Controls.KeysToPress(World.Input, "Use").LastOrDefault();
        _key.Visible = acts;
        _panel.Visible = text.Length > 0;
        _mark.Visible = _panel.Visible && !isPerson && at is { Z: > 0f };

        others ??= [];

        // Things with an action have the label beside the middle of the view, wherever they are.
        // Otherwise a target that is missing, behind the camera or well outside the sides leaves
        // the panel unmoved.
        _panel.Shift = acts && !isPerson ? PlaceBesideMiddle(others)
            : at is not { Z: > 0f, X: > -0.1f and < 1.1f } seen ? Vector2.Zero
            : isPerson ? PlaceBesideHead(new Vector2(seen.X, seen.Y) - new Vector2(0.5f), MathF.Max(LeastHeadGapShare, HeadGapShareAtOneMetre / seen.Z), others)
            : PlaceNearThing(new Vector2(seen.X, seen.Y) - new Vector2(0.5f), others);
        if (at is { } place)
        {
            _mark.Shift = (new Vector2(place.X, place.Y) - new Vector2(0.5f)) * Interface.Size;
        }
    }

    private Vector2 PlaceBesideMiddle(IReadOnlyList<Rect> others) => LeastCoveredPlace([Vector2.Zero, new Vector2(-(3f * MiddleGap) - _panel.Area.Width, 0f)], others);

    private Vector2 PlaceBesideHead(Vector2 head, float beside, IReadOnlyList<Rect> others)
    {
        // The head must pass the middle by 3% of the width before the label changes sides, so
        // small movements don't flip it. A change of side swaps the order of the places, so the
        // old index would mean another place and is reset.
        bool isLeft = head.X < (_isLeft ? HeadPastMiddleShare : -HeadPastMiddleShare);
        (_isLeft, _placeIndex) = (isLeft, isLeft == _isLeft ? _placeIndex : 0);
        var (size, label) = (Interface.Size, _panel.Area);
        var at = (Vector2.Clamp(head, -MostOffsetShares, MostOffsetShares with { Y = MostDownShare }) * size) - new Vector2(MiddleGap, 0f);

        // Keeps the label inside the window. With a width of 1920 and a label of 300, this is 644:
        // the label then starts 644 right of the middle and ends at 944, which leaves the edge gap
        // of 16.
        float most = (size.X / 2f) - label.Width - EdgeGap;
        var left = at with { X = MathF.Max(at.X - (beside * size.Y), -most - MiddleGap) - label.Width };
        var right = at with { X = MathF.Min(at.X + (beside * size.Y), most - MiddleGap) };
        return LeastCoveredPlace([isLeft ? left : right, isLeft ? right : left, at - new Vector2(label.Width / 2f, AboveHeadShare * size.Y)], others);
    }

    private Vector2 PlaceNearThing(Vector2 thing, IReadOnlyList<Rect> people)
    {
        var (size, width) = (Interface.Size, _panel.Area.Width);
        var at = (Vector2.Clamp(thing, -MostOffsetShares, MostOffsetShares) * size) - new Vector2(MiddleGap + (width / 2f), 0f);
        var (over, aside) = (new Vector2(0f, -AboveThingShare * size.Y), new Vector2((width / 2f) + (LeastHeadGapShare * size.Y), 0f));
        return LeastCoveredPlace([at + over, at + aside, at - aside, at - over], people);
    }

    private Vector2 LeastCoveredPlace(Vector2[] places, IReadOnlyList<Rect> others)
    {
        var label = _panel.Area;
        float most = Interface.Size.X - EdgeGap - label.Right;
        // The left edge is applied last, so it wins if the label is too wide for both.
        places = Array.ConvertAll(places, p => p with { X = MathF.Max(MathF.Min(p.X, most), EdgeGap - label.X) });
        Rect[] buttons = [.. new[] { Interface.Screen<ActionBar>()?.CoveredArea, Interface.Screen<InvitationCard>()?.Covered }.OfType<Rect>()];

        // A place behind a button is bad even if only a part of the label is covered.
        float[] covered = Array.ConvertAll(places, p => others.Concat(buttons).Sum(o => AreaOf(label.Moved(p).Intersection(o)))
            + (Array.Exists(buttons, label.Moved(p).Touches) ? AreaOf(label) : 0f));
        // The old place stays until another is better by over a tenth of the label's area, for
        // example 1500 for a label of 300 by 50. The callers offer two, three or four places, so
        // an index from another call may be too high. On a tie, the earlier place wins.
        if (_placeIndex >= places.Length || covered[_placeIndex] > covered.Min() + (LeastVisibleGainShare * AreaOf(label)))
        {
            _placeIndex = Array.IndexOf(covered, covered.Min());
        }

        return places[_placeIndex];

        static float AreaOf(Rect rect) => rect.Width * rect.Height;
    }

    public void Hide()
    {
        _panel.Visible = _mark.Visible = false;
        _placeIndex = 0;
    }
}
