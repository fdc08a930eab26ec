/*
 * Keeps labels from oldest to newest and moves them by their Shift alone, as all share one anchor
 * and would otherwise cover each other. Add appends a label and drops the oldest one beyond
 * MostTexts. Advance, called once per frame, works in two passes: from the newest up it ages texts
 * and makes room, then from the oldest down it keeps them below LeastTextY.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>A region of the window where texts float upwards and fade, without overlapping.</summary>
public sealed class MotionTextRegion(Anchor start, float widest) : Widget
{
    private const float TextGap = 4f;

    private const float FadeInSeconds = 0.12f;

    private const float FadeOutSeconds = 0.45f;

    private const int ShortTextLetters = 40;

    private const float ExtraSecondsPerLetter = 0.03f;

    private readonly List<Drift> _texts = [];

    public int MostTexts { get; set; } = 5;

    public float RiseUnitsPerSecond { get; set; } = 18f;

    public float ShownSeconds { get; set; } = 3f;

    public float LeastTextY { get; set; }

    /// <summary>
    /// The lower edge of the newest text, which is the lowest, as of the last Advance; 0 without
    /// texts.
    /// </summary>
    public float End => _texts.Count > 0 ? _texts[^1].Label.Area.Bottom + _texts[^1].Label.Shift.Y : 0f;

    public IEnumerable<string> Texts => _texts.Select(static t => t.Label.Text);

    public IEnumerable<Rect> TextAreas => _texts.Select(static t => t.Label.Area.Moved(t.Label.Shift));

    // Each text is raised by this share of its height, so that the lower edges of all texts start at the same height.
    private float RaiseShare => start.Y == Align.Start ? 1f : start.Y == Align.Center ? 0.5f : 0f;

    public void Add(Label text)
    {
        // A repeated text replaces its older copy, so it starts again at the bottom with its full
        // time.
        if (_texts.Find(t => t.Label.Text == text.Text) is { } same)
        {
            Drop(same);
        }

        (text.Anchor, text.MaxWidth, text.TextAlign, text.Opacity) = (start, widest, start.X, 0f);
        Children.Add(text);
        // Up to 40 letters get ShownSeconds. A text of 60 letters gets 20 * 0.03 = 0.6 seconds
        // more.
        _texts.Add(new Drift(text, ShownSeconds + (MathF.Max(0, text.Text.Length - ShortTextLetters) * ExtraSecondsPerLetter)));
        if (_texts.Count > MostTexts)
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
        // Going backwards lets Drop remove a text without skipping another. Each text must have
        // risen past the newer one below it: if that one has risen 10 and is 20 high, this one
        // rises to at least 34.
        for (int i = _texts.Count - 1; i >= 0; i--)
        {
            var text = _texts[i];
            text.AgeSeconds += seconds;
            if (text.AgeSeconds >= text.ShownSeconds)
            {
                Drop(text);
                continue;
            }

            text.RisenUnits = MathF.Max(text.RisenUnits + (RiseUnitsPerSecond * seconds), free);
            free = text.RisenUnits + text.Label.Area.Height + TextGap;
            // The smaller of the two fades wins. With 0.225 seconds left, the text is half
            // visible.
            text.Label.Opacity = Math.Clamp(MathF.Min(text.AgeSeconds / FadeInSeconds, (text.ShownSeconds - text.AgeSeconds) / FadeOutSeconds), 0f, 1f);
        }

        // A text that would pass the limit is held back, and the newer ones below it are pushed
        // down in turn. Labels without a height are left out until they have one.
        float top = LeastTextY + TextGap;
        foreach (var text in _texts.Where(static t => t.Label.Area.Height > 0f))
        {
            var area = text.Label.Area;
            float foot = area.Bottom - (area.Height * RaiseShare);
            text.RisenUnits = MathF.Min(text.RisenUnits, foot - area.Height - top);
            // For a centered text of height 20 that has risen 30, the shift is -30 - 10 = -40.
            text.Label.Shift = new Vector2(0f, -text.RisenUnits - (area.Height * RaiseShare));
            top = foot - text.RisenUnits + TextGap;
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

        public float ShownSeconds { get; } = lasts;

        public float AgeSeconds { get; set; }

        public float RisenUnits { get; set; }
    }
}
