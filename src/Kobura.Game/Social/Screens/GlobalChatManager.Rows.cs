/*
 * Turns the rows of the school chat into widgets, either in full, with picture, badges, time and
 * status, or simply, with name and text. Entry takes the text of a row apart, makes a widget of it
 * and then picks the form by Config.chat.hasSimpleChat. Rows without a writer appear as the School
 * radio. Config.chat.showsStickers decides whether tags in texts and status lines take effect or
 * are stripped. These settings are read while a row is made, so rows already shown don't follow a
 * change.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Economy;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Social;

public sealed partial class GlobalChatManager
{
    private const float LineHeight = 22f;

    /// <summary>
    /// Makes one switch of the looks panel. The new value is kept first, so that SaveLook finds it
    /// already in Config.
    /// </summary>
    private SettingRow Switch(string text, string name, bool isOn, Action<bool> keep) => new(text, new Toggle
    {
        Name = name,
        Value = isOn,
        Changed = on =>
        {
            keep(on);
            SaveLook();
        },
    });

    /// <summary>
    /// Only words by players are marked Verbatim; the game's own texts are not.
    /// </summary>
    private static Label Written(string text, bool isByPlayer) =>
        Config.chat.showsStickers ? new Label(text) { Rich = true, Verbatim = isByPlayer } : new Label(RichText.Plain(text)) { Verbatim = isByPlayer };

    private Widget Entry(ChatRow row)
    {
        // A text without separator is plain words. Otherwise the first part names a ChatPost and
        // the second is its data; with three parts, the third holds the writer's words and goes
        // below the post. If no post has that name, only the first part is shown.
        string[] parts = row.Text.Split(ApiReply.Separator);
        var said = parts.Length == 1 ? Written(row.Text, row.From is not null)
            : Doors.All<ChatPost>().FirstOrDefault(p => p.Name == parts[0]) is { } post ? parts.Length == 2
                ? post.Make(this, parts[1])
                : new Column { Gap = 4f, Children = { post.Make(this, parts[1]), Written(parts[2], isByPlayer: true) } }
            : new Label(parts[0]);
        // With a writer, the setting chooses between Simple and Message. Without one, a post that
        // is itself a button stands alone, and everything else gets the radio's frame.
        return row.From is { } from ? Config.chat.hasSimpleChat ? Simple(from, said) : Message(row, from, said) : said is Button ? said : new ChatGround("")
        {
            Children =
            {
                new Row
                {
                    Gap = 10f,
                    Children = { new Icon("sound", 24f), new Column { Gap = 0f, Grow = 1f, Children = { new Label("School radio", Roles.Caption), said } } },
                },
            },
        };
    }

    private Row Simple(ListedPlayer from, Widget said)
    {
        said.Grow = 1f;

        var name = new Label(from.Name)
        {
            Verbatim = true, Bold = true, Wrap = false, LeastTextScale = 0.6f, MaxWidth = 170f, Color = NameInks.Of(NameColors.Read(from.Colors)).Name,
        };
        // The button is held to one line of text in height, so that the name stays level with the
        // first line of what was said.
        var writer = Writer(from, new Row { Gap = 4f, Children = { name, PlayerListing.FriendSign(from) } });
        (writer.Height, writer.MinHeight) = (LineHeight, LineHeight);
        return new Row { Gap = 8f, Across = Align.Start, Children = { writer, said } };
    }

    /// <summary>
    /// Wraps a name or a picture in a button that opens the writer's page, so both forms of a row
    /// lead to the same place.
    /// </summary>
    private Button Writer(ListedPlayer from, Widget shown) =>
        new("", () => PlayerDoor.Open(World, from, this), Roles.Quiet) { Name = "writer " + from.Name, Padding = 0f, Children = { shown } };

    /// <summary>False for players who are no friends, since the server tells only friends' rooms.</summary>
    private static bool IsInRoom(ListedPlayer player) => Acquaintances.Instance.Circle?.People.Exists(f => f.Player.Id == player.Id && f.Room.Length > 0) == true;

    /// <summary>
    /// Numbers of zero give no badge. If nothing at all is left in marks, the row itself is dropped
    /// too, so it takes no gap beside the name. The name and the marks stand in a WrapRow, which
    /// lets the marks move below a long name while the time keeps its place.
    /// </summary>
    private Row Head(ChatRow row, ListedPlayer from)
    {
        var marks = new Row
        {
            Gap = 6f,
            Children =
            {
                row.Runes > 0 ? new Badge($"☆{row.Runes}") { Tip = "Runes", TextSize = 11f } : null,
                row.ChatLevel > 0 ? new Badge(row.ChatLevel.ToString(CultureInfo.CurrentCulture)) { Tip = "Chat level", TextSize = 11f } : null,
                row.CardLevel > 0 ? new Badge($"♣{row.CardLevel}") { Tip = "Card level", TextSize = 11f } : null,
                row.Monsters > 0 ? new Badge(row.Monsters.ToString(CultureInfo.CurrentCulture)) { Tip = "Monsters beaten", TextSize = 11f } : null,
                IsInRoom(from) ? new Icon("door", 15f) { Tip = "Is in a room" } : null,
            },
        };
        var name = new Button("", () => PlayerDoor.Open(World, from, this), Roles.Item)
        {
            Name = "name of " + from.Name, Padding = 0f, MinHeight = LineHeight, Children = { PlayerListing.NameOf(from, Roles.Caption) },
        };
        return new Row
        {
            Gap = 6f,
            Across = Align.Start,
            Children =
            {
                new WrapRow { Gap = 6f, Grow = 1f, Children = { name, marks.Children.Count > 0 ? marks : null } },
                new Label(Ago.TimeOrAgo(row.Sent), Roles.Caption) { Wrap = false, TextSize = 11f, Tip = Ago.Of(row.Sent) },
            },
        };
    }

    /// <summary>
    /// In the status line, Rich and the choice of text change together: tags are either kept and
    /// applied or stripped. An empty status gives no label, and said follows directly below the
    /// head.
    /// </summary>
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
                    Writer(from, PlayerPictures.PictureOf(from, 44f)),
                    new Column
                    {
                        Gap = 0f,
                        Grow = 1f,
                        Children =
                        {
                            Head(row, from),
                            from.Status.Length == 0 ? null : new Label(Config.chat.showsStickers ? from.Status : RichText.Plain(from.Status), Roles.Caption)
                            {
                                Rich = Config.chat.showsStickers, Verbatim = true, TextSize = 12f, MostLines = 1,
                            },
                            said,
                        },
                    },
                },
            },
        },
    };
}
