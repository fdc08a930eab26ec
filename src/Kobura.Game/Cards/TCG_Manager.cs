/*
 * Keeps the card game's menu page, its theme and the account data from the server. Page changes
 * pass through Open, which records the page, switches the polling for a waiting battle and tells
 * the canvas if there is one. Load replaces the account and takes over its theme. This state
 * doesn't depend on the canvas, so calls to the canvas allow for null.
 */
using Kobura.Engine;
using Kobura.Protocol.Cards;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Cards;

/// <summary>The state of the card game.</summary>
public sealed partial class TCG_Manager : Manager<TCG_Manager>
{
    internal MenuPage Page { get; private set; } = MenuPage.Battle;

    /// <summary>Null until the server has sent it.</summary>
    public JSONAccountData? Account { get; private set; }

    /// <summary>
    /// A saved theme that isn't in CardThemes.All falls back to the first.
    /// </summary>
    public string Theme { get; private set; } = CardThemes.All.Contains(Config.cards.cardTheme) ? Config.cards.cardTheme : CardThemes.First;

    private static JSONConfig Config => SaveGame.Instance.newJSON.jsonConfig;

    internal TCG_Canvas? Canvas => World.Interface.Screen<TCG_Canvas>();

    public void OnClick_ShowCanvas()
    {
        if (Canvas is null)
        {
            World.Interface.Open<TCG_Canvas>();
        }
    }

    public void OnClick_HideCanvas()
    {
        Canvas?.Close();
    }

    public void OnClick_MenuBattle()
    {
        logicOnClick_MenuBattle(initIt: true);
    }

    /// <param name="initIt">Whether to go back to the choice of an opponent if no battle runs.</param>
    public void logicOnClick_MenuBattle(bool initIt)
    {
        if (initIt)
        {
            TCG_ManagerBattlePvEorPvP.Instance.init();
        }

        Open(MenuPage.Battle);
    }

    internal void Open(MenuPage page)
    {
        Page = page;
        TCG_ManagerBattlePvPLoading.Instance.SetPolling(page == MenuPage.Battle);
        Canvas?.ShowPage();
    }

    /// <summary>
    /// The callback runs done even if the reply holds no account with a user_id; the former Account
    /// then stays.
    /// </summary>
    internal void Load(Action? done = null) => TCG_Service.Post(this, "loadMyAccount", reply =>
    {
        if (Records.TryFromJson<JSONAccountData>(reply.Text) is { user_id.Length: > 0 } account)
        {
            Account = account;
            SetTheme(account.theme);
            Canvas?.ShowPlayer();
        }

        done?.Invoke();
    });

    internal void SetTheme(string theme)
    {
        // An unknown or unchanged theme stops here, so a repeated Load doesn't save the game
        // again.
        if (CardThemes.All.Contains(theme) && theme != Theme)
        {
            Theme = Config.cards.cardTheme = theme;
            SaveGame.Instance.autoSaveReturn();
            Canvas?.ApplyTheme();
        }
    }
}
