/*
 * Follows a battle between players from its key until its board opens. Poll loads the terms,
 * redraws the page when they change, and leaves if the battle is gone. Once the battle is being
 * played, it waits for a suitable moment and runs Deal, which hands over to TCG_ManagerBattle and
 * TCG_ManagerBattlePvP. SetPolling stops and resumes this as the player changes pages.
 */
using Kobura.Engine;
using Kobura.Game.Island;
using Kobura.Game.Minigames;
using Kobura.Game.Player;
using Kobura.Game.Social;
using Kobura.Game.Start;
using Kobura.Game.Story;
using Kobura.Protocol.Cards;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Cards;

/// <summary>A battle that waits for its second player. Its board opens by itself once both players are there.</summary>
public sealed class TCG_ManagerBattlePvPLoading : Manager<TCG_ManagerBattlePvPLoading>
{
    private const float PollSeconds = 4f;

    /// <summary>
    /// The longest time that a running round or sword fight can hold back the board.
    /// </summary>
    private const float MostWaitForGameEndSeconds = 60f;

    private Routine? _polling;

    /// <summary>Empty if no battle waits.</summary>
    public string ShareKey { get; private set; } = "";

    /// <summary>
    /// Null until the first poll is answered. A repeated init with the same key keeps the known
    /// terms.
    /// </summary>
    public TCG_JSONPvP? Terms { get; private set; }

    public void init(string key)
    {
        // Otherwise the battle page would still show the last reward.
        TCG_ManagerBattleReward.Instance.Clear();
        (ShareKey, Terms) = (key, key == ShareKey ? Terms : null);
        startPolling();
        TCG_Manager.Instance.Open(MenuPage.Battle);
    }

    public void startPolling()
    {
        stopPolling();
        _polling = StartRoutine(Poll());
    }

    public void stopPolling() => _polling?.Stop();

    internal void SetPolling(bool follows)
    {
        // A routine that still runs is left alone, since a restart would also begin its wait for
        // the board anew.
        if (!follows)
        {
            stopPolling();
        }
        else if (ShareKey.Length > 0 && _polling is not { IsDone: false })
        {
            startPolling();
        }
    }

    internal void OnClick_AcceptFight(Screen screen, Widget pressed)
    {
        screen.Send("acceptPVP", pressed, reply =>
        {
            screen.Interface.Notice(reply.Message, Roles.Success);
            // Asks for the new status at once, without waiting out the rest of the 4 seconds.
            startPolling();
        }, [new("shareKey", ShareKey)], asker: this);
    }

    internal void OnClick_CancelFight(Screen screen, Widget pressed)
    {
        // A battle known to be another player's is only left here. With own or still unknown
        // terms, the server is asked to cancel first.
        if (Terms is { isMine: false })
        {
            Leave();
            return;
        }

        screen.Send("cancelPVP", pressed, _ => Leave(), asker: this);
    }

    internal void OnClick_PostInvite(Screen screen, Widget pressed)
    {
        screen.Send("postCardInvite", pressed, _ =>
        {
            TCG_Manager.Instance.Canvas?.Close();
            GlobalChatManager.Open(World);
        }, asker: this);
    }

    private void Leave()
    {
        // The key must be empty before the menu opens, because Open calls SetPolling, which would
        // start polling again for a key still held.
        stopPolling();
        (ShareKey, Terms) = ("", null);
        TCG_Manager.Instance.logicOnClick_MenuBattle(initIt: true);
    }

    private IEnumerable<Wait> Poll()
    {
        while (true)
        {
            var asked = TCG_Service.Load<TCG_JSONPvP>("loadPVP", new ExtraParam("shareKey", ShareKey));
            yield return Wait.For(asked);
            if (asked is { IsCompletedSuccessfully: true, Result: { } terms })
            {
                if (terms.battle_status.Length == 0)
                {
                    World.Interface.Notice("This battle is over", Roles.Notice);
                    Leave();
                    yield break;
                }

                // The first answer counts as new, and later ones only if the other player's name
                // or the status differs. The page is thus not rebuilt every 4 seconds.
                bool isNew = Terms is not { } known || (known.user_name_their, known.battle_status) != (terms.user_name_their, terms.battle_status);
                Terms = terms;
                if (terms.battle_status == TCG_JSONPvP.Playing)
                {
                    double since = World.Time.RealNow;
                    // The time limit covers only IsInGame. After 61 seconds a running round no
                    // longer delays the board, but an active conversation still does if the canvas
                    // is closed.
                    yield return Wait.Until(() => CanOpenBoard() && (!IsInGame() || World.Time.RealNow - since > MostWaitForGameEndSeconds));
                    yield return Wait.Run(Deal());
                    // Deal empties the key when it succeeds. If the key is still there, the loop
                    // goes on and tries again after the next poll.
                    if (ShareKey.Length == 0)
                    {
                        yield break;
                    }
                }
                else if (isNew)
                {
                    TCG_Manager.Instance.Canvas?.RenewBattlePage();
                }
            }

            yield return Wait.RealSeconds(PollSeconds);
        }
    }

    private bool CanOpenBoard()
    {
        // A field on the HUD counts as talking even while it is empty; a field elsewhere counts
        // once it holds text.
        bool talks = (DialogueManager.Exists && DialogueManager.Instance.IsConversationActive)
            || World.Interface.WrittenField is { Text.Length: > 0 } or { Screen.Kind: ScreenKind.Hud };
        // An open card canvas always allows the board. Otherwise the player must not be talking,
        // and nothing but the start menu or side menu may be on top.
        return TCG_Manager.Instance.Canvas is not null || (!talks && World.Interface.Top is null or StartMenu or SideMenu);
    }

    private bool IsInGame() => TCG_Manager.Instance.Canvas is null
        && (World.First<GameField>()?.OwnRound is not null || Avatar.Own(World)?.Object.Get<Swordplay>() is { IsAtPeace: false });

    private IEnumerable<Wait> Deal()
    {
        var asked = TCG_Service.Load<TCG_JSONFull>("initPVPFull");
        yield return Wait.For(asked);
        if (asked is { IsCompletedSuccessfully: true, Result: { status: "OK" } full })
        {
            (ShareKey, Terms) = ("", null);
            // This builds the board first, since the polling started next plays its turns on it.
            TCG_ManagerBattle.Instance.initGamePvP(full);
            TCG_ManagerBattlePvP.Instance.init();
            TCG_Manager.Instance.OnClick_ShowCanvas();
            TCG_Manager.Instance.logicOnClick_MenuBattle(initIt: false);
        }
    }
}
