/*
 * Covers what players do with each other outside the chat: friends and blocked players, reports
 * and their moderation, letters, and texts that are not sent yet. The tests steer the game by
 * exchanging entries in _game.Web.Replies between steps; a func without an entry stands for a
 * server that gives no usable answer. Acquaintances and Mailbox are reached through their
 * Instance, and some tests destroy their objects to see what survives in the saved data. Shows and
 * Asked check the screen and the latest request of a kind.
 */
using System.Text.Json;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Island;
using Kobura.Game.Social;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Xunit;

namespace Kobura.GameTests.Social;

public sealed class FriendsTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    private UserInterface Screens => _game.World.Interface;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_list_shows_who_waits_and_who_can_be_joined_and_asks_once_for_all()
    {
        // One person for each case: Ann Lee is a friend in a room and can be joined, Ann waits to
        // be added back, and Mika is blocked and must not appear in this list.
        _game.Web.Replies["getAllmyFriends"] = JsonSerializer.Serialize(new Circle
        {
            People =
            [
                new() { Player = new() { Id = 1, Name = "Ann Lee", Ties = Ties.Friends }, Room = "Picnic #5" },
                new() { Player = new() { Id = 2, Name = "Ann", Ties = Ties.AddedBack } },
                new() { Player = new() { Id = 3, Name = "Mika", Ties = Ties.Blocked } },
            ],
        });
        Screens.Open<FriendsManager>();
        _game.World.Run(0.2f);
        Screens.Layout();
        Assert.Equal((true, true, false), (Shows("join Ann Lee"), Shows("add Ann"), Shows("Mika")));
        // All three kinds of people come from the same answer, so opening the page may ask only
        // once.
        Assert.Single(_game.Web.Requests, static a => a["func"] == "getAllmyFriends");

        _game.Web.Replies["addNewFriend"] = "OK†You are friends now";
        Screens.Click("add Ann");
        _game.World.Run(0.2f);
        Assert.Equal("2", Asked("addNewFriend")["new_friend"]);
        // The blocked players have a view of their own, which takes the place of the friends: Mika
        // appears and Ann Lee goes.
        Screens.Click("Blocked");
        Screens.Layout();
        Assert.Equal((false, true), (Shows("join Ann Lee"), Shows("hear again Mika")));
    }

    [Fact]
    public void Joining_a_friend_asks_first_if_an_unopened_chest_would_be_lost()
    {
        _game.Web.Replies["getAllmyFriends"] = JsonSerializer.Serialize(new Circle
        {
            People = [new() { Player = new() { Id = 1, Name = "Ann Lee", Ties = Ties.Friends }, Room = "Picnic #5" }],
        });
        _game.World.Create("Island").Add<Invasion>();
        // The chest lies unopened on the island, so the click on "join" has to bring up a question
        // first.
        MonsterLoot.Leave(_game.World, default, 1, LootKind.Chest);
        Screens.Open<FriendsManager>();
        _game.World.Run(0.2f);
        Screens.Layout();
        Screens.Click("join Ann Lee");
        Assert.NotNull(Screens.Screen<QuestionDialog>());
    }

    [Fact]
    public void Blocked_players_are_known_even_if_the_server_was_busy_at_the_start()
    {
        // There is no reply yet, so this first attempt brings nothing. The test doesn't call Load
        // again: the game has to retry by itself.
        Acquaintances.Instance.Load();
        _game.World.Run(1f);
        _game.Web.Replies["getAllmyFriends"] = JsonSerializer.Serialize(new Circle
        {
            People = [new() { Player = new() { Id = 3, Name = "Mika", Ties = Ties.Blocked } }], Gone = [2],
        });
        _game.World.Run(10f);
        Assert.Equal([false, true, true], new long[] { 1, 2, 3 }.Select(Acquaintances.Instance.IsBlocked));
        // One failed attempt and one that worked. A third request would mean that the retries go
        // on after a success.
        Assert.Equal(2, _game.Web.Requests.Count(static a => a["func"] == "getAllmyFriends"));
    }

    [Fact]
    public void A_player_who_has_said_yes_is_a_friend_as_soon_as_their_letter_comes()
    {
        AllStaticMemberVariable.basicUser = new BasicUser { accountNumber = 5 };
        _game.Web.Replies["getAllmyFriends"] = JsonSerializer.Serialize(new Circle { People = [new() { Player = new() { Id = 1, Ties = Ties.Added } }] });
        // The number after the † goes from 0 to 1 further down, which announces a new letter.
        _game.Web.Replies["checkLogs"] = "OK†0";
        Acquaintances.Instance.Load();
        Mailbox.Instance.Look();
        _game.World.Run(1f);
        _game.Web.Replies["getAllmyFriends"] = JsonSerializer.Serialize(new Circle { People = [new() { Player = new() { Id = 1, Ties = Ties.Friends } }] });
        _game.Web.Replies["checkLogs"] = "OK†1";
        // Load was called once, before the friendship existed. The new state can only arrive if
        // the game fetches the friends again on its own within 60 seconds.
        Assert.True(_game.World.RunUntil(static () => Acquaintances.Instance.IsFriend(1), 60f));
    }

    [Fact]
    public void A_double_click_unblocks_one_player_and_not_the_next_one_too()
    {
        ListedFriend[] blocked = [.. Enumerable.Range(1, 2).Select(static i => new ListedFriend { Player = new() { Id = i, Name = $"Ben{i}", Ties = Ties.Blocked } })];
        _game.Web.Replies["getAllmyFriends"] = JsonSerializer.Serialize(new Circle { People = [.. blocked] });
        _game.Web.Replies["deleteFriend"] = "OK†";
        Screens.Open<FriendsManager>();
        _game.World.Run(1f);
        Screens.Click("Blocked");
        // Laid down before the click, so that the list fetched after the unblocking has only Ben2
        // left, who then moves up to where Ben1 was.
        _game.Web.Replies["getAllmyFriends"] = JsonSerializer.Serialize(new Circle { People = [blocked[1]] });
        Screens.Click("hear again Ben1");
        _game.World.Run(0.2f);
        // The press names no target and lands where the pointer was left by the click. It comes
        // 0.2 seconds later, as in a double click, and must not unblock Ben2.
        Screens.PressPointer();
        Screens.ReleasePointer();
        Assert.Equal("1", Assert.Single(_game.Web.Requests, static a => a["func"] == "deleteFriend")["player"]);
        _game.World.Run(0.5f);

        Acquaintances.Instance.Load();
        _game.World.Run(0.2f);
        // After more time and a fresh load the same press at the same place counts again and
        // unblocks Ben2, so the protection must be limited in time.
        Screens.PressPointer();
        Screens.ReleasePointer();
        Assert.Equal("2", Asked("deleteFriend")["player"]);
    }

    /// <summary>Outside the room the game can't take a picture of the buildings.</summary>
    [Fact]
    public void A_player_put_out_of_a_room_can_still_report_its_hosts_buildings()
    {
        PlayerDoor.Open(_game.World, new ListedPlayer { Id = 7, Name = "Ben" });
        Screens.Click("Report");
        // The button's name is built from the enum value, so renaming ReportKind.Building would
        // change it too.
        Screens.Click("report " + ReportKind.Building);
        _game.World.Run(0.1f);
        Assert.Equal(("7", ""), (Asked("flagUsername")["player"], Asked("flagUsername")["view"]));
    }

    [Fact]
    public void News_of_friends_do_not_change_a_status_that_is_being_written()
    {
        _game.Web.Replies["getAllmyFriends"] = JsonSerializer.Serialize(new Circle { Status = "Hello" });
        Screens.Open<FriendsManager>();
        _game.World.Run(0.2f);
        Screens.Click("Privacy");
        var line = Screens.Find<TextField>("status")!;
        Assert.Equal("Hello", line.Text);
        line.Text = "Hello everybody";
        // Takes the focus away so that the text has to be kept because it was changed, not because
        // the cursor is still in the field.
        Screens.Focus(null);
        // Fetches the status "Hello" once more, which would overwrite the longer text if the page
        // took it over.
        Acquaintances.Instance.Load();
        _game.World.Run(0.2f);
        Assert.Equal("Hello everybody", line.Text);
    }

    [Fact]
    public void A_name_is_searched_once_after_its_last_letter()
    {
        Screens.Open<CanvasSearchUserAI>();
        var field = Screens.Find<TextField>("player-name")!;
        // The texts follow each other after 0.1 seconds, too soon for a search. Only the longer
        // pause after "Ann" may send a request, so neither "A" nor "An" is ever asked for.
        foreach (string text in (string[])["A", "An", "Ann"])
        {
            field.Text = text;
            _game.World.Run(0.1f);
        }

        _game.Web.Replies["searchUserName"] = """[{"Id":2,"Name":"Ann"}]""";
        _game.World.Run(0.3f);
        Assert.Equal("Ann", Assert.Single(_game.Web.Requests, static a => a["func"] == "searchUserName")["name"]);
        Screens.Layout();
        Assert.True(Shows("Ann"));
    }

    [Fact]
    public void Short_lines_after_a_threat_do_not_hide_it_from_a_moderator()
    {
        // Builds 13 lines: twelve single letters and then the threat. So many lines must bring up
        // the "all of Ben" button, through which the rest can be reached.
        string said = string.Join('\n', "abcdefghijkl".Select(static c => $"{c}").Append("I know where you live"));
        _game.Web.Replies["getReports"] = JsonSerializer.Serialize(new List<OpenReport> { new() { About = new() { Name = "Ben" }, By = "Ann", Said = said } });
        Screens.Open<ReportsPage>();
        _game.World.Run(0.2f);
        Screens.Layout();
        Assert.True(Shows("all of Ben"));
    }

    [Fact]
    public void A_moderator_can_also_decide_about_a_former_name()
    {
        AllStaticMemberVariable.IS_ADMIN = true;
        _game.Web.Replies["getReports"] = JsonSerializer.Serialize(new List<OpenReport> { new() { About = new() { Name = "Ben" }, By = "Ann", FormerNames = ["Ann Smells"] } });
        Screens.Open<ReportsPage>();
        _game.World.Run(0.2f);
        // The present name and the former one each get a button, and the request must carry the
        // name whose button was clicked.
        Assert.NotNull(Screens.Find<Button>("NewName Ben"));
        Screens.Click("NewName Ann Smells");
        Screens.Click("yes");
        _game.World.Run(0.2f);
        Assert.Equal("Ann Smells", Assert.Single(_game.Web.Requests, static a => a["func"] == "decideAboutPlayer")["name"]);
    }

    [Theory]
    [InlineData(ReportKind.Words, "[OWL] Night Owls")]
    [InlineData(ReportKind.Clan, "[AIU] Ann Is Ugly")]
    public void The_decision_about_a_clans_name_shows_which_clan_is_meant(ReportKind kind, string clan)
    {
        AllStaticMemberVariable.IS_ADMIN = true;
        _game.Web.Replies["getReports"] = JsonSerializer.Serialize(new List<OpenReport>
        {
            new() { About = new() { Name = "Ben", Clan = "OWL", ClanName = "Night Owls" }, By = "Ann", Kind = kind, Said = "[AIU] Ann Is Ugly\nHello" },
        });
        Screens.Open<ReportsPage>();
        _game.World.Run(0.2f);
        Assert.Contains(clan, Screens.Find<Button>($"NewClanName {clan}")!.Text);
        Screens.Click($"NewClanName {clan}");
        Screens.Click("yes");
        _game.World.Run(0.2f);
        Assert.Equal(clan, Asked("decideAboutPlayer")["name"]);
    }

    [Fact]
    public void A_typed_letter_stays_until_it_has_arrived()
    {
        ConversationPage.Open(_game.World, new ListedPlayer { Id = 9, Name = "Ben" });
        Screens.Find<TextField>("message")!.Text = "Hello";
        Screens.Click("send");
        _game.World.Run(0.2f);
        // sendPM has no reply yet, so the letter has not arrived and its text must still be in the
        // field.
        Assert.Equal("Hello", Screens.Find<TextField>("message")!.Text);

        Screens.Screen<ConversationPage>()!.Close();
        // The page is closed and the mailbox destroyed, so the "Hello" that is sent next can only
        // come from what was saved.
        Mailbox.Instance.Object.Destroy();
        _game.World.Run(0.1f);
        ConversationPage.Open(_game.World, new ListedPlayer { Id = 9, Name = "Ben" });
        _game.Web.Replies["sendPM"] = "OK";
        Screens.Click("send");
        // Written while "Hello" is still on its way. When the OK comes, only the sent part may go:
        // "Hello How" becomes "How", without the space in front.
        Screens.Find<TextField>("message")!.Text += " How";
        _game.World.Run(0.2f);
        Assert.Equal(("How", "9"), (Screens.Find<TextField>("message")!.Text, Asked("sendPM")["message_for"]));

        Screens.Click("send");
        // Closed before the answer comes, so the draft has to be cleared without the page. A page
        // opened later must not show "How" again.
        Screens.Screen<ConversationPage>()!.Close();
        _game.World.Run(0.2f);
        ConversationPage.Open(_game.World, new ListedPlayer { Id = 9, Name = "Ben" });
        Assert.Equal("", Screens.Find<TextField>("message")!.Text);
    }

    [Fact]
    public void Unsent_texts_for_everybody_survive_a_restart()
    {
        AllStaticMemberVariable.MP_PLAYERS_USER_NAME = "Ann";
        _game.Web.Replies["getWallboard"] = JsonSerializer.Serialize(new PlayerProfile { Player = new() { Id = 7, Name = "Ann" }, AboutMe = "I like cats" });
        Assert.Equal("I like cats", AboutMe().Text);
        AboutMe().Text = "I like cats and old trains";
        Acquaintances.Instance.UnsentSchoolMessage = "Who has seen";
        // Both keepers of unsent texts are destroyed, so the texts read below must have been
        // loaded again from the save.
        Mailbox.Instance.Object.Destroy();
        Acquaintances.Instance.Object.Destroy();
        _game.World.Run(0.1f);
        Assert.Equal(("I like cats and old trains", "Who has seen"), (AboutMe().Text, Acquaintances.Instance.UnsentSchoolMessage));

        _game.Web.Replies["updateWallboardAboutMe"] = "OK†I like cats and old trains";
        Screens.Click("save-about-me");
        _game.World.Run(0.1f);
        // The unsent text about oneself is kept like a letter to one's own id, here 7, and must be
        // gone once the server has accepted it.
        Assert.Equal("", Mailbox.Instance.UnsentTo(7));

        // Closes the page if it is open and opens it anew, so each call returns another field. The
        // short run lets the getWallboard answer arrive first.
        TextField AboutMe()
        {
            Screens.Screen<PlayerPage>()?.Close();
            PlayerDoor.OpenOwn(_game.World, null);
            _game.World.Run(0.1f);
            return Screens.Find<TextField>("about-me")!;
        }
    }

    private bool Shows(string name) => Screens.Find(name) is { IsShown: true };

    /// <summary>
    /// Returns the latest request of this kind and throws if there is none.
    /// </summary>
    private Dictionary<string, string> Asked(string func) => _game.Web.Requests.Last(a => a["func"] == func);
}
