using System.Numerics;

namespace Kobura.Engine;

public partial class Widget
{
    private Style? _style;
    private Style? _from;
    private Style? _to;
    private double _since;

    public Style Style
    {
        get
        {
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

    /// <summary>Colour of text on the widget: its own, or its parent's.</summary>
    protected Color Ink => (_to ?? Style).Text ?? Parent?.Ink ?? Color.Black;

    protected string Say(string text) => Interface?.Language?.Invoke(text) ?? text;

    public void Repaint() => Interface?.Repaint();

    internal void ForgetStyle()
    {
        _style = _from = _to = null;
        _measured = _arranged = false;
        foreach (var child in Children)
        {
            child.ForgetStyle();
        }
    }

    internal void PaintTree(Painter painter)
    {
        if (!_visible || _opacity <= 0f || !painter.Sees(Area.Moved(_shift).Grown(40f)))
        {
            return;
        }

        var depth = painter.Depth;
        try
        {
            if (_opacity < 1f || _shift != Vector2.Zero)
            {
                painter.PushLayer(_shift, _opacity);
            }

            var style = PresentStyle(painter);
            painter.Enter(style);
            Paint(painter, style);
            PaintChildren(painter);
        }
        catch (Exception e)
        {
            Interface?.Complain(this, e);
        }

        painter.Return(depth);
    }

    protected virtual void Paint(Painter painter, Style style) => painter.Surface(Area, style);

    protected Style Fitting(string said, float width, Style style)
    {
        const float SmallestScale = 0.62f;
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
        if (_to != target)
        {
            _from = _to;
            _to = target;
            _since = painter.Now;
        }

        float t = painter.Motion <= 0f ? 1f : (float)(painter.Now - _since) / painter.Motion;
        if (_from is null || t >= 1f)
        {
            _from = null;
            return target;
        }

        painter.KeepMoving();
        return Style.Blend(_from, target, MathF.Max(0f, t));
    }
}
