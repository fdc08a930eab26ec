/*
 * Runs the inbox screen and its entries in the menus. OnBuilt connects the events and calls Load,
 * which fetches the letters and fills the list, or shows a state when there are none or the reply
 * can't be read. Read decides what a clicked letter opens.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Start;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Social;

[Screen("inbox")]
[MenuDoor("Inbox", "mail", Order = 42, IsInStartMenu = true)]
public sealed partial class ServerMessageManager : SideMenu
{
    /// <summary>
    /// Must stay above Count: static fields are initialised in the order of the text, and Count
    /// reads Entrance.Screen at once.
    /// </summary>
    private static readonly MenuDoor Entrance = new("inbox", "Inbox", "mail");

    [Listed]
    private static readonly DoorCount Count = new(Entrance.Screen, static () => Mailbox.Instance.Unread);

    [Listed(Order = 25)]
    private static readonly PauseRow PauseMenuButton = new(static pause => new Button(Entrance.Title, () => Open(pause.World), icon: Entrance.Icon) { Name = Entrance.Screen });

    protected override string Title => Entrance.Title;

    protected override string Icon => Entrance.Icon;

    public static void Open(World world) => Open(world, Entrance);

    protected override void OnBuilt()
    {
        _seeAll.Clicked = SeeAll;
        Acquaintances.Instance.Changed += Load;
        Mailbox.Instance.UnreadChanged += Load;
        ShowState(new Spinner { Anchor = Anchor.Center });
        Load();
    }

    protected override void OnDestroy()
    {
        // Undoes both subscriptions from OnBuilt; otherwise the shared instances would go on
        // calling Load on a destroyed screen.
        Acquaintances.Instance.Changed -= Load;
        Mailbox.Instance.UnreadChanged -= Load;
    }

    private void Load() => WebApi.Ask(this, "getLogs", null, reply =>
    {
        // An unreadable reply leaves the list untouched and offers Load again.
        if (Records.TryFromJson<Inbox>(reply.Text) is not { } inbox)
        {
            ShowState(BlankState.Failed("Your letters can't be reached.", Load));
            return;
        }

        // Set before Refresh, so that rows are made from the letters of this reply.
        _list.MakeRow = i => Entry(inbox.Letters[i]);
        _list.Refresh(inbox.Letters.Count);
        _seeAll.Visible = inbox.Unread > 0;
        ShowState(inbox.Letters.Count > 0 ? null
            : new BlankState("mail", "No letters yet", "What other players write to you arrives here.", "Find players", Search));
        Mailbox.Instance.Look();
    });

    private void Search() => CanvasSearchUserAI.Open(World, this);

    private void Read(Letter letter)
    {
        // Messages from a player open the conversation and return before MarkAsRead; the other
        // kinds are marked here.
        if (letter is { Kind: Letter.Message, From: { } player })
        {
            ConversationPage.Open(World, player, this);
            return;
        }

        Mailbox.Instance.MarkAsRead(letter);
        if (letter.From is { } from)
        {
            PlayerDoor.Open(World, from, this);
        }
        else
        {
            // Without a sender there is no player to open, so a dialog shows the full text, which
            // the row may have cut.
            Interface.Ask("News for you", letter.Text, "Good", Load, "Back");
        }
    }

    private void SeeAll()
    {
        this.Send("seenMessageLogAll", _seeAll, _ => Load());
    }

    private void ShowState(Widget? state)
    {
        // Clearing first keeps a single state at a time. Load passes null when there are letters
        // to show.
        _state.Children.Clear();
        _state.Children.Add(state);
    }
}
