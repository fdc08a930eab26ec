using Kobura.Engine;
using Kobura.Game.Interface;
using Kobura.Protocol.Cards;

namespace Kobura.Game.Cards;

/// <summary>Chooses the theme of all card pages, which is kept with the account.</summary>
internal sealed class TCG_ManagerSetting : CardPage
{
    private const string PickTheme = "Pick Theme";

    private readonly DropDown _theme;

    public TCG_ManagerSetting(TCG_Canvas canvas)
        : base(canvas)
    {
        _theme = new DropDown([PickTheme, .. CardThemes.All], 1 + CardThemes.All.ToList().IndexOf(TCG_Manager.Instance.Theme), OnValueChanged_Settings_Theme) { Name = "card-theme", Width = 240f };
        Children.Add(Sheet("Settings", "settings", new SettingRow("Theme", _theme, "All pages of the cards wear it. QZ is the game's own.")));
    }

    private void OnValueChanged_Settings_Theme(int index)
    {
        TCG_Manager.doClick();
        string theme = _theme.Text;
        if (theme == PickTheme)
        {
            return;
        }

        Canvas.Send("updateAccountTheme", _theme, _ => TCG_Manager.Instance.Wear(theme), [new("newTheme", theme)]);
    }
}
