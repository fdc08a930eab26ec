/*
 * Paints the interface into one draw list, which is returned as it is while nothing has asked for
 * a repaint and no timed change is due. Paint lays out, sets the fade of screens and notices for
 * the present time, paints the widget tree and adds the focus ring last, on top. Repaint merely
 * sets a flag, so several requests before the next Paint cost one painting.
 */
using System.Numerics;

namespace Kobura.Engine;

public sealed partial class UserInterface
{
    private const float LeastFocusRadius = 8f;

    private readonly GlyphAtlas _atlas = new();
    private readonly DrawList _list = new();
    private Painter? _painter;
    private bool _needsRepaint = true;

    public TextPictures Texts => field ??= new TextPictures(Fonts, _atlas, name => Theme.Icon(name));

    public DrawList Paint()
    {
        Layout();
        var painter = _painter ??= new Painter(_atlas, _list);
        if (!_needsRepaint && World.Time.RealNow < painter.NextChange)
        {
            return _list;
        }

        // If the glyph texture overflows during painting, it is made anew. The shapes already painted are invalid, so a second pass repeats them.
        int generation = -1;
        for (int pass = 0; pass < 2 && generation != _atlas.Generation; pass++)
        {
            generation = _atlas.Generation;
            _needsRepaint = false;
            painter.SetTime(World.Time.RealNow);
            painter.Begin(PixelSize, PixelsPerUnit, Theme, Fonts);
            FadeScreensAndNotices(painter);
            _root.PaintTree(painter);
            if (ShowsFocus && Focused is { IsShown: true } focused && !IsCovered(focused))
            {
                // The ring is painted outside its screen's tree, so it takes over the screen's
                // opacity to fade along with it.
                painter.PushLayer(Vector2.Zero, focused.Screen?.Root.Opacity ?? 1f);
                painter.PushClip(VisibleArea(focused, focused.FocusArea).Grown(5f));
                painter.Border(focused.FocusArea.Grown(3f), Theme.FocusRing, MathF.Max(focused.Style.Radius, LeastFocusRadius) + 3f, World.Input.UsesGamepad ? 3.5f : 2f);
                painter.PopClip();
                painter.PopLayer();
            }
        }

        return _list;
    }

    /// <summary>
    /// Applies to a side screen on top that has something at the centre of a widget from another
    /// screen.
    /// </summary>
    private bool IsCovered(Widget widget) =>
        _popup is null && Top is { Kind: ScreenKind.Side } top && widget.Screen != top && top.Root.Hit(widget.Area.Center) is not null;

    private void FadeScreensAndNotices(Painter painter)
    {
        foreach (var screen in _screens)
        {
            if (screen.Kind == ScreenKind.Hud)
            {
                continue;
            }

            float t = Math.Clamp((float)(painter.Now - screen.ShownAt) / MathF.Max(0.001f, Theme.TransitionSeconds * 1.5f), 0f, 1f);
            // Slows towards the end: halfway, left is 0.25, so the screen has opacity 0.75 and
            // sits 4 units low.
            float left = (1f - t) * (1f - t);
            screen.Root.Opacity = 1f - left;
            screen.Root.Children[0].Shift = new Vector2(0f, 16f * left);
            if (t < 1f)
            {
                painter.KeepMoving();
            }
        }

        foreach (var (notice, begins, ends, _) in _notices)
        {
            // The nearer of start and end counts, so one formula fades in and out. The 0.001
            // avoids dividing by zero.
            float t = Math.Clamp((float)Math.Min(painter.Now - begins, ends - painter.Now) / MathF.Max(0.001f, Theme.TransitionSeconds * 1.5f), 0f, 1f);
            notice.Opacity = t;
            notice.Shift = new Vector2(0f, -12f * (1f - t));
            // A steady notice needs no painting until its fade-out begins.
            painter.ChangeAt(t < 1f ? painter.Now : ends - (Theme.TransitionSeconds * 1.5f));
        }

        // Drops any request raised by the changes above, which would otherwise make the next Paint
        // run without need.
        _needsRepaint = false;
    }

    internal void Repaint() => _needsRepaint = true;

    private sealed class Layers(DrawList list) : Widget
    {
        protected override void PaintChildren(Painter painter)
        {
            foreach (var child in Children)
            {
                if (child.Screen is { Kind: not ScreenKind.Hud })
                {
                    list.BeginMenus();
                }

                child.PaintTree(painter);
            }
        }
    }
}
