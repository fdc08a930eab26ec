/*
 * Builds the school chat screen: friend and amount at the top, the messages below, then the panels
 * for writers, stickers and looks, and the input row with its buttons. Content creates the widgets
 * that depend on other fields, such as the friend list and the sticker panel, and reads the
 * settings for its switches. The text styles come from Prefixes, and ShowPrefixes turns them into
 * tabs that call TogglePrefix.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Protocol.Social;
using Kobura.Stage.Interface;

namespace Kobura.Game.Social;

public sealed partial class GlobalChatManager
{
    /// <summary>
    /// The choices in _amount are made from this array in the same order, so a position there is an
    /// index here: position 2 reads "Last 75" and stands for 75.
    /// </summary>
    private static readonly int[] Amounts = [20, 30, 75, 150];

    /// <summary>
    /// Opening tags only, so a style runs from the tag to the end of the text. The empty tag of
    /// Plain stands for no style.
    /// </summary>
    private static readonly (string Name, string Tag)[] Prefixes =
    [
        ("Plain", ""), ("Green", "<color=green>"), ("Pink", "<color=#ff00ea>"), ("Yellow", "<color=yellow>"), ("Slanted", "<i>"), ("Bold", "<b>"),
        ("Struck out", "<s>"), ("Underlined", "<u>"),
        ("Centred", "<align=center>"), ("At the right", "<align=right>"), ("Marked", "<mark=#ffff00aa>"), ("Turned", "<rotate=\"30\">"), ("High", "<sup>"), ("Low", "<sub>"),
    ];

    /// <summary>
    /// The choices in _friend follow this list with "Everybody" in front, so the friend at index 0
    /// stands at position 1. Whoever replaces the list has to renew the choices too, or positions
    /// point to the wrong friend.
    /// </summary>
    private List<ListedPlayer> _friends = Friends();
    private readonly DropDown _amount = new([.. Amounts.Select(static a => $"Last {a}")]) { Name = "amount", Width = 136f };
    private readonly WrapRow _prefixes = new() { Gap = 2f, Margin = new Edges(0f, 10f, 0f, 4f) };
    /// <summary>
    /// "None" comes first, so the background at index 0 of ChatStyles.Backgrounds stands at
    /// position 1.
    /// </summary>
    private readonly DropDown _background = new(["None", .. ChatStyles.Backgrounds.Select(static b => ChatGround.NameOf(b))]) { Name = "background", Width = 190f };
    private readonly TextField _text = new("Say something to everybody") { Name = "say-to-all", Grow = 1f, MostLetters = 300 };
    private readonly Button _send = new("", null, Roles.Primary, "play") { Name = "say-it-to-all", Tip = "Send", Padding = 10f, Width = 46f };
    private readonly Button _whisper = new("@", null, Roles.Button) { Name = "whisper", Tip = "Write to this friend alone", Padding = 8f, Width = 46f };
    private readonly Button _look = new("", null, Roles.Button, "paint") { Name = "chat-look", Tip = "How your messages look", Padding = 10f, Width = 46f };
    private readonly Button _mail = new("", null, Roles.Button, "mail") { Name = "letters", Tip = "What you two wrote each other", Padding = 10f, Width = 46f };
    private readonly Button _people = new("", null, Roles.Button, "people") { Name = "who-wrote", Tip = "Who wrote here", Padding = 10f, Width = 46f };
    private readonly Button _cards = new("", null, Roles.Button, "cards") { Name = "open-cards", Tip = "Play cards", Padding = 10f, Width = 46f };
    private readonly Button _again = new("", null, Roles.Button, "refresh") { Name = "look-again", Tip = "Look for new messages", Padding = 10f, Width = 46f };
    private readonly Button _status = new("Make your text your status line", null, Roles.Button, "chat") { Name = "text-to-status" };
    private readonly WrapRow _writers = new() { Gap = 6f, Visible = false };
    private readonly Label _state = new("", Roles.Caption) { Name = "state", TextAlign = Align.Center };
    private readonly Column _list = new() { Gap = 6f };
    private readonly ScrollView _view = new() { Name = "messages", Grow = 1f };
    private DropDown _friend = null!;

    /// <summary>
    /// Makes a new list, sorted by name without regard to case, so friends added or lost later
    /// don't shift the positions in a list already in use.
    /// </summary>
    private static List<ListedPlayer> Friends() => [.. Acquaintances.Instance.Friends.OrderBy(static f => f.Name, StringComparer.CurrentCultureIgnoreCase)];

    private const float LooksHeight = 190f;

    private Widget _looks = null!;
    private StickerManager _stickers = null!;
    private Button _sticker = null!;

    /// <summary>
    /// Each tab shows "Abc" in its own style. Whether a tab is selected is settled when it is made,
    /// so this has to run again after the text's prefix changes. The length check keeps Plain from
    /// ever being marked as selected.
    /// </summary>
    private void ShowPrefixes() => _prefixes.Children.Set(Prefixes.Select(p => new Button("", () => TogglePrefix(p.Tag), Roles.Tab)
    {
        Name = "write " + p.Name,
        Tip = p.Name,
        Selected = p.Tag.Length > 0 && HasPrefix(p.Tag),
        Width = 54f,
        Height = 32f,
        Padding = 2f,
        Children = { new Label(p.Tag + "Abc") { Rich = true, Verbatim = true, Wrap = false, Anchor = Anchor.Center } },
    }));

    protected override Widget Content()
    {
        _friend = new DropDown(["Everybody", .. _friends.Select(static f => f.Name)]) { Name = "friend", Grow = 1f };
        _stickers = new StickerManager(_text);
        // The opener has to come from the same manager that stands in the column below, so that
        // the button belongs to the panel on screen.
        _sticker = _stickers.MakeOpener();
        // Hidden at first and of a fixed height, so the looks scroll inside their own space and
        // leave room for the messages.
        _looks = new ScrollView
        {
            Height = LooksHeight,
            Visible = false,
            Children =
            {
                new Column
                {
                    Gap = 0f,
                    Children =
                    {
                        _prefixes,
                        new SettingRow("Background", _background),
                        Switch("Stickers and colours", "shows-stickers", Config.chat.showsStickers, static on => Config.chat.showsStickers = on),
                        Switch("Photos", "shows-photos", Config.IMG_PREVIEW, static on => Config.IMG_PREVIEW = on),
                        Switch("Names and texts only", "simple", Config.chat.hasSimpleChat, static on => Config.chat.hasSimpleChat = on),
                        _status,
                    },
                },
            },
        };
        _view.Children.Add(_list);
        // The letter keyboard is settled here once: a change of Config.chat.showsLetters shows
        // only when Content runs again.
        return new Column
        {
            Gap = 10f,
            Children =
            {
                new Row { Gap = 8f, Children = { _friend, _amount } },
                _view,
                _state,
                _writers,
                _stickers,
                _looks,
                new Row { Gap = 6f, Children = { _text, _send } },
                Config.chat.showsLetters ? new LetterKeyboard(_text) : null,
                new Row { Gap = 6f, Children = { _sticker, _look, _people, _again, _cards, _whisper, _mail } },
            },
        };
    }
}
