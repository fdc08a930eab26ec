using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>Shows one key of an action. When clicked, it waits for a new key.</summary>
public sealed class KeyButton : Button
{
    private const float Hold = 0.5f;

    private static readonly Key[] Reserved = [Key.F11, Key.PrintScreen, Key.LeftSuper, Key.RightSuper, Key.PadMenu];
    private readonly Key _key;
    private readonly ControlSlot _slot;
    private readonly Label _text = new() { TextSize = 13f, MostLines = 2, Smallest = 0.75f, TextAlign = Align.Center, Anchor = Engine.Anchor.Center };
    private bool _waits;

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

    /// <summary>Called with the new key; <see cref="Key.None"/> removes the old one.</summary>
    public required Action<Key> Chosen { get; init; }

    /// <summary>Chooses a gamepad's direction that the player holds. A short press moves the focus instead.</summary>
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

        // Acts when the direction is released. Otherwise it would also move the focus.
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
            // A gamepad's button cancels the choice of a key, since there may be no keyboard.
            Rest();
        }
        else if (Reserved.Contains(key.Pressed) || Controls.IsOfGamepad(key.Pressed) != (_slot == ControlSlot.Gamepad))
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
