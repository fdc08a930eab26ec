/*
 * Checks that a picture quality reaches both the storage and the running graphics, and that
 * nothing counts as stored before the first choice or when the file is damaged.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Xunit;

namespace Kobura.GameTests;

public sealed class GameQualityTests
{
    [Fact]
    public void The_picture_quality_is_kept_for_the_next_start()
    {
        using var game = new GameFixture();
        Assert.Null(GameQuality.Stored);

        // The second quality differs from its preset, so storing just the preset's name would not
        // pass.
        foreach (var quality in new[] { Quality.Medium, Quality.High with { ShadowSize = 0, Scale = 0.8f } })
        {
            GameQuality.ApplyAndStore(quality);
            Assert.Equal(quality, GameQuality.Stored);
            Assert.Equal(quality, game.World.Get<Graphics>().Quality);
        }

        GameState.Storage.WriteText("quality", "{ \"Name\":");
        Assert.Null(GameQuality.Stored);
    }
}
