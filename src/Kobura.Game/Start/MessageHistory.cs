/*
 * Lets the player search, read, copy and clear the messages that have passed in the game. List is
 * the centre: it runs on opening, on each change of the search text and on each change of the
 * history, and sets rows, buttons and the blank state from the search result in _shown. The menu
 * opens from the pause menu or through Show.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Start;

[Screen("messages")]
public sealed partial class MessageHistory : SideMenu
{
    private static readonly MenuDoor Entrance = new("messages", "What flew past", "list");

    [Listed(Order = 40)]
    private static readonly PauseRow PauseMenuButton = new(static pause => new Button(Entrance.Title, () => Open(pause.World, Entrance), icon: Entrance.Icon) { Name = Entrance.Screen });

    private List<Message> _shown = [];

    protected override string Title => Entrance.Title;

    protected override string Icon => Entrance.Icon;

    protected override string? OpenedBy => "Messages";

    private static CanvasLoggerManager History => CanvasLoggerManager.Instance;

    internal static void Show(World world) => Open(world, Entrance);

    protected override void OnBuilt()
    {
        // A new search starts at the top; this also undoes the shift that List makes for the
        // changed number of rows.
        _search.Changed = _ =>
        {
            List();
            _list.ScrollToTop();
        };
        // Reads _shown at the time a row is made, so List has to replace _shown before it
        // refreshes the list.
        _list.MakeRow = i => Entry(_shown[i]);
        _copy.Clicked = Copy;
        _clear.Clicked = Clear;
        History.Changed += List;
        List();
    }

    /// <summary>
    /// The history outlives this menu and would go on calling List on a destroyed screen.
    /// </summary>
    protected override void OnDestroy() => History.Changed -= List;

    /// <summary>Text that the player is reading stays in place while new messages arrive above.</summary>
    private void List()
    {
        int before = _shown.Count;
        _shown = History.Find(_search.Text.Trim());
        _list.Refresh(_shown.Count);
        // At the top, new messages simply come into view. Further down, the offset grows by the
        // height of the added rows: 2 messages with a row height of 40 and a gap of 4 move it by
        // 88. Layout runs first, so that the offset is set against the new size of the list.
        if (_list.Offset > 0f)
        {
            Interface.Layout();
            _list.Offset += (_shown.Count - before) * (_list.RowHeight + _list.Gap);
        }

        // Copy depends on the search result, Clear on the whole history, because Clear also
        // removes messages that the search hides.
        _copy.Enabled = _shown.Count > 0;
        _clear.Enabled = History.Count > 0;
        _state.Children.Clear();
        if (_shown.Count == 0)
        {
            // An empty history and a search without a hit both leave _shown empty, so the total
            // count tells them apart.
            _state.Children.Add(History.Count == 0
                ? new BlankState("chat", "Nothing has happened yet", "What flies past in the game can be read again here.")
                : new BlankState("search", "Nothing found", "No message has these words."));
        }
    }

    private void Read(Message message)
    {
        Interface.Ask(message.Sender.Length > 0 ? message.Sender : "Message", message.Text, "Copy", () => Copy(message.ToString()), "Back");
    }

    /// <summary>
    /// Takes just the messages that match the search, one after another on new lines.
    /// </summary>
    private void Copy()
    {
        Copy(string.Join('\n', _shown));
    }

    private void Copy(string text)
    {
        Interface.Clipboard.Text = text;
        Interface.Notice("Copied", Roles.Success);
    }

    private void Clear()
    {
        Interface.Ask("Clear all messages?", "They can't be read again.", "Clear", History.clear, destroys: true);
    }
}
