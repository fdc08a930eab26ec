using Kobura.Engine;
using Kobura.Game.Interface;

namespace Kobura.Game.Player;

/// <summary>The action menu as the player sees it: four buttons for the present mode, the fixed buttons, and the list above them.</summary>
public sealed partial class ActionBar : Screen
{
    private readonly HashSet<string> _locked = [];
    private bool _showsPad;

    /// <summary>The menu whose buttons these are; set before it is built.</summary>
    public SubmitManager Menu { get; set; } = null!;

    public override ScreenKind Kind => ScreenKind.Hud;

    public ActionList List { get; } = new();

    /// <summary>Set when more buttons are answered than before: they show from the next frame on.</summary>
    public bool IsStale { get; set; }

    /// <summary>Lets the player use these buttons, or not.</summary>
    public void Allow(bool usable, params ReadOnlySpan<string> buttons)
    {
        foreach (string button in buttons)
        {
            _ = usable ? _locked.Remove(button) : _locked.Add(button);
        }

        ShowPage();
    }

    /// <summary>Shows a button that is there only while it applies.</summary>
    public void Offer(string button, bool shown)
    {
        _buttons[button].Visible = shown;
        _engaged.Visible = IsOffered("CANCEL") || IsOffered("DROP");
    }

    public bool IsOffered(string button) => _buttons[button].Visible;

    /// <summary>Shows the menu's present page.</summary>
    public void ShowPage()
    {
        IsStale = false;
        _title.Text = Menu.Page.Title;
        foreach (var (option, button) in _buttons)
        {
            button.Enabled = !_locked.Contains(option);
        }

        foreach (var (option, choice) in SubmitManager.Buttons.Zip(Menu.Page.Choices))
        {
            var button = _buttons[option];
            bool answered = choice.Caption.Length > 0 && Menu.ActionOf(option) is not null;

            // Its place stays free, so that the others keep theirs.
            button.Opacity = answered ? 1f : 0f;
            button.Enabled &= answered;
            button.Tip = choice.Tip;
            button.Find<Icon>()!.Shape = choice.Icon;
            button.Find<Label>("text")!.Text = choice.Text;
        }

        NameKeys();
    }

    protected override void OnFrame(float seconds)
    {
        bool shown = Interface.Screen<MapHud>() is { Mode: not HudMode.Hidden, Root.Visible: true };
        if (shown != Root.Visible || _showsPad != World.Input.UsesGamepad)
        {
            Root.Visible = shown;
            NameKeys();
        }

        if (IsStale)
        {
            ShowPage();
        }

        foreach (var (option, button) in _buttons)
        {
            if (shown && World.Input.WasPressed(ActionOf(option)) && button is { IsUsable: true, IsShown: true })
            {
                button.Clicked?.Invoke();
            }
        }
    }

    /// <summary>The player's action, with its keys, that presses a button.</summary>
    private static string ActionOf(string option) => option == "JUMP" ? "Jump" : "Menu" + option;

    private void NameKeys()
    {
        _showsPad = World.Input.UsesGamepad;
        foreach (var (option, key) in _keys)
        {
            key.Text = Controls.Hint(World.Input, ActionOf(option));
        }
    }
}
