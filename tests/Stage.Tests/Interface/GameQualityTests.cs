using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Xunit;

namespace Kobura.GameTests;

public sealed class GameQualityTests
{
    [Fact]
    public void The_next_game_draws_as_the_last_one_did()
    {
        using var game = new GameFixture();
        Assert.Null(GameQuality.Kept);

        foreach (var quality in new[] { Quality.Medium, Quality.High with { ShadowSize = 0, Scale = 0.8f } })
        {
            GameQuality.Use(quality);
            Assert.Equal(quality, GameQuality.Kept);
            Assert.Equal(quality, game.World.Get<Graphics>().Quality);
        }

        GameState.Storage.WriteText("quality", "{ \"Name\":");
        Assert.Null(GameQuality.Kept);
    }
}
