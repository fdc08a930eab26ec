/*
 * Shows the letters exchanged with one player and polls for new ones while the page is open. The
 * static Open looks up the page that the base class has just opened and hands it the player
 * through Begin, which requests the letters and restores the unsent text. Begin, the timer in
 * OnFrame and a successful Write all load through Look. A reply redraws the list only if its first
 * letter has another id than _newestId.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Social;

/// <summary>The letters between the player and another player, with a field to write a new one.</summary>
[Screen("conversation")]
public sealed partial class ConversationPage : SideMenu
{
    private static readonly MenuDoor Entrance = new("conversation", "Messages", "mail");

    private const float UpdateSeconds = 5f;

    private const float HeadingSize = 20f;

    /// <summary>
    /// An empty player until Begin runs. OnFrame takes the id 0 as "no player yet" and doesn't
    /// poll.
    /// </summary>
    private ListedPlayer _player = new();
    private float _secondsSinceUpdate;
    private long _newestId = -1;

    protected override string Title => Entrance.Title;

    protected override string Icon => Entrance.Icon;

    public static void Open(World world, ListedPlayer player, SideMenu? from = null)
    {
        Open(world, Entrance, from);
        if (world.Interface.Screen<ConversationPage>() is { } page)
        {
            // The entrance alone would open a page without a player, so reopening repeats this
            // whole method with the same player and origin.
            page.Reopen = () => Open(world, player, from);
            page.Begin(player);
        }
    }

    protected override void OnBuilt()
    {
        var block = AddToHead("block", "Block", "eye-off");
        block.Clicked = () => Acquaintances.Instance.Block(this, block, _player, OnBack);
        AddToHead("about", "About this player", "person").Clicked = () => PlayerDoor.Open(World, _player, this);
        _text.Entered = _ => Write();
        _send.Clicked = Write;
    }

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        _secondsSinceUpdate += World.Time.RealDelta;
        if (_secondsSinceUpdate > UpdateSeconds && _player.Id != 0)
        {
            Look();
        }
    }

    private Button AddToHead(string name, string tip, string icon)
    {
        var button = new Button("", null, Roles.Quiet, icon) { Name = name, Tip = tip, Padding = 8f, Width = 44f };
        // Inserts before the last child of the row, which so stays last. With three children the
        // first button gets index 2 and the next one index 3, so buttons stand in the order of the
        // calls.
        Frame.TitleRow.Children.Insert(Frame.TitleRow.Children.Count - 1, button);
        return button;
    }

    private void Begin(ListedPlayer player)
    {
        _player = player;
        (Frame.Heading.Verbatim, Frame.Heading.TextSize, Frame.Heading.Text) = (true, HeadingSize, player.Name);
        Look();
        _text.SetSilently(Mailbox.Instance.UnsentTo(player.Id));
        _text.Changed = typed => Mailbox.Instance.KeepUnsent(player.Id, typed);
        _text.Focus();
    }

    private void Look()
    {
        // The wait starts again at the request, not at the reply, so a failed load is also
        // repeated after about 5 seconds.
        _secondsSinceUpdate = 0f;
        WebApi.Ask(this, "getConversation", [Player], reply =>
        {
            if (Records.TryFromJson<List<Letter>>(reply.Text) is not { } letters)
            {
                _state.Text = "The server can't be reached. It is tried again.";
                return;
            }

            _state.Text = letters.Count == 0 ? "Say hello!" : "";
            // An unchanged first id means that nothing new came, so neither the list nor the
            // mailbox is refreshed.
            if (letters.Count > 0 && letters[0].Id != _newestId)
            {
                _newestId = letters[0].Id;
                Show(letters);
                Mailbox.Instance.Look();
            }
        });
    }

    private void Write()
    {
        // The sent text stays in the field until the server has it. It is selected, so that the player's next text replaces it.
        string text = _text.Text.Trim();
        // Enter in the field also leads here, so a disabled button alone wouldn't stop a second
        // sending.
        if (text.Length == 0 || !_send.Enabled)
        {
            return;
        }

        _text.Focus();
        _text.Select(0, _text.Text.Length);

        this.Send("sendPM", _send, _ =>
        {
            // Mailbox is the asker, so the answer can arrive after the page is gone. The sent text
            // is removed even then, but only a living page loads letters.
            _text.RemoveSent(text);
            if (!IsDestroyed)
            {
                Look();
            }
        }, [new("message_for", Player.value), new("message", text)], static status => status switch
        {
            "FAIL_NOT_FOUND" => "This player is gone",
            "BANNED_FOR_EVER" => "You may not write messages now",
            _ => null,
        }, asker: Mailbox.Instance);
    }

    private ExtraParam Player => new("player", _player.Id.ToString(CultureInfo.InvariantCulture));
}
