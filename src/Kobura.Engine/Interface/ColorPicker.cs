/*
 * Keeps a colour field, a hue bar, a hex text and a sample spot on the same colour. Picking with
 * the pointer goes through OnPicked, typing through OnTyped, and code through Value or
 * SetSilently. All of them end in ApplyColor, which expects the hue bar to be set already. Changed
 * is raised only for a different colour, and not by SetSilently.
 */
using System.Numerics;

namespace Kobura.Engine;

public class ColorPicker : Column
{
    private readonly ColorField _field = new() { Name = "field" };
    private readonly HueBar _hueBar = new() { Name = "hue" };
    private readonly TextField _hexField = new("#RRGGBB") { Name = "number", MostLetters = 7, Grow = 1f };
    private readonly ColorSpot _spot = new() { Width = 46f, Height = 46f };
    private Color _value = Color.White;

    public ColorPicker()
    {
        Gap = 10f;
        _field.Moved = OnPicked;
        _hueBar.Moved = OnPicked;
        _hexField.Changed = OnTyped;
        Children.Add(_field);
        Children.Add(_hueBar);
        Children.Add(new Row { Gap = 10f, Children = { _spot, _hexField } });
        SetSilently(_value);
    }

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

        // A grey has no hue of its own, so the bar keeps its place instead of jumping.
        _hueBar.Hue = saturation > 0f ? hue : _hueBar.Hue;
        _field.Position = new Vector2(saturation, brightness);
        ApplyColor(value);
        _hexField.SetSilently(value.ToHex());
    }

    /// <summary>
    /// Leaves the field's position alone: converting the colour back would lose it, as black, for
    /// example, has no saturation.
    /// </summary>
    private void OnPicked()
    {
        var color = Color.FromHsv(_hueBar.Hue, _field.Position.X, _field.Position.Y);
        if (color != _value)
        {
            ApplyColor(color);
            _hexField.SetSilently(color.ToHex());
            Changed?.Invoke(color);
        }
        else
        {
            // Moving the hue bar at saturation 0 yields the same colour, but the field still has
            // to show the new hue.
            ApplyColor(color);
        }
    }

    private void OnTyped(string text)
    {
        // Waits for all six digits, so "#12ab" changes nothing yet. The text field isn't rewritten
        // here, which would interfere with the typing.
        if (text.TrimStart('#').Length == 6 && Color.TryFromHex(text, out var color) && color != _value)
        {
            var (hue, saturation, brightness) = color.ToHsv();
            _hueBar.Hue = saturation > 0f ? hue : _hueBar.Hue;
            _field.Position = new Vector2(saturation, brightness);
            ApplyColor(color);
            Changed?.Invoke(color);
        }
    }

    /// <summary>
    /// Copies the hue from the bar to the field, so the bar must be updated before this call.
    /// </summary>
    private void ApplyColor(Color color)
    {
        _value = color;
        _field.Hue = _hueBar.Hue;
        _spot.Color = color;
        Repaint();
    }
}
