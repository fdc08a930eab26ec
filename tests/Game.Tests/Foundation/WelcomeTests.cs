/*
 * Plays the welcome screen and the picture menu against scripted server replies, keyed by the func
 * name a request carries. A test fills in replies, opens a screen, runs the world for a second so
 * that answers can take effect, then clicks and checks labels, buttons and recorded requests.
 * Replies may be added or replaced between steps, which lets one test go from a failed load to a
 * successful retry. Player data sits in static members and in the save, so it is set or compared
 * there directly.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Accounts;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Foundation;

public sealed class WelcomeTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_failure_changes_nothing_and_points_are_collected_once()
    {
        (AllStaticMemberVariable.MP_PLAYERS_USER_NAME, AllStaticMemberVariable.ACCOMPLISHED_MISSIONS) = ("Mika", ["4"]);
        var replies = _game.Web.Replies;
        replies["getBasicInformationV3"] = """{"userName":"Mika"}""";
        replies["getIData"] = """{"SpinsLeft":2,"Spins":"Spins: 2","PlayStreak":"Play streak: 5 days"}""";
        replies["amIverified"] = """{"xDaysOld":true,"xPlayStreak":true,"xRunes":true,"textVerifyPlaytime":"Play"}""";
        replies["getRewardedPointsAndStats"] = "OK†3†2†0†0†0";
        replies["getUsernameAndLoyaltyPoints"] = "Mika†6†9†5†0";
        var screen = _game.World.Interface.Open<WelcomeAIManager>();
        // Missions, spins, secrets and rune tasks have no reply yet, so the load fails and the
        // mission list must keep its earlier entry, although other replies did arrive.
        _game.World.Run(1f);
        Assert.Equal(["4"], AllStaticMemberVariable.ACCOMPLISHED_MISSIONS);

        replies["getAccomplishedMissions"] = "4†7";
        // Slots count from 1, so the 1 in second place is what makes Wheels.Has(2) true.
        replies["getSpins"] = "0†1";
        replies["getSecrets"] = "NONE";
        // One rune is waiting: the first task is done (2 of 2) and not owned, the second is owned
        // already, the third stands at 1 of 2.
        replies["getRuneTasks"] = """{"tasks":[{"Amount":2,"Done":2},{"Amount":2,"Done":2,"IsOwned":true},{"Amount":2,"Done":1}]}""";
        Assert.True(_game.World.Interface.Click("action"));
        _game.World.Run(1f);
        Assert.Equal("Play streak: 5 days", screen.Find<Label>("streak").Text);
        Assert.Equal((true, "Waiting for you: 1"), (Wheels.Has(2), screen.Find<Label>("waiting-runes").Text));

        replies["incrementLoyaltyPoints"] = "LOYALTY POINT ADDED";
        replies["getUsernameAndLoyaltyPoints"] = "Mika†11†14†5†14400";
        _game.World.Interface.Click("collect");
        // The second click comes before the world runs again, and still just one request may be
        // sent.
        _game.World.Interface.Click("collect");
        _game.World.Run(1f);
        Assert.Equal(("Loyalty points: 11", false), (screen.Find<Label>("loyalty").Text, screen.Find<Button>("collect").IsUsable));
        Assert.Equal((11, 14), (AllStaticMemberVariable.PLAYER_LOYALTY, SaveGame.Instance.newJSON.jsonAccount.LOYALTY_POINTS_TOTAL_COLLECTED));
        Assert.Single(_game.Web.Requests, static a => a["func"] == "incrementLoyaltyPoints");

        replies["verifyByPlaytime"] = """{"amIVerified":true,"textVerifyPlaytime":"Play"}""";
        _game.World.Interface.Click("verify");
        _game.World.Run(1f);
        Assert.Equal("Your account is verified", screen.Find<Label>("verified").Text);
    }

    /// <summary>
    /// An OK reply leaves the button unusable because the frame is now in use; a FAIL reply makes
    /// it usable again for another try.
    /// </summary>
    [Theory]
    [InlineData("OK†Your frame has been updated", false)]
    [InlineData("FAIL†Not now", true)]
    public void A_frame_is_the_players_once_the_server_has_it(string reply, bool canTryAgain)
    {
        // The empty field between the separators leaves the picture null, and the 5 after it is
        // the frame.
        _game.Web.Replies["getMyAvatar2"] = "OK†no picture††5";
        _game.Web.Replies["uploadAvatarFrame"] = reply;
        var screen = _game.World.Interface.Open<PictureMenu>();
        _game.World.Run(1f);
        Assert.Equal((5, null), (screen.Find<FramedAvatar>("avatar-picture").Frame, screen.Find<FramedAvatar>("avatar-picture").Picture));

        _game.World.Interface.Click("frame-7");
        _game.World.Interface.Click("use-frame");
        _game.World.Run(1f);
        Assert.Equal("7", _game.Web.Requests.Last()["frameNo"]);
        Assert.Equal(canTryAgain, screen.Find<Button>("use-frame").IsUsable);

        // Without an avatar there is no picture, and nothing is sent.
        _game.World.Interface.Click("take");
        _game.World.Run(1f);
        Assert.True(screen.Find<Button>("take").IsUsable);
        Assert.DoesNotContain(_game.Web.Requests, static a => a["func"] == "uploadAvatar");
    }
}
