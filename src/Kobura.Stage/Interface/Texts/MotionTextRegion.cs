using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>A region of the window where texts float upwards and fade, without overlapping.</summary>
public sealed class MotionTextRegion(Anchor start, float widest) : Widget
{
    private const float Gap = 4f;

    private const float FadeIn = 0.12f;

    private const float FadeOut = 0.45f;

    private const int ReadAtOnce = 40;

    private const float LongerPerLetter = 0.03f;

    private readonly List<Drift> _texts = [];

    public int Most { get; set; } = 5;

    public float Speed { get; set; } = 18f;

    /// <summary>Long texts stay longer.</summary>
    public float Lasts { get; set; } = 3f;

    public float Ceiling { get; set; }

    /// <summary>Lower end of the lowest text.</summary>
    public float End => _texts.Count > 0 ? _texts[^1].Label.Area.Bottom + _texts[^1].Label.Shift.Y : 0f;

    public IEnumerable<string> Texts => _texts.Select(static t => t.Label.Text);

    public IEnumerable<Rect> Covered => _texts.Select(static t => t.Label.Area.Moved(t.Label.Shift));

    // All texts start with their lower edge on one line.
    private float Raise => start.Y == Align.Start ? 1f : start.Y == Align.Center ? 0.5f : 0f;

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
