/*
 * Finds a widget's style and paints the tree, each widget before its children. The theme's style
 * for the Role is kept until ForgetStyle or a new Role drops it. Each PaintTree picks the variant
 * for the present state and blends from the former one over the painter's MotionSeconds.
 */
using System.Numerics;

namespace Kobura.Engine;

public partial class Widget
{
    private Style? _style;
    private Style? _oldStyle;
    private Style? _targetStyle;
    private double _styleChangedAt;

    public Style Style
    {
        get
        {
            // Style.None is returned but not stored, so a widget asked before it has an interface
            // still finds its theme later.
            if (_style is null && Interface is { } host)
            {
                _style = host.Theme[Role];
            }

            return _style ?? Style.None;
        }
    }

    protected virtual bool IsSelected => false;

    protected bool IsHovered => Interface?.IsHovered(this) ?? false;

    protected bool IsPressed => Interface?.IsPressed(this) ?? false;

    protected Color Ink => (_targetStyle ?? Style).TextColor ?? Parent?.Ink ?? Color.Black;

    protected string Translate(string text) => Interface?.Language?.Invoke(text) ?? text;

    public void Repaint() => Interface?.Repaint();

    internal void ForgetStyle()
    {
        // The layout caches go too, because padding and least height can come from the style.
        _style = _oldStyle = _targetStyle = null;
        _isMeasured = _isArranged = false;
        foreach (var child in Children)
        {
            child.ForgetStyle();
        }
    }

    internal void PaintTree(Painter painter)
    {
        // Skipping a widget skips its children as well, wherever they lie.
        if (!_visible || _opacity <= 0f || !painter.Sees(Area.Moved(_shift).Grown(40f)))
        {
            return;
        }

        // Lets PopTo undo the layer and the surface even if painting throws halfway.
        var depth = painter.Depth;
        try
        {
            if (_opacity < 1f || _shift != Vector2.Zero)
            {
                painter.PushLayer(_shift, _opacity);
            }

            var style = PresentStyle(painter);
            painter.PushSurface(style);
            Paint(painter, style);
            PaintChildren(painter);
        }
        catch (Exception e)
        {
            Interface?.Complain(this, e);
        }

        painter.PopTo(depth);
    }

    protected virtual void Paint(Painter painter, Style style) => painter.Surface(Area, style);

    protected Style ShrunkToFit(string said, float width, Style style)
    {
        const float SmallestScale = 0.62f;
        // Text that measures 110 in a width of 100 is scaled by 0.9; one of 200 would need 0.495
        // and stops at 0.62. Short text is not enlarged.
        float fits = 0.99f * width / MathF.Max(1f, Interface!.Fonts.Measure(said, style.TextSize, style.Bold));
        return style with { TextSize = style.TextSize * Math.Clamp(fits, SmallestScale, 1f) };
    }

    protected virtual void PaintChildren(Painter painter)
    {
        foreach (var child in Children)
        {
            child.PaintTree(painter);
        }
    }

    private Style StateStyle()
    {
        var usual = Style;
        // Disabled wins over the other states. Selected replaces the base, so its own Pressed and
        // Hovered variants are used, and a missing Pressed falls back to Hovered.
        if (!IsUsable && usual.Disabled is { } off)
        {
            return off;
        }

        usual = IsSelected ? usual.Selected ?? usual : usual;
        return IsPressed ? usual.Pressed ?? usual.Hovered ?? usual : IsHovered ? usual.Hovered ?? usual : usual;
    }

    private Style PresentStyle(Painter painter)
    {
        var target = StateStyle();
        if (_targetStyle != target)
        {
            _oldStyle = _targetStyle;
            _targetStyle = target;
            _styleChangedAt = painter.Now;
        }

        // 0.05 seconds into a motion of 0.2 gives 0.25. The first paint has no old style and shows
        // the target at once.
        float t = painter.MotionSeconds <= 0f ? 1f : (float)(painter.Now - _styleChangedAt) / painter.MotionSeconds;
        if (_oldStyle is null || t >= 1f)
        {
            _oldStyle = null;
            return target;
        }

        painter.KeepMoving();
        return Style.Blend(_oldStyle, target, MathF.Max(0f, t));
    }
}
