/*
 * Runs the card screen, which holds one CardPage at a time. MakePage picks it from the manager's
 * Page and, for battles, from how far the battle has come; ShowPage then replaces the old page
 * with it. Each frame and key press is passed on to the current page. The screen puts its own
 * theme on the interface while shown and gives the earlier one back when hidden.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Cards;

[Screen("cards")]
[MenuDoor("Cards", "cards", Order = 39, IsInStartMenu = true)]
public sealed partial class TCG_Canvas : Screen
{
    [Listed(Order = 16)]
    private static readonly PauseRow PauseMenuButton = new(static _ => new Button("Cards", static () => TCG_Manager.Instance.OnClick_ShowCanvas(), icon: "cards")
    { Name = "cards" });

    private Theme? _themeBefore;
    private CardPage? _page;

    /// <summary>
    /// The old page is ended before the next is made, and Begin comes last, when the new page is
    /// already in the content area and the menu matches it.
    /// </summary>
    internal void ShowPage()
    {
        _page?.End();
        _page = MakePage();
        _content.Children.Set([_page]);
        _menu.Visible = !_page.HidesMenu;
        foreach (var (page, button) in _buttons)
        {
            button.Selected = page == TCG_Manager.Instance.Page;
        }

        _page.Begin();
    }

    /// <summary>
    /// Does nothing on other pages, which would otherwise be thrown away and built anew because of
    /// a change in the battle.
    /// </summary>
    internal void RenewBattlePage()
    {
        if (TCG_Manager.Instance.Page == MenuPage.Battle)
        {
            ShowPage();
        }
    }

    /// <summary>
    /// Needs _themeBefore from OnShown, because a manager theme without an entry of its own falls
    /// back to it.
    /// </summary>
    internal void ApplyTheme()
    {
        Interface.Theme = TCG_ManagerTheme.Of(TCG_Manager.Instance.Theme) ?? _themeBefore!;
        _cloth.Color = TCG_ManagerTheme.ClothOf(TCG_Manager.Instance.Theme);
    }

    protected override void OnShown()
    {
        // Has to be saved before ApplyTheme, or OnHidden would bring back the card theme instead
        // of the earlier one.
        _themeBefore = Interface.Theme;
        ApplyTheme();
        if (TCG_Manager.Instance.Page == MenuPage.Battle)
        {
            TCG_ManagerBattlePvEorPvP.Instance.init(keepsStep: true);
        }

        ShowPage();
        TCG_Manager.Instance.Load();
        ShowPlayer();
    }

    protected override void OnHidden()
    {
        _page?.End();
        Interface.Theme = _themeBefore!;
        // Exists is asked first, so Instance is used only if there already is one.
        if (TCG_ManagerBattlePvPLoading.Exists)
        {
            TCG_ManagerBattlePvPLoading.Instance.SetPolling(true);
        }
    }

    protected override void OnBack() => TCG_Manager.Instance.OnClick_HideCanvas();

    protected override void OnFrame(float seconds) => _page?.Follow();

    /// <summary>
    /// The page comes first, and the screen handles the key only if the page didn't take it or
    /// there is no page.
    /// </summary>
    protected override bool OnKey(KeyPress key) => _page?.Press(key) == true || base.OnKey(key);

    /// <summary>
    /// The order of the battle checks matters, as several can hold at once: an outcome is shown
    /// even if a board is still there, and a share key goes before the board. The step of the menu
    /// counts only when none of them applies.
    /// </summary>
    private CardPage MakePage() => TCG_Manager.Instance.Page switch
    {
        MenuPage.Shop => new CollectionPage(this),
        MenuPage.Booster => new TCG_ManagerBooster(this),
        MenuPage.Trade => new TCG_ManagerTrade(this),
        MenuPage.Account => new TCG_ManagerAccount(this),
        MenuPage.Stats => new TCG_ManagerStats(this),
        MenuPage.Settings => new TCG_ManagerSetting(this),
        MenuPage.Tutorial => new TutorialPage(this),
        _ => TCG_ManagerBattleReward.Instance.Outcome is not null ? new RewardPage(this)
            : TCG_ManagerBattlePvPLoading.Instance.ShareKey.Length > 0 ? new WaitingPage(this)
            : TCG_ManagerBattle.Instance.Board is not null || TCG_ManagerBattle.Instance.IsDealing ? new BoardPage(this)
            : TCG_ManagerBattlePvEorPvP.Instance.ShownStep switch
            {
                TCG_ManagerBattlePvEorPvP.Step.Opponents => new OpponentsPage(this),
                TCG_ManagerBattlePvEorPvP.Step.Players => new PlayersPage(this),
                _ => new ModePage(this),
            },
    };

    private void Open(MenuPage page)
    {
        if (page == MenuPage.Battle)
        {
            TCG_Manager.Instance.OnClick_MenuBattle();
        }
        else
        {
            TCG_Manager.Instance.Open(page);
        }
    }
}
