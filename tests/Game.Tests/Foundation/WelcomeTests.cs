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
    public void After_a_failure_the_player_can_try_again_and_keeps_the_missions()
    {
        AllStaticMemberVariable.ACCOMPLISHED_MISSIONS = ["4"];
        var replies = _game.Web.Replies;
        replies["getBasicInformationV3"] = """{"userName":"Mika"}""";
        replies["getIData"] = """{"SpinsLeft":2,"Spins":"Spins: 2","PlayStreak":"Play streak: 5 days"}""";
        replies["amIverified"] = """{"xDaysOld":true,"xPlayStreak":true,"xRunes":true,"textVerifyPlaytime":"Play"}""";
        var screen = _game.World.Interface.Open<WelcomeAIManager>();
        _game.World.Run(1f);
        Assert.Equal(["4"], AllStaticMemberVariable.ACCOMPLISHED_MISSIONS);

        replies["getAccomplishedMissions"] = "4†7";
        Assert.True(_game.World.Interface.Click("action"));
        _game.World.Run(1f);
        Assert.Equal(("Play streak: 5 days", "Missions: 2"), (screen.Find<Label>("streak").Text, screen.Find<Label>("missions").Text));

        replies["verifyByPlaytime"] = """{"amIVerified":true,"textVerifyPlaytime":"Play"}""";
        _game.World.Interface.Click("verify");
        _game.World.Run(1f);
        Assert.Equal("Your account is verified", screen.Find<Label>("verified").Text);
    }
}
