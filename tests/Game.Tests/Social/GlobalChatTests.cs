/*
 * Tests the global chat from both ends: what it shows of the rows that the server sends, and what
 * it sends when the player types. SetChatRows prepares the answer to the regular poll, the chat is
 * opened, and keys or clicks follow. A line goes out as archiveChatMessageGlobal, and its answer
 * decides whether the text leaves the field. Several tests leave that answer out on purpose, to
 * play a server that can't be reached. Time matters here, because both the polls and the sending
 * of lines keep their distances.
 */
using System.Text.Json;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Social;
using Kobura.Protocol.Social;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Social;

public sealed class GlobalChatTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    private UserInterface Screens => _game.World.Interface;

    /// <summary>
    /// Lists the "last" value of each poll in order, so one comparison checks the number of polls
    /// and how far each had read.
    /// </summary>
    private List<string> Asked => [.. _game.Web.Requests.Where(static a => a["func"] == "archiveGlobalPoll").Select(static a => a["last"])];

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_chat_asks_for_news_every_few_seconds_and_lets_nobody_pose_as_the_game()
    {
        // Row 7 has a writer. Row 8 has none and carries a style before the † and a key after it,
        // which makes it a message of the game itself.
        SetChatRows(
            new ChatRow { Id = 7, From = new() { Id = 1, Name = "Ann", Colors = "#1EFF00 #1EFF00 #FFFF00" }, Text = "Hello" },
            new ChatRow { Id = 8, Text = ChatStyles.Experience + "†key" });
        Screens.Open<GlobalChatManager>();
        _game.World.Run(3.3f);
        // The first poll knows no row and sends 0, later ones the highest id, 8. The second falls
        // between 3.3 and 3.7 seconds and the third between 8.3 and 8.9, so the pause is longer
        // after a poll that brought nothing new.
        Assert.Equal(["0"], Asked);
        _game.World.Run(0.4f);
        Assert.Equal(["0", "8"], Asked);
        _game.World.Run(4.6f);
        Assert.Equal(["0", "8"], Asked);
        _game.World.Run(0.6f);
        Assert.Equal(["0", "8", "8"], Asked);
        // Ann's row must be there once although three polls have gone out, and the row without a
        // writer must not get a "writer" widget.
        Assert.Single(Screens.Screen<GlobalChatManager>()!.Root.Tree(), static w => w.Name == "writer Ann");
        // Ann's name takes the third of her colors, yellow #FFFF00, but in a darker shade.
        Assert.Equal(Color.FromHex("#6D6D00"), Screens.Screen<GlobalChatManager>()!.Root.Tree().OfType<Label>().Single(static l => l.Text == "Ann").Color);

        _game.Web.Replies["collectChatExperience"] = "OK†Your chat level is 1 now";
        Screens.Click(ChatStyles.Experience);
        _game.World.Run(0.2f);
        // The click sends back just the part behind the †.
        Assert.Equal("key", _game.Web.Requests.Last(static a => a["func"] == "collectChatExperience")["secret_chat_key"]);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Long_names_are_shown_whole_and_friends_are_marked(bool isSimple)
    {
        const string Name = "MarieCharlotteHoffmannSchneide";
        SaveGame.Instance.newJSON.jsonConfig.chat.hasSimpleChat = isSimple;
        // The two names differ by one letter, so the search for the full name finds one label.
        // Only the first writer has Ties, so only one row may carry the friend's mark.
        SetChatRows(
            new ChatRow { Id = 7, From = new() { Id = 1, Name = Name, Clan = "OWLS", IsVerified = true, Ties = Ties.Friends }, Text = "Hello" },
            new ChatRow { Id = 8, From = new() { Id = 2, Name = Name[..^1], Clan = "OWLS", IsVerified = true }, Text = "Hello" });
        Screens.Open<GlobalChatManager>();
        _game.World.Run(0.2f);
        Screens.Layout();
        Assert.False(Screens.Screen<GlobalChatManager>()!.Root.Tree().OfType<Label>().Single(static l => l.Text == Name).IsCut);
        Assert.Single(Screens.Screen<GlobalChatManager>()!.Root.Tree(), static w => w.Tip == "Your friend");
    }

    [Theory]
    [InlineData("OK", "")]
    [InlineData("BAD_WORD", "what")]
    [InlineData(null, "what")]
    public void A_typed_line_stays_until_the_server_has_accepted_it(string? status, string left)
    {
        SetChatRows();
        Screens.Open<GlobalChatManager>();
        _game.World.Run(0.1f);
        // Without a status no reply is laid down, which stands for a server that doesn't answer.
        // The line must then stay, just as after BAD_WORD.
        if (status is not null)
        {
            _game.Web.Replies["archiveChatMessageGlobal"] = JsonSerializer.Serialize(new ChatPage { Status = status });
        }

        var field = Screens.Find<TextField>("say-to-all")!;
        field.Text = "what";
        Screens.Click("say-it-to-all");
        // The second click comes while the first is under way and must not send the line twice.
        Screens.Click("say-it-to-all");
        _game.World.Run(0.2f);
        Assert.Equal(left, field.Text);
        Assert.Single(_game.Web.Requests, static a => a["func"] == "archiveChatMessageGlobal");
    }

    [Fact]
    public void Two_quick_lines_go_out_one_after_the_other()
    {
        SetChatRows();
        _game.Web.Replies["archiveChatMessageGlobal"] = JsonSerializer.Serialize(new ChatPage { Status = "OK" });
        GlobalChatManager.Open(_game.World);
        foreach (string line in (string[])["hi", "lol"])
        {
            Assert.True(Screens.Type(line));
            Screens.Press(Key.Enter);
            // Only 0.2 seconds lie between the lines, too little for the second to follow at once.
            // It has to wait its turn and not get lost: after 3 more seconds both are out, in the
            // order typed.
            _game.World.Run(0.2f);
        }

        Assert.Equal(["hi"], Said());
        _game.World.Run(3f);
        Assert.Equal(["hi", "lol"], Said());

        IEnumerable<string> Said() => _game.Web.Requests.Where(static a => a["func"] == "archiveChatMessageGlobal").Select(static a => a["user_message"]);
    }

    [Fact]
    public void A_second_line_that_fails_leaves_the_first_in_the_field_and_is_told()
    {
        var told = new List<string>();
        // Listens before anything is typed, so that no notice is missed.
        Screens.Noticed += told.Add;
        GlobalChatManager.Open(_game.World);
        // No replies are laid down and no time passes between the lines, so both are waiting when
        // the sending fails. The field can take back only one, the first; the other has to be
        // named in a notice.
        foreach (string line in (string[])["hi", "lol @Ann"])
        {
            Assert.True(Screens.Type(line));
            Screens.Press(Key.Enter);
        }

        _game.World.Run(3.5f);
        Assert.Equal("hi", Screens.Find<TextField>("say-to-all")!.Text);
        Assert.Contains("Not sent: \"lol @Ann\"", told);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_typed_after_a_refusal_replaces_the_refused_line(bool wasClosed)
    {
        SetChatRows();
        _game.Web.Replies["archiveChatMessageGlobal"] = JsonSerializer.Serialize(new ChatPage { Status = "BAD_WORD" });
        GlobalChatManager.Open(_game.World);
        Assert.True(Screens.Type("bad"));
        Screens.Press(Key.Enter);
        _game.World.Run(0.2f);
        // The refused line must come back as replaceable text in the open chat as well as in one
        // opened anew.
        if (wasClosed)
        {
            Screens.Screen<GlobalChatManager>()!.Close();
            _game.World.Run(0.2f);
            GlobalChatManager.Open(_game.World);
        }

        Assert.Equal("bad", Screens.Find<TextField>("say-to-all")!.Text);
        Assert.True(Screens.Type("sorry"));
        // Typing replaces the line as a whole; "badsorry" would mean that it was only continued.
        Assert.Equal("sorry", Screens.Find<TextField>("say-to-all")!.Text);
    }

    [Fact]
    public void An_unsent_line_is_still_there_after_the_chat_was_closed()
    {
        GlobalChatManager.Open(_game.World);
        Assert.True(Screens.Type("what"));
        Screens.Press(Key.Enter);
        // Closed before any time has passed, so the line is neither answered nor refused yet and
        // must come back as unsent.
        Screens.Screen<GlobalChatManager>()!.Close();
        _game.World.Run(0.2f);
        GlobalChatManager.Open(_game.World);
        Assert.Equal("what", Screens.Find<TextField>("say-to-all")!.Text);
    }

    [Fact]
    public void A_sticker_is_one_character_to_write_and_a_tag_for_others()
    {
        SetChatRows();
        GlobalChatManager.Open(_game.World);
        Assert.True(Screens.Type("a"));
        Screens.Click("show-stickers");
        Screens.Layout();
        Screens.Click("Laugh");
        Assert.True(Screens.Type("b"));
        // Counts "a", the sticker and "b". The sticker must be one character here, or the three
        // steps to the left would not reach the start, where the "!" is expected.
        Assert.Equal(3, Screens.Find<TextField>("say-to-all")!.Text.Length);
        Screens.Press(Key.Left);
        Screens.Press(Key.Left);
        Screens.Press(Key.Left);
        Assert.True(Screens.Type("!"));
        Screens.Press(Key.Enter);
        _game.World.Run(0.1f);
        // Only on sending does the sticker turn into its tag, at the place where it stood.
        Assert.Equal("!a<sprite index=1>b", _game.Web.Requests.Last(static a => a["func"] == "archiveChatMessageGlobal")["user_message"]);
    }

    [Theory]
    [InlineData("@Ann hi", "@Ann hi")]
    [InlineData("＠Ann hi", "＠Ann hi")]
    [InlineData("😀 @Ann hi", "@Ann hi 😀")]
    [InlineData("\uF8FF😀 @Ann hi", "@Ann hi 😀")]
    [InlineData("hi", "<b>@</b>Ann hi", true)]
    public void A_typed_at_sign_begins_a_whisper_and_a_mention_is_for_everybody(string typed, string sent, bool mentions = false)
    {
        SetChatRows();
        if (mentions)
        {
            // Mention already writes the name into the field, so only "hi" is typed after it.
            GlobalChatManager.Mention(_game.World, new ListedPlayer { Name = "Ann" }, null!);
        }
        else
        {
            GlobalChatManager.Open(_game.World);
        }

        Assert.True(Screens.Type(typed));
        Screens.Press(Key.Enter);
        _game.World.Run(0.1f);
        Assert.Equal(sent, _game.Web.Requests.Last(static a => a["func"] == "archiveChatMessageGlobal")["user_message"]);
    }

    [Fact]
    public void A_whisper_goes_to_the_friends_account()
    {
        SetChatRows();
        _game.Web.Replies["getAllmyFriends"] = """{"People":[{"Player":{"Id":3,"Name":"Ren","Ties":3}}]}""";
        Acquaintances.Instance.Load();
        _game.World.Run(0.1f);
        GlobalChatManager.Open(_game.World);
        Screens.Click("friend");

        // The list of friends changes while the choice is open. The click on "Ren" must still
        // reach account 3 and not the new friend.
        _game.Web.Replies["getAllmyFriends"] = """{"People":[{"Player":{"Id":3,"Name":"Ren","Ties":3}},{"Player":{"Id":4,"Name":"Ann","Ties":3}}]}""";
        Acquaintances.Instance.Load();
        _game.World.Run(0.1f);
        Screens.Click("Ren");
        Screens.Click("whisper");
        Assert.True(Screens.Type("hi"));
        Screens.Press(Key.Enter);
        _game.World.Run(0.1f);
        var sent = _game.Web.Requests.Last(static a => a["func"] == "archiveChatMessageGlobal");
        // The account goes along in a field of its own, so the whisper doesn't depend on the name
        // in the text.
        Assert.Equal(("@Ren: hi", "3"), (sent["user_message"], sent["friend"]));
    }

    [Fact]
    public void A_photo_goes_along_with_some_words_unless_its_sign_is_deleted()
    {
        SetChatRows(new ChatRow { Id = 7, From = new() { Id = 1, Name = "Ann" }, Text = ChatStyles.Photo + "†11†My cat" });
        // Shares photo 12, while the row above shows photo 11; the two ids must not be mixed up.
        GlobalChatManager.SharePhoto(_game.World, 12);
        _game.World.Run(0.1f);
        var screen = Screens.Screen<GlobalChatManager>()!;
        Assert.NotNull(Screens.Find("photo 11"));
        // Paints the screen before the requests are counted, so that the picture in the row has
        // had its chance to be fetched.
        Screens.Paint();
        _game.World.Run(0.1f);
        Assert.Equal("0", Assert.Single(_game.Web.Requests, static a => a["func"] == "getCreationPicture")["known"]);
        Assert.Contains(screen.Root.Tree().OfType<Label>(), static l => l.Text == "My cat");
        Assert.True(Screens.Type("Look"));
        Screens.Press(Key.Enter);
        _game.World.Run(0.1f);
        var sent = _game.Web.Requests.Last(static a => a["func"] == "archiveChatMessageGlobal");
        // The photo travels as its own field beside the words and leaves no trace in the text.
        Assert.Equal(("Look", "12"), (sent["user_message"], sent["photo"]));
    }

    [Fact]
    public void The_chat_takes_text_as_soon_as_it_opens()
    {
        SetChatRows();
        GlobalChatManager.Open(_game.World);
        // Nothing is clicked first, so this works only if opening the chat puts the focus into the
        // field. The space must arrive as text too.
        Assert.True(Screens.Type("a b"));
        Assert.Equal("a b", Screens.Find<TextField>("say-to-all")!.Text);
    }

    /// <summary>
    /// Called without rows it still lays down a valid, empty page, so the polls succeed and only
    /// the sending is tested.
    /// </summary>
    private void SetChatRows(params List<ChatRow> rows) => _game.Web.Replies["archiveGlobalPoll"] = JsonSerializer.Serialize(new ChatPage { Rows = rows });
}
