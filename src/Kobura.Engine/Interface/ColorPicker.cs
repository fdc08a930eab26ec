using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// Chooses a colour: hue on a bar, strength and brightness on a field, or by its number. Told after every change.
/// </summary>
public class ColorPicker : Column
{
    private readonly ColorField _field = new() { Name = "field" };
    private readonly HueBar _hue = new() { Name = "hue" };
    private readonly TextField _number = new("#RRGGBB") { Name = "number", MostLetters = 7, Grow = 1f };
    private readonly Panel _sample = new() { Role = Roles.Card, Width = 46f, Height = 46f, Padding = 8f };
    private readonly ColorSpot _spot = new();
    private Color _value = Color.White;

    public ColorPicker()
    {
        Gap = 10f;
        _field.Moved = Picked;
        _hue.Moved = Picked;
        _number.Changed = Typed;
        _sample.Children.Add(_spot);
        Children.Add(_field);
        Children.Add(_hue);
        Children.Add(new Row { Gap = 10f, Children = { _sample, _number } });
        SetSilently(_value);
    }

    /// <summary>Told of each change, by the player or by <see cref="Value"/>.</summary>
    public Action<Color>? Changed { get; set; }

    public Color Value
    {
        get => _value;
        set
        {
            if (_value != value)
            {
                SetSilently(value);
                Changed?.Invoke(value);
            }
        }
    }

    /// <summary>Sets it without telling <see cref="Changed"/>.</summary>
    public void SetSilently(Color value)
    {
        var (hue, saturation, brightness) = value.ToHsv();

        // Grey has no hue: the bar stays where it was.
        _hue.Hue = saturation > 0f ? hue : _hue.Hue;
        _field.At = new Vector2(saturation, brightness);
        Take(value);
        _number.SetSilently(value.ToHex());
    }

    private void Picked()
    {
        var color = Color.FromHsv(_hue.Hue, _field.At.X, _field.At.Y);
        if (color != _value)
        {
            Take(color);
            _number.SetSilently(color.ToHex());
            Changed?.Invoke(color);
        }
        else
        {
            Take(color);
        }
    }

    private void Typed(string text)
    {
        if (text.TrimStart('#').Length == 6 && Color.TryFromHex(text, out var color) && color != _value)
        {
            var (hue, saturation, brightness) = color.ToHsv();
            _hue.Hue = saturation > 0f ? hue : _hue.Hue;
            _field.At = new Vector2(saturation, brightness);
            Take(color);
            Changed?.Invoke(color);
        }
    }

    private void Take(Color color)
    {
        _value = color;
        _field.Hue = _hue.Hue;
        _spot.Color = color;
        Repaint();
    }

    private sealed class ColorSpot : Widget
    {
        public Color Color { get; set; }

        protected override void Paint(Painter painter, Style style) => painter.Fill(Area, Color, 8f);
    }

    /// <summary>Strength to the right, brightness upwards.</summary>
    private sealed class ColorField : Widget
    {
        public Vector2 At { get; set; }

        public float Hue { get; set; }

        public Action? Moved { get; set; }

        protected internal override bool TakesPointer => true;

        protected internal override bool KeepsDrag => true;

        protected internal override void OnPointerDown(Vector2 at) => MoveTo(at);

        protected internal override void OnPointerDrag(Vector2 at, Vector2 by) => MoveTo(at);

        protected override Vector2 MeasureContent(Vector2 room) => new(MathF.Min(room.X, 220f), 150f);

        protected override void Paint(Painter painter, Style style)
        {
            var full = Color.FromHsv(Hue, 1f, 1f);
            painter.Gradient(Area, Color.White, full, full, Color.White, 12f);
            painter.Gradient(Area, Color.Clear, Color.Clear, Color.Black, Color.Black, 12f);
            painter.Knob(new Vector2(Area.X + (At.X * Area.Width), Area.Y + ((1f - At.Y) * Area.Height)), Color.FromHsv(Hue, At.X, At.Y));
        }

        private void MoveTo(Vector2 at)
        {
            At = new Vector2(
                Math.Clamp((at.X - Area.X) / MathF.Max(1f, Area.Width), 0f, 1f), 1f - Math.Clamp((at.Y - Area.Y) / MathF.Max(1f, Area.Height), 0f, 1f));
            Moved?.Invoke();
        }
    }

    private sealed class HueBar : Widget
    {
        public float Hue { get; set; }

        public Action? Moved { get; set; }

        protected internal override bool TakesPointer => true;

        protected internal override bool KeepsDrag => true;

        protected internal override void OnPointerDown(Vector2 at) => MoveTo(at);

        protected internal override void OnPointerDrag(Vector2 at, Vector2 by) => MoveTo(at);

        protected override Vector2 MeasureContent(Vector2 room) => new(MathF.Min(room.X, 220f), 18f);

        protected override void Paint(Painter painter, Style style)
        {
            const int Parts = 6;
            for (int i = 0; i < Parts; i++)
            {
                var from = Color.FromHsv(i * 60f, 1f, 1f);
                var to = Color.FromHsv((i + 1) * 60f, 1f, 1f);
                var part = new Rect(Area.X + (i * Area.Width / Parts), Area.Y + 3f, Area.Width / Parts, Area.Height - 6f);
                painter.Gradient(part, from, to, to, from, 0f);
            }

            painter.Knob(new Vector2(Area.X + (Hue / 360f * Area.Width), Area.Center.Y), Color.FromHsv(Hue, 1f, 1f));
        }

        private void MoveTo(Vector2 at)
        {
            Hue = Math.Clamp((at.X - Area.X) / MathF.Max(1f, Area.Width), 0f, 0.9999f) * 360f;
            Moved?.Invoke();
        }
    }
}
