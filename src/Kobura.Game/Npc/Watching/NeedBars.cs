/*
 * Draws a small bar for each shown need, taller and redder the more urgent it is, with names and
 * values in the tip. The values aren't watched: whoever holds the widget calls Show, which writes
 * the tip anew and asks for a repaint.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Npc;

internal sealed class NeedBars : Widget, INeedView
{
    private const float BarWidth = 7f;

    private const float BarGap = 3f;

    private static readonly int Count = Needs.ShownNeeds.Count;

    private readonly Needs _needs;

    /// <summary>
    /// The last bar has no gap after it, so four bars would be 4 × 10 − 3 = 37 wide.
    /// </summary>
    public NeedBars(Needs needs)
    {
        _needs = needs;
        (Width, Height) = ((Count * (BarWidth + BarGap)) - BarGap, 26f);
        Show();
    }

    /// <summary>
    /// The upper bounds belong to their step: 25 is still the first green, 26 the next, and red
    /// starts at 91.
    /// </summary>
    public static Color ColorOf(int need) =>
        Color.FromHex(need switch { <= 25 => "#58B368", <= 40 => "#9CCB5B", <= 60 => "#E0C341", <= 75 => "#F0A93B", <= 90 => "#EE7A3A", _ => "#DB3F4E" });

    public void Show()
    {
        Tip = string.Join("\n", Needs.ShownNeeds.Select(n => $"{TranslationManager.Instance.Translate(Needs.NameOf(n))}: {_needs[n]}"));
        Repaint();
    }

    /// <summary>
    /// The constructor sets a fixed size, so there is no content to measure.
    /// </summary>
    protected override Vector2 MeasureContent(Vector2 room) => Vector2.Zero;

    protected override void Paint(Painter painter, Style style)
    {
        base.Paint(painter, style);
        for (int i = 0; i < Count; i++)
        {
            var place = new Rect(Area.X + (i * (BarWidth + BarGap)), Area.Y, BarWidth, Area.Height);
            int need = _needs[Needs.ShownNeeds[i]];
            // A need of 50 fills 13 of 26. At least 3 is drawn, so that a need of 0 still shows
            // its colour.
            float high = MathF.Max(3f, Area.Height * need / 100f);
            painter.Fill(place, Color.FromHex("#4A354018"), 2f);
            painter.Fill(place with { Y = place.Bottom - high, Height = high }, ColorOf(need), 2f);
        }
    }
}
