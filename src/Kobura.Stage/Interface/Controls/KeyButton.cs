using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>Shows one key of an action. When pressed, it waits for the key that shall take its place.</summary>
public sealed class KeyButton : Button
{
    /// <summary>Seconds for which a gamepad's direction must be held to be chosen.</summary>
    private const float Hold = 0.5f;

    private static readonly Key[] Kept = [Key.F11, Key.PrintScreen, Key.LeftSuper, Key.RightSuper, Key.PadMenu];
    private readonly Key _key;
    private readonly ControlSlot _slot;
    private readonly Label _text = new() { TextSize = 13f, MostLines = 2, Smallest = 0.75f, TextAlign = Align.Center, Anchor = Engine.Anchor.Center };
    private bool _waits;

    // The direction that the player holds, and for how long.
    private Key _way;
    private float _held;

    public KeyButton(Control control, ControlSlot slot, Key key)
    {
        (_slot, _key, Name) = (slot, key, $"{control.Name}-{slot}");
        Padding = new Edges(4f, 0f);
        Children.Add(_text);
        Clicked = Wait;
        Show();
    }

    /// <summary>Told which key the player pressed; <see cref="Key.None"/> takes the old one away.</summary>
    public required Action<Key> Chosen { get; init; }

    /// <summary>A gamepad's direction is chosen by holding it: a tap moves on.</summary>
    public void Advance(Input input, float seconds)
    {
        if (_way == Key.None)
        {
            return;
        }

        if (input.IsHeld(_way))
        {
            _held += seconds;
            _text.Text = _held < Hold ? _text.Text : KeyNames.Of(_way);
            return;
        }

        // Once it is let go, so that it doesn't lead on from here at the same time.
        var way = _way;
        if (_held >= Hold)
        {
            Choose(way);
        }
        else
        {
            Rest();
            Interface?.Press(way);
        }
    }

    protected override void OnFocus(bool on)
    {
        if (!on)
        {
            Rest();
        }
    }

    protected override bool OnKey(KeyPress key)
    {
        if (!_waits)
        {
            return key.Key == Key.Delete ? Choose(Key.None) : base.OnKey(key);
        }

        if (key.Repeats)
        {
            return true;
        }

        if (key.Pressed is Key.Escape or Key.PadMenu || (_slot != ControlSlot.Gamepad && Controls.IsOfGamepad(key.Pressed)))
        {
            // Without a keyboard any button leads out.
            Rest();
        }
        else if (Kept.Contains(key.Pressed) || Controls.IsOfGamepad(key.Pressed) != (_slot == ControlSlot.Gamepad))
        {
            Interface?.Notice(_slot == ControlSlot.Gamepad ? "Press a button of the gamepad" : "This key can't be used here", Roles.Failure);
        }
        else if (key.Pressed is Key.PadUp or Key.PadDown or Key.PadLeft or Key.PadRight)
        {
            (_way, _held) = (key.Pressed, 0f);
        }
        else
        {
            Choose(key.Pressed);
        }

        return true;
    }

    private void Wait() => (_waits, Selected, _text.Text) = (true, true, "Press ...");

    private void Rest()
    {
        (_waits, Selected, _way) = (false, false, Key.None);
        Show();
    }

    private void Show() => _text.Text = _key == Key.None ? "–" : KeyNames.Of(_key);

    private bool Choose(Key key)
    {
        Rest();
        Chosen(key);
        return true;
    }
}
