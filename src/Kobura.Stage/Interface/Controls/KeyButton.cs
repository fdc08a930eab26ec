using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>Shows one key of an action. When pressed, it waits for the key that shall take its place.</summary>
public sealed class KeyButton : Button
{
    private static readonly Key[] Kept = [Key.F11, Key.PrintScreen, Key.LeftSuper, Key.RightSuper, Key.PadMenu];
    private readonly Key _key;
    private readonly ControlSlot _slot;
    private readonly Label _text = new() { TextSize = 13f, Wrap = false, TextAlign = Align.Center, Anchor = Engine.Anchor.Center };
    private bool _waits;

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
            // Who has no keyboard at hand gets out by any button.
            Rest();
        }
        else if (Kept.Contains(key.Pressed) || Controls.IsOfGamepad(key.Pressed) != (_slot == ControlSlot.Gamepad))
        {
            Interface?.Notice(_slot == ControlSlot.Gamepad ? "Press a button of the gamepad" : "This key can't be used here", Roles.Failure);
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
        (_waits, Selected) = (false, false);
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
