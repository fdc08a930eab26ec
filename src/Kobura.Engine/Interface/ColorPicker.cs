using System.Numerics;

namespace Kobura.Engine;

public class ColorPicker : Column
{
    private readonly ColorField _field = new() { Name = "field" };
    private readonly HueBar _hue = new() { Name = "hue" };
    private readonly TextField _number = new("#RRGGBB") { Name = "number", MostLetters = 7, Grow = 1f };
    private readonly ColorSpot _spot = new() { Width = 46f, Height = 46f };
    private Color _value = Color.White;

    public ColorPicker()
    {
        Gap = 10f;
        _field.Moved = Picked;
        _hue.Moved = Picked;
        _number.Changed = Typed;
        Children.Add(_field);
        Children.Add(_hue);
        Children.Add(new Row { Gap = 10f, Children = { _spot, _number } });
        SetSilently(_value);
    }

    /// <summary>Called after each change by the player or by <see cref="Value"/>.</summary>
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
}
