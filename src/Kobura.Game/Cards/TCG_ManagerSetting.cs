/*
 * Lets the player pick the theme of the card pages. A choice goes to the server first, and the
 * callback of that request sets it in TCG_Manager.
 */
using Kobura.Engine;
using Kobura.Protocol.Cards;
using Kobura.Stage.Interface;

namespace Kobura.Game.Cards;

internal sealed class TCG_ManagerSetting : CardPage
{
    private readonly DropDown _theme;

    public TCG_ManagerSetting(TCG_Canvas canvas)
        : base(canvas)
    {
        // The prompt takes place 0, so a theme stands one place after its index in All. A current
        // theme that isn't in the list gives 1 + -1 = 0, the prompt.
        _theme = new DropDown(
            ["Pick Theme", .. CardThemes.All.Select(static t => t == CardThemes.Edition ? "As in the game" : t)],
            1 + CardThemes.All.ToList().IndexOf(TCG_Manager.Instance.Theme), OnValueChanged_Settings_Theme)
        {
            Name = "card-theme", Width = 240f,
        };
        Children.Add(Sheet("Settings", "settings", new SettingRow("Theme", _theme, "All pages of the cards wear it.")));
    }

    private void OnValueChanged_Settings_Theme(int index)
    {
        if (index == 0)
        {
            return;
        }

        string theme = CardThemes.All[index - 1];
        Canvas.Send("updateAccountTheme", _theme, _ => TCG_Manager.Instance.SetTheme(theme), [new("newTheme", theme)]);
    }
}
