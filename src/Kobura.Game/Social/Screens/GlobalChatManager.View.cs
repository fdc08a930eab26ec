using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Protocol.Social;

namespace Kobura.Game.Social;

public sealed partial class GlobalChatManager
{
    private static readonly int[] Amounts = [30, 75, 150];

    /// <summary>Stands before each message.</summary>
    private static readonly (string Name, string Tag)[] Prefixes =
    [
        ("Plain", ""), ("Green", "<color=green>"), ("Pink", "<color=#ff00ea>"), ("Yellow", "<color=yellow>"), ("Slanted", "<i>"), ("Bold", "<b>"), ("Struck out", "<s>"), ("Underlined", "<u>"),
        ("Centred", "<align=center>"), ("At the right", "<align=right>"), ("Marked", "<mark=#ffff00aa>"), ("Turned", "<rotate=\"30\">"), ("High", "<sup>"), ("Low", "<sub>"),
    ];

    private readonly List<ListedPlayer> _friends = [.. Acquaintances.Instance.Friends.OrderBy(static f => f.Name, StringComparer.CurrentCultureIgnoreCase)];
    private readonly DropDown _amount = new([.. Amounts.Select(static a => $"Last {a}")]) { Name = "amount", Width = 136f };
    private readonly DropDown _prefix = new([.. Prefixes.Select(static p => p.Name)]) { Name = "prefix", Width = 190f };
    private readonly DropDown _background = new(["None", .. ChatStyles.Backgrounds.Select(static b => ChatGround.NameOf(b))]) { Name = "background", Width = 190f };
    private readonly TextField _text = new("Say something to everybody") { Name = "say-to-all", Grow = 1f, MostLetters = 300 };
    private readonly Button _send = new("", null, Roles.Primary, "play") { Name = "say-it-to-all", Tip = "Send", Padding = 10f, Width = 46f };
    private readonly Button _whisper = new("@", null, Roles.Button) { Name = "whisper", Tip = "Write to this friend alone", Padding = 8f, Width = 46f };
    private readonly Button _look = new("", null, Roles.Button, "paint") { Name = "chat-look", Tip = "How your messages look", Padding = 10f, Width = 46f };
    private readonly Label _state = new("", Roles.Caption) { Name = "state", TextAlign = Align.Center };
    private readonly Column _list = new() { Gap = 6f };
    private readonly ScrollView _view = new() { Name = "messages", Grow = 1f };
    private DropDown _friend = null!;
    private Widget _looks = null!;
    private StickerManager _stickers = null!;

    protected override Widget Content()
    {
        _friend = new DropDown(["Everybody", .. _friends.Select(static f => f.Name)]) { Name = "friend", Grow = 1f };
        _stickers = new StickerManager(_text);
        _looks = new Column { Gap = 0f, Visible = false, Children = { new SettingRow("Writing", _prefix), new SettingRow("Background", _background) } };
        _view.Children.Add(_list);
        return new Column
        {
            Gap = 10f,
            Children =
            {
                new Row { Gap = 8f, Children = { _friend, _amount } },
                _view,
                _state,
                _stickers,
                _looks,
                new Row { Gap = 6f, Children = { _text, _send } },
                Config.showsLetters ? new LetterKeyboard(_text) : null,
                new Row { Gap = 6f, Children = { _stickers.MakeOpener(), _look, _whisper } },
            },
        };
    }

    private Widget Entry(ChatRow row)
    {
        string[] parts = row.Text.Split(ApiReply.Separator);
        var said = parts.Length == 1 ? new Label(row.Text) { Rich = true, Verbatim = row.From is not null }
            : Doors.All<ChatPost>().FirstOrDefault(p => p.Name == parts[0]) is { } post ? post.Make(this, parts[1])
            : new Label(parts[0]);
        return row.From is { } from ? Message(row, from, said) : said is Button ? said : new ChatGround("")
        {
            Children = { new Row { Gap = 10f, Children = { new Icon("sound", 24f), new Column { Gap = 0f, Grow = 1f, Children = { new Label("School radio", Roles.Caption), said } } } } },
        };
    }

    private ChatGround Message(ChatRow row, ListedPlayer from, Widget said) => new(row.Background)
    {
        Children =
        {
            new Row
            {
                Gap = 8f,
                Across = Align.Start,
                Children =
                {
                    new Button("", () => PlayerPage.Open(World, from, this), Roles.Quiet) { Name = "writer " + from.Name, Padding = 0f, Children = { PlayerPictures.PictureOf(from, 44f) } },
                    new Column
                    {
                        Gap = 0f,
                        Grow = 1f,
                        Children =
                        {
                            new Row
                            {
                                Gap = 6f,
                                Children =
                                {
                                    PlayerListing.NameOf(from, Roles.Caption),
                                    row.ChatLevel > 0 ? new Badge(row.ChatLevel.ToString(CultureInfo.CurrentCulture)) { Tip = "Chat level", TextSize = 11f } : null,
                                    new Label(Ago.Of(row.Sent), Roles.Caption) { Wrap = false, Grow = 1f, TextAlign = Align.End, TextSize = 11f },
                                },
                            },
                            said,
                        },
                    },
                },
            },
        },
    };
}
