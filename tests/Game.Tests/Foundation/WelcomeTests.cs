using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Xunit;

namespace Kobura.GameTests.Foundation;

public sealed class WelcomeTests : IDisposable
{
    private readonly GameFixture _game = new(new Catalogue(typeof(WelcomeAIManager).Assembly));

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_failure_changes_nothing_and_points_come_only_for_what_was_watched()
    {
        AllStaticMemberVariable.ACCOMPLISHED_MISSIONS = ["4"];
        var replies = _game.Web.Replies;
        replies["getBasicInformationV3"] = """{"userName":"Mika"}""";
        replies["getIData"] = """{"SpinsLeft":2,"Spins":"Spins: 2","PlayStreak":"Play streak: 5 days"}""";
        replies["amIverified"] = """{"xDaysOld":true,"xPlayStreak":true,"xRunes":true,"textVerifyPlaytime":"Play"}""";
        replies["getRewardedPointsAndStats"] = "OK†3†2†0†0†0";
        var screen = _game.World.Interface.Open<WelcomeAIManager>();
        _game.World.Run(1f);
        Assert.Equal(["4"], AllStaticMemberVariable.ACCOMPLISHED_MISSIONS);

        replies["getAccomplishedMissions"] = "4†7";
        Assert.True(_game.World.Interface.Click("action"));
        _game.World.Run(1f);
        Assert.Equal(("Play streak: 5 days", "Missions: 2"), (screen.Find<Label>("streak").Text, screen.Find<Label>("missions").Text));

        replies["addRewardedPoint"] = "OK";
        _game.World.Interface.Click("earn");
        _game.World.Run(1f);
        _game.World.Interface.Press(Key.Escape);
        _game.World.Run(8f);
        Assert.Equal("Points: 3", screen.Find<Label>("points").Text);
        _game.World.Interface.Click("earn");
        _game.World.Run(8f);
        Assert.Equal("Points: 4", screen.Find<Label>("points").Text);

        replies["verifyByPlaytime"] = """{"amIVerified":true,"textVerifyPlaytime":"Play"}""";
        _game.World.Interface.Click("verify");
        _game.World.Run(1f);
        Assert.Equal("Your account is verified", screen.Find<Label>("verified").Text);
    }
}
