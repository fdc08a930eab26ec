/*
 * Lets the player give one slot of a control a new key. A click starts the waiting, and OnKey then
 * cancels on the next press, refuses it and goes on waiting, or passes it to Choose, which reports
 * it to Chosen. A D-pad direction takes longer: OnKey only records it, and Advance must then run
 * in each frame to time the hold and act on the release.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

public sealed class KeyButton : Button
{
    private const float LeastHoldSeconds = 0.5f;

    private static readonly Key[] Reserved = [Key.F11, Key.PrintScreen, Key.LeftSuper, Key.RightSuper, Key.PadMenu];
    private readonly Key _key;
    private readonly ControlSlot _slot;
    private readonly Label _text = new() { TextSize = 13f, MostLines = 2, LeastTextScale = 0.75f, TextAlign = Align.Center, Anchor = Engine.Anchor.Center };
    private bool _isWaiting;

    private Key _heldDirection;
    private float _heldSeconds;

    public KeyButton(Control control, ControlSlot slot, Key key)
    {
        (_slot, _key, Name) = (slot, key, $"{control.Name}-{slot}");
        Padding = new Edges(4f, 0f);
        Children.Add(_text);
        Clicked = WaitForKey;
        ShowKey();
    }

    /// <summary>Called with the new key; <see cref="Key.None"/> removes the old one.</summary>
    public required Action<Key> Chosen { get; init; }

    /// <summary>Chooses a direction of the gamepad's D-pad after the player has held it. A short press moves the focus instead.</summary>
    public void Advance(Input input, float seconds)
    {
        // None also means that no hold is being timed.
        if (_heldDirection == Key.None)
        {
            return;
        }

        if (input.IsHeld(_heldDirection))
        {
            _heldSeconds += seconds;
            // The name appears once the hold has reached 0.5 seconds, which tells the player that
            // letting go now chooses it.
            _text.Text = _heldSeconds < LeastHoldSeconds ? _text.Text : KeyNames.Of(_heldDirection);
            return;
        }

        // Chooses only after the release. Otherwise the direction that is still held would also move the focus.
        var way = _heldDirection;
        // Both branches reach StopWaiting, which sets _heldDirection to None, so only the copy in
        // "way" still has the direction.
        if (_heldSeconds >= LeastHoldSeconds)
        {
            Choose(way);
        }
        else
        {
            StopWaiting();
            Interface?.Press(way);
        }
    }

    protected override void OnFocus(bool on)
    {
        if (!on)
        {
            StopWaiting();
        }
    }

    protected override bool OnKey(KeyPress key)
    {
        // Tested before _isWaiting, so Delete empties the slot of a focused button without a click
        // first.
        if (key.Key == Key.Delete)
        {
            return Choose(Key.None);
        }

        if (!_isWaiting)
        {
            return base.OnKey(key);
        }

        // Repeats are swallowed, or a key still held from starting the wait would be chosen at
        // once.
        if (key.IsRepeat)
        {
            return true;
        }

        // PadMenu is in Reserved too, but this test comes first, so it cancels instead of showing
        // a notice.
        if (key.ActualKey is Key.Escape or Key.PadMenu || (_slot != ControlSlot.Gamepad && Controls.IsOfGamepad(key.ActualKey)))
        {
            // A gamepad's button cancels the choice of a key, since there may be no keyboard.
            StopWaiting();
        }
        else if (Reserved.Contains(key.ActualKey) || Controls.IsOfGamepad(key.ActualKey) != (_slot == ControlSlot.Gamepad))
        {
            Interface?.Notice(_slot == ControlSlot.Gamepad ? "Press a button of the gamepad" : "This key can't be used here", Roles.Failure);
        }
        else if (key.ActualKey is Key.PadUp or Key.PadDown or Key.PadLeft or Key.PadRight)
        {
            (_heldDirection, _heldSeconds) = (key.ActualKey, 0f);
        }
        else
        {
            Choose(key.ActualKey);
        }

        return true;
    }

    private void WaitForKey() => (_isWaiting, Selected, _text.Text) = (true, true, "Press ...");

    private void StopWaiting()
    {
        (_isWaiting, Selected, _heldDirection) = (false, false, Key.None);
        ShowKey();
    }

    private void ShowKey() => _text.Text = _key == Key.None ? "–" : KeyNames.Of(_key);

    private bool Choose(Key key)
    {
        // This shows the old key again, as _key never changes. The new one appears when the owner
        // makes a new button, as KeysMenu does.
        StopWaiting();
        Chosen(key);
        return true;
    }
}
