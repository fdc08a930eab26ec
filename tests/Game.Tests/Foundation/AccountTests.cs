/*
 * Checks what renaming, logging in, logging out and deleting an account do to the screen, the web
 * requests and the local data. The constructor sets the reply about the user and opens the account
 * screen, so each test starts with a known user. A test then sets the reply of the function it is
 * about, clicks, and lets the world run so that the reply can arrive.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Accounts;
using Kobura.Game.Multiplayer;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Foundation;

public sealed class AccountTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public AccountTests()
    {
        _game.Web.Replies["getBasicInformationV3"] = """{"userName":"Mika","gender":"female"}""";
        Screens.Open<AccountDataManager>();
        _game.World.Run(1f);
    }

    private UserInterface Screens => _game.World.Interface;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("OK", "Noa")]
    [InlineData("USERNAME_ALRADY_EXISTS", "Mika")]
    [InlineData("", "Mika")]
    public void A_new_name_counts_once_the_server_has_taken_it(string reply, string name)
    {
        _game.Web.Replies["changeUsername"] = reply;
        Screens.Find<TextField>("account-name")!.Text = "Noa";
        Screens.Click("change-name");
        // The button is locked while the request is under way and must come back after each reply,
        // even an empty one.
        Assert.False(Screens.Find("change-name")!.IsUsable);
        _game.World.Run(1f);
        Assert.True(Screens.Find("change-name")!.IsUsable);
        Assert.Equal(name, AllStaticMemberVariable.MP_PLAYERS_USER_NAME);
    }

    [Theory]
    [InlineData("OK†Your account has been deleted", "yes", true, true)]
    [InlineData("OK†Your account has been deleted", "other", true, false)]
    [InlineData("FAIL†Not now", "yes", false, false)]
    [InlineData("", "yes", false, false)]
    public void Local_data_goes_only_with_the_last_account_and_even_if_the_screen_is_closed(string reply, string answer, bool isGone, bool isAllGone)
    {
        // A mark other than zero, so that a wipe of the local data can be seen.
        SaveGame.Instance.newJSON.jsonAccount.LOYALTY_POINTS = 7;
        _game.Web.Replies["deleteAccount"] = reply;
        Screens.Click("Delete account");
        Assert.DoesNotContain(_game.Web.Requests, static a => a["func"] == "deleteAccount");
        // Both answers delete the account if the server agrees, but only yes wipes the local data.
        Screens.Click(answer);
        // The screen closes while the request is still out, and the reply must take effect all the
        // same.
        Screens.Screen<AccountDataManager>()!.Close();
        _game.World.Run(0.2f);
        Assert.Equal(isAllGone, SaveGame.Instance.newJSON.jsonAccount.LOYALTY_POINTS == 0);
        Assert.Equal(isGone, AllStaticMemberVariable.basicUser is null);
    }

    [Theory]
    [InlineData("OK", true)]
    [InlineData("WRONG_USERNAME_OR_PASSWORD", false)]
    public void Logging_in_starts_the_game_again_with_the_other_account(string reply, bool startsAgain)
    {
        _game.Web.Replies["loginSurvival"] = reply;
        // Skin 4 marks the other account's outfit; it may show up only after a login that worked.
        _game.Web.Replies["getEquipment"] = Convert.ToBase64String("{\"skin\":4}"u8);
        Screens.Click("Log in");
        Screens.Find<TextField>("log-in-name")!.Text = "Noa";
        Screens.Find<TextField>("log-in-password")!.Text = "secret";
        Screens.Click("log-in");
        _game.World.Run(0.2f);
        var asked = _game.Web.Requests.Single(static a => a["func"] == "loginSurvival");
        Assert.Equal(("Noa", "secret"), (asked["user_name"], asked["user_password"]));
        // The user is cleared on success because the game starts anew; after a refused login the
        // user and the dialog stay.
        Assert.Equal(startsAgain, AllStaticMemberVariable.basicUser is null);
        Assert.Equal(startsAgain, Screens.Screen<LogInDialog>() is null);
        Assert.Equal(startsAgain, SaveGame.Instance.getKoburasEquipment().skin == 4);
    }

    [Fact]
    public void A_log_out_clears_the_messages_and_the_private_lobby()
    {
        CanvasLoggerManager.Instance.addHistoryItem("Ben: I live in Mill Lane");
        RoomVisit.Instance.PrivateLobbyWord = "our word";
        _game.Web.Replies["logmeout"] = "OK";
        Screens.Click("Log out");
        Screens.Click("yes");
        _game.World.Run(0.1f);
        // Searching for a word of the earlier message shows that the history is gone.
        Assert.Empty(CanvasLoggerManager.Instance.Find("Mill"));
        Assert.Equal("", RoomVisit.Instance.PrivateLobbyWord);
    }

    [Fact]
    public void The_log_in_names_a_foreign_server_that_gets_the_password()
    {
        // Set before the dialog opens, which has to name this host in one of its labels.
        GameState.ServerAddress = "https://play.example.org";
        Screens.Click("Log in");
        _game.World.Run(0.1f);
        Assert.Contains(Screens.Screen<LogInDialog>()!.Root.Tree().OfType<Label>(), static l => l.Text.Contains("play.example.org", StringComparison.Ordinal));
    }
}
