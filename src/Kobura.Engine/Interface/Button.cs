/*
 * A clickable widget that shows a text, an icon or both, side by side or with the icon above.
 * Measuring and painting both start from TextArea, so the size asked for and the size drawn agree.
 * If the layout gives less room than the text needs, Paint shrinks the text down to a limit.
 * Children are possible too, and the content is then at least as large as they need.
 */
using System.Numerics;

namespace Kobura.Engine;

public class Button : Widget
{
    /// <summary>
    /// Smallest share of its normal size to which Paint shrinks a text that is too wide.
    /// </summary>
    private const float LeastTextScale = 0.78f;

    public Button()
    {
    }

    public Button(string text, Action? clicked = null, string role = Roles.Button, string icon = "")
    {
        Text = text;
        Clicked = clicked;
        Role = role;
        Icon = icon;
    }

    /// <summary>
    /// Null becomes an empty string, so the length checks below need no null test.
    /// </summary>
    public string Text { get; set => Set(ref field, value ?? ""); } = "";

    /// <summary>Name of an icon in the theme; empty for none.</summary>
    public string Icon { get; set => Set(ref field, value ?? ""); } = "";

    public float IconSize { get; set => Set(ref field, value); } = 20f;

    /// <summary>Null takes the theme's.</summary>
    public float? TextSize { get; set => Set(ref field, value); }

    public bool HasIconAbove { get; set => Set(ref field, value); }

    public Align TextAlign { get; set => Set(ref field, value); } = Align.Center;

    public bool Selected { get; set => Set(ref field, value); }

    /// <summary>For buttons where an accidental click would do harm, such as the second half of a double click.</summary>
    public bool IgnoresHastyClicks { get; set; }

    public override bool CanFocus => true;

    protected override string DefaultRole => Roles.Button;

    protected override bool IsSelected => Selected;

    protected internal override bool TakesPointer => true;

    /// <summary>
    /// Without children, the button asks for its full text and icon, so the shrinking in Paint only
    /// starts when the layout goes below this width. With children, only the base width counts.
    /// </summary>
    protected internal override float LeastWidth => MathF.Max(base.LeastWidth, Children.Count > 0 ? 0f : MeasureContent(Vector2.Zero).X + Inset.Sum.X);

    /// <summary>
    /// The addition binds tighter than the ?? operator: without an interface the whole sum is null
    /// and the result is 0, not 1.
    /// </summary>
    internal float TextWidth => Interface?.Fonts.Measure(Translate(Text), Style.TextSize, Style.Bold) + 1f ?? 0f;

    internal float PaddedTextWidth => TextWidth + Style.Padding.Left + Style.Padding.Right;

    /// <summary>
    /// A gap is only needed between two things, so a button with just a text or just an icon stays
    /// centred without an offset.
    /// </summary>
    private float IconGap => Text.Length > 0 && Icon.Length > 0 ? (HasIconAbove ? 4f : Style.Gap) : 0f;

    protected override bool IsClickedByKeys => true;

    protected override Vector2 MeasureContent(Vector2 room)
    {
        var text = TextArea();
        float icon = Icon.Length > 0 ? IconSize : 0f;
        var own = HasIconAbove
            ? new Vector2(MathF.Max(icon, text.X), icon + IconGap + text.Y)
            : new Vector2(icon + IconGap + text.X, MathF.Max(icon, text.Y));
        return Vector2.Max(own, base.MeasureContent(room));
    }

    protected override void Paint(Painter painter, Style style)
    {
        base.Paint(painter, style);
        // TextArea measures with the same override, so the style has to carry it before the text
        // is drawn.
        style = TextSize is { } size ? style with { TextSize = size } : style;
        var inner = Area.Inside(Inset);
        var color = style.TextColor ?? Ink;
        var text = TextArea();
        float icon = Icon.Length > 0 ? IconSize : 0f;
        float room = HasIconAbove ? inner.Width : inner.Width - icon - IconGap;
        // The half unit of tolerance keeps rounding from shrinking a text that fits. With 90 units
        // of room for a text of 100, the scale is 0.9; with 50 it stops at 0.78, and the text
        // still takes 78. The measured area is scaled along with the style because the placement
        // below uses it.
        if (text.X > room + 0.5f)
        {
            float part = Math.Clamp(room / text.X, LeastTextScale, 1f);
            (style, text) = (style with { TextSize = style.TextSize * part }, text * part);
        }

        if (HasIconAbove)
        {
            // Icon, gap and text are centred as one block. With an icon of 20, a gap of 4 and a
            // text 26 high, the block starts 25 above the centre.
            float top = inner.Center.Y - ((icon + IconGap + text.Y) / 2f);
            painter.Icon(Icon, new Vector2(inner.Center.X, top + (icon / 2f)), IconSize, color);
            painter.Text(Translate(Text), new Rect(inner.X, top + icon + IconGap, inner.Width, text.Y), style, color, Align.Center);
            return;
        }

        // Space left beside icon, gap and text, and 0 if they overflow. With 200 inside, an icon
        // of 20, a gap of 8 and a text of 72, 100 are free, so centred content starts 50 from the
        // left.
        float free = MathF.Max(0f, inner.Width - icon - IconGap - text.X);
        float x = inner.X + (TextAlign == Align.Center ? free / 2f : TextAlign == Align.End ? free : 0f);
        painter.Icon(Icon, new Vector2(x + (icon / 2f), inner.Center.Y), IconSize, color);
        x += icon + IconGap;
        // Aligned to the start because x already contains the alignment; centring here would shift
        // the text twice.
        painter.Text(Translate(Text), new Rect(x, inner.Y, MathF.Max(0f, inner.Right - x), inner.Height), style, color, Align.Start);
    }

    private Vector2 TextArea()
    {
        // Fonts belong to the interface, so a button outside of one measures its text as zero.
        if (Text.Length == 0 || Interface is not { } host)
        {
            return Vector2.Zero;
        }

        float size = TextSize ?? Style.TextSize;
        return new Vector2(host.Fonts.Measure(Translate(Text), size, Style.Bold) + 0.5f, host.Fonts.LineHeight * size);
    }
}
