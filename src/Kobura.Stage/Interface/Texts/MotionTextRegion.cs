using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>
/// One place of the window where texts begin, drift upwards and fade. A new text pushes the earlier ones up, so that no
/// two lie over each other. Where they can't go on, it waits below them.
/// </summary>
public sealed class MotionTextRegion(Anchor start, float widest) : Widget
{
    /// <summary>Distance between two texts.</summary>
    private const float Gap = 4f;

    /// <summary>Seconds in which a text appears.</summary>
    private const float FadeIn = 0.12f;

    /// <summary>Seconds in which it fades.</summary>
    private const float FadeOut = 0.45f;

    /// <summary>Letters that can be read in the usual time.</summary>
    private const int ReadAtOnce = 40;

    /// <summary>Seconds that a text stays longer for each further letter.</summary>
    private const float LongerPerLetter = 0.03f;

    private readonly List<Drift> _texts = [];

    /// <summary>How many it holds; the oldest makes room.</summary>
    public int Most { get; set; } = 5;

    /// <summary>Units a second.</summary>
    public float Speed { get; set; } = 18f;

    /// <summary>Seconds that a short text stays; long ones stay longer.</summary>
    public float Lasts { get; set; } = 3f;

    /// <summary>Where something else stands above, from the top of the window: no text goes higher.</summary>
    public float Ceiling { get; set; }

    /// <summary>Where its lowest text ends, from the top of the window; 0 without one.</summary>
    public float End => _texts.Count > 0 ? _texts[^1].Label.Area.Bottom + _texts[^1].Label.Shift.Y : 0f;

    /// <summary>What it shows, the oldest first.</summary>
    public IEnumerable<string> Texts => _texts.Select(static t => t.Label.Text);

    /// <summary>Where its texts are.</summary>
    public IEnumerable<Rect> Covered => _texts.Select(static t => t.Label.Area.Moved(t.Label.Shift));

    /// <summary>Texts of any height begin with their foot on one line.</summary>
    private float Raise => start.Y == Align.Start ? 1f : start.Y == Align.Center ? 0.5f : 0f;

    /// <summary>What is still there needn't be said twice.</summary>
    public void Add(Label text)
    {
        if (_texts.Find(t => t.Label.Text == text.Text) is { } same)
        {
            Drop(same);
        }

        (text.Anchor, text.MaxWidth, text.TextAlign, text.Opacity) = (start, widest, start.X, 0f);
        Children.Add(text);
        _texts.Add(new Drift(text, Lasts + (MathF.Max(0, text.Text.Length - ReadAtOnce) * LongerPerLetter)));
        if (_texts.Count > Most)
        {
            Drop(_texts[0]);
        }
    }

    public void Clear()
    {
        while (_texts.Count > 0)
        {
            Drop(_texts[0]);
        }
    }

    /// <summary>Moves all texts on by that many seconds.</summary>
    public void Advance(float seconds)
    {
        float free = float.MinValue;
        for (int i = _texts.Count - 1; i >= 0; i--)
        {
            var text = _texts[i];
            text.Age += seconds;
            if (text.Age >= text.Lasts)
            {
                Drop(text);
                continue;
            }

            text.Risen = MathF.Max(text.Risen + (Speed * seconds), free);
            free = text.Risen + text.Label.Area.Height + Gap;
            text.Label.Opacity = Math.Clamp(MathF.Min(text.Age / FadeIn, (text.Lasts - text.Age) / FadeOut), 0f, 1f);
        }

        float top = Ceiling + Gap;
        foreach (var text in _texts.Where(static t => t.Label.Area.Height > 0f))
        {
            var area = text.Label.Area;
            float foot = area.Bottom - (area.Height * Raise);
            text.Risen = MathF.Min(text.Risen, foot - area.Height - top);
            text.Label.Shift = new Vector2(0f, -text.Risen - (area.Height * Raise));
            top = foot - text.Risen + Gap;
        }
    }

    private void Drop(Drift text)
    {
        _texts.Remove(text);
        text.Label.Remove();
    }

    private sealed class Drift(Label label, float lasts)
    {
        public Label Label { get; } = label;

        public float Lasts { get; } = lasts;

        public float Age { get; set; }

        public float Risen { get; set; }
    }
}
