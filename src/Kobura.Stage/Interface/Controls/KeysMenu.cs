/*
 * Shows the controls and changes their keys. A KeyButton reports its key to Choose, which changes
 * the settings through _keeper and rebuilds the list, because each button keeps the key it was
 * made with. OnFrame drives the keeper and the D-pad timing of the focused button, and OnHidden
 * writes the settings.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

[Screen("keys")]
public sealed partial class KeysMenu : SideMenu
{
    private SettingsKeeper _keeper = null!;

    protected override string Title => "Keys";

    protected override string Icon => "hand";

    protected override float PanelWidth => 560f;

    protected override void OnBuilt()
    {
        // Must come before FillList, which reads the keeper's Config.
        _keeper = new SettingsKeeper(World);
        _reset.Clicked = Reset;
        FillList();
    }

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        _keeper.Advance(World.Time.RealDelta);
        (Interface.Focused as KeyButton)?.Advance(World.Input, World.Time.RealDelta);
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        _keeper.Write();
    }

    private void Choose(Control control, ControlSlot slot, Key key)
    {
        Control? other = null;
        // The closure carries out the other control that the change affected, or null if there is
        // none.
        _keeper.Change(config => other = Controls.Set(config, control, slot, key));
        FillList();
        // FillList has replaced the focused button, so its successor is found by the name that
        // KeyButton builds in the same way.
        Root.Find($"{control.Name}-{slot}")?.Focus();
        if (other is not null)
        {
            var left = Controls.KeysOf(_keeper.Config, other).FirstOrDefault(static k => k != Key.None);
            Interface.Notice(left == Key.None
                ? $"\"{Translate(other.Text)}\" has no key now"
                : $"\"{Translate(other.Text)}\" is on \"{Controls.NameOf(left)}\" now");
        }
    }

    private void Reset()
    {
        _keeper.Change(static config => config.controls.KEYS.Clear());
        FillList();
    }

    private string Translate(string text) => Interface.Language?.Invoke(text) ?? text;
}
