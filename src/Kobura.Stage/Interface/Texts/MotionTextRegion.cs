using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>
/// A region of the window where texts appear, float upwards and fade. A new text pushes earlier ones up, so that texts never overlap. Texts that
/// can't rise any further push the new ones down.
/// </summary>
public sealed class MotionTextRegion(Anchor start, float widest) : Widget
{
    /// <summary>Distance between two texts in units of the interface.</summary>
    private const float Gap = 4f;

    /// <summary>Seconds in which a text appears.</summary>
    private const float FadeIn = 0.12f;

    /// <summary>Seconds in which a text fades.</summary>
    private const float FadeOut = 0.45f;

    /// <summary>Letters that a player can read in the usual time.</summary>
    private const int ReadAtOnce = 40;

    /// <summary>Seconds that a text stays longer for each further letter.</summary>
    private const float LongerPerLetter = 0.03f;

    private readonly List<Drift> _texts = [];

    /// <summary>Texts that the region can hold. A further one replaces the oldest.</summary>
    public int Most { get; set; } = 5;

    /// <summary>Speed of the texts in units of the interface a second.</summary>
    public float Speed { get; set; } = 18f;

    /// <summary>Seconds that a short text stays; long ones stay longer.</summary>
    public float Lasts { get; set; } = 3f;

    /// <summary>Upper limit for the texts, as a distance from the window's top.</summary>
    public float Ceiling { get; set; }

    /// <summary>Lower end of the lowest text, as a distance from the window's top; 0 without a text.</summary>
    public float End => _texts.Count > 0 ? _texts[^1].Label.Area.Bottom + _texts[^1].Label.Shift.Y : 0f;

    public IEnumerable<string> Texts => _texts.Select(static t => t.Label.Text);

    public IEnumerable<Rect> Covered => _texts.Select(static t => t.Label.Area.Moved(t.Label.Shift));

    /// <summary>Part of a text's height by which it is raised, so that all texts start with their lower edge on one line.</summary>
    private float Raise => start.Y == Align.Start ? 1f : start.Y == Align.Center ? 0.5f : 0f;

    /// <summary>Shows a text. It replaces an equal text that is still visible.</summary>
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
