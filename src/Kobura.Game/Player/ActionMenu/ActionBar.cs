/*
 * Drives the action bar: it shows the choices of the current menu page and turns keys, gamepad
 * buttons and long presses into clicks on its buttons. ShowPage fills the page buttons and then
 * names the keys, in this order, because a key belongs to a position among the visible buttons.
 * OnFrame updates visibility, marks and fading first and handles input last. Locks live in _locked
 * and outlast a change of page, so both methods apply them again.
 */
using Kobura.Engine;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Player;

public sealed partial class ActionBar : Screen
{
    private const float FadeSeconds = 0.12f;

    private const float LongPressSeconds = 0.45f, RepeatSeconds = 0.15f;

    private readonly HashSet<string> _locked = [];
    private bool _showsPad;
    private float _heldSeconds;

    /// <summary>Must be set before the screen is built.</summary>
    public ActionMenu Menu { get; set; } = null!;

    public override ScreenKind Kind => ScreenKind.Hud;

    /// <summary>
    /// With the list open, the area runs from the top of the list to the bottom of the bar.
    /// </summary>
    internal Rect CoveredArea => List.Visible ? _bar.Area with { Y = List.Area.Y, Height = _bar.Area.Bottom - List.Area.Y } : _bar.Area;

    public void Allow(bool usable, params ReadOnlySpan<string> buttons)
    {
        foreach (string button in buttons)
        {
            // A locked button stays visible but disabled. Locks are not counted: one call with
            // true undoes any number of calls with false.
            _ = usable ? _locked.Remove(button) : _locked.Add(button);
        }

        ShowPage();
    }

    public bool IsEngaged => IsOffered("CANCEL") || IsOffered("DROP");

    public bool Allows(string button) => !_locked.Contains(button);

    public void Offer(string button, bool shown)
    {
        _buttons[button].Visible = shown;
        _engaged.Visible = IsEngaged;
    }

    public bool IsOffered(string button) => _buttons[button].Visible;

    public void ShowPage()
    {
        _title.Text = Menu.Page.Title;
        foreach (var (option, button) in _buttons)
        {
            button.Enabled = !_locked.Contains(option);
        }

        // Buttons and choices are paired by position, and Zip stops at the shorter list. A button
        // shows only if its choice has a caption and the menu has an action for it.
        bool[] answered = [.. ActionMenu.PageButtons.Zip(Menu.Page.Choices, (b, choice) => choice.Caption.Length > 0 && Menu.ActionOf(b) is not null)];
        for (int i = 0; i < answered.Length; i++)
        {
            var (button, choice) = (_buttons[ActionMenu.PageButtons[i]], Menu.Page.Choices[i]);

            button.Visible = answered[i];
            button.Tip = choice.Tip;
            button.Find<Icon>()!.Shape = choice.Icon;
            button.Find<Label>("text")!.Text = choice.Text;
        }

        // A page without answers would otherwise ask for 0 columns.
        _choices.Columns = Math.Max(1, answered.Count(static a => a));
        // Must follow the loop, since InputActionOf counts the visible buttons.
        NameKeys();
    }

    protected override void OnFrame(float seconds)
    {
        bool shown = Interface.Screen<MapHud>() is { IsWhole: true };
        // A switch between keyboard and gamepad also needs new key names; NameKeys stores the new
        // state, so this runs once per switch.
        if (shown != Root.Visible || _showsPad != World.Input.UsesGamepad)
        {
            Root.Visible = shown;
            NameKeys();
        }

        NameWayOut("CANCEL", "Stop");
        NameWayOut("DROP", "Put down");

        // On the usual page the head is hidden for keyboard players, but shown with a gamepad
        // because of the hold hint.
        _head.Visible = (Menu.Page.Key != ActionMenu.UsualPage || Menu.HomePage != ActionMenu.UsualPage || _showsPad) && !List.Visible;
        FadeIn(_head);
        FadeIn(List);
        _moves.Visible = SaveGame.Instance.newJSON.jsonConfig.controls.showsJoystick;
        // Keeps the list 8 units above the bar, however high the bar is, and leaves the top gap
        // free.
        float above = Interface.Size.Y - _bar.Area.Y + 8f;
        (List.Margin, List.MaxHeight) = (new Edges(0f, 0f, EdgeGap, above), Interface.Size.Y - above - LeastTopGap);
        // A hidden bar must not react to keys, so all input comes after this.
        if (!shown)
        {
            return;
        }

        foreach (string option in ActionMenu.PageButtons)
        {
            _buttons[option].Selected = MenuMarks.IsOn(Menu.Page.Key, option);
            // Readiness can change without a change of page, so it is asked in each frame,
            // together with the lock.
            _buttons[option].Enabled = !_locked.Contains(option) && MenuMarks.IsReady(Menu.Page.Key, option);
        }

        // Other classes answer the keys for jumping, crawling and putting down, which also work without the menu. All pressed keys are collected
        // first, since an action can change their meaning.
        foreach (string option in _buttons.Keys.Where(o => o is not ("JUMP" or "CRAWL" or "DROP") && World.Input.WasPressed(InputActionOf(o))).ToArray())
        {
            Press(option);
        }

        RepeatHeldButton(seconds);
        ReleaseGrip();
    }

    private void RepeatHeldButton(float seconds)
    {
        // Takes the first held button in page order, so two held buttons do not repeat together.
        string? held = ActionMenu.PageButtons.FirstOrDefault(b =>
            MenuMarks.Repeats(Menu.Page.Key, b) && (World.Input.IsDown(InputActionOf(b)) || Interface.IsHeld(_buttons[b])));
        // Letting go resets the time, so the next hold waits for the full delay again.
        _heldSeconds = held is null ? 0f : _heldSeconds + seconds;
        if (held is not null && _heldSeconds >= LongPressSeconds)
        {
            // Taking off the interval instead of resetting makes the first repeat come after 0.45
            // seconds and the next ones at about 0.6 and 0.75.
            _heldSeconds -= RepeatSeconds;
            Press(held);
        }
    }

    private void NameWayOut(string option, string usually)
    {
        if (IsOffered(option))
        {
            // What the hands are doing may supply a better word than the usual one.
            _buttons[option].Find<Label>("text")!.Text = Avatar.Own(World)?.Object.Get<Hands>()?.TextOf(InputActionOf(option)) ?? usually;
        }
    }

    /// <summary>
    /// A hidden widget drops to 0, so it fades in from the start at each showing. Real time keeps
    /// the fade independent of the speed of game time.
    /// </summary>
    private void FadeIn(Widget widget) =>
        widget.Opacity = widget.Visible ? MathF.Min(1f, widget.Opacity + (World.Time.RealDelta / FadeSeconds)) : 0f;

    /// <summary>"RETURN" and "QUICK" also work while their row is hidden.</summary>
    private void Press(string? option)
    {
        if (option is not null && _buttons[option] is { IsUsable: true, Visible: true } button)
        {
            button.Clicked?.Invoke();
        }
    }

    /// <summary>
    /// Must stay paired with OnHidden, or the bar would answer the grip while hidden or several
    /// times after being shown again.
    /// </summary>
    protected override void OnShown() => World.Input.Pressed += Grip;

    protected override void OnHidden() => World.Input.Pressed -= Grip;

    /// <summary>Takes the focus at once, so that the menu also gets a gamepad button pressed in the same frame as the grip.</summary>
    private void Grip(Key key)
    {
        // The grip is ignored while the interface has the keyboard, so that typing does not lose
        // the focus.
        if (Root.Visible && !Interface.HasKeyboard && World.Input.Keys("MenuGrip").Contains(key))
        {
            _grip.Focus();
        }
    }

    private void ReleaseGrip()
    {
        // Letting go of the grip hands the focus to the open list, or to nothing.
        if (_grip.IsFocused && !World.Input.IsDown("MenuGrip"))
        {
            Interface.Focus(List.Visible ? List : null);
        }
    }

    /// <summary>Only visible buttons count for the keys: the first key presses the first visible button.</summary>
    private string InputActionOf(string option) => option switch
    {
        "JUMP" => "Jump",
        "CRAWL" => "Crawl",
        _ when ActionMenu.PageButtons.Contains(option)
            && _buttons[option].Visible => "Menu" + ActionMenu.PageButtons[ActionMenu.PageButtons.TakeWhile(b => b != option).Count(b => _buttons[b].Visible)],
        _ => "Menu" + option,
    };

    private void NameKeys()
    {
        _showsPad = World.Input.UsesGamepad;
        (_holdHint.Visible, _holdHint.Text) = (_showsPad, $"Hold: {Controls.Hint(World.Input, "MenuGrip")}");
        foreach (var (option, key) in _keys)
        {
            // The last key is shown when an action has several, and none if it has no key.
            var press = Controls.KeysToPress(World.Input, InputActionOf(option)).LastOrDefault();

            // Keyboard names over three characters would not fit on the button and are left out;
            // gamepad buttons are always shown.
            key.Key = _showsPad || Controls.NameOf(press).Length <= 3 ? press : Key.None;
        }
    }
}
