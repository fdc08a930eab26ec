/*
 * Checks that a file which can't be read or written for a while leads to waiting or a later
 * attempt, and not to lost progress. One test locks a file while an edition starts and then
 * releases it, and the other blocks the folder that a SaveFile writes to and then clears it.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Start;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Resources.Saves;

/// <summary>Virus scanners and back-up programs may hold files open, so that the game can't read or replace them.</summary>
public sealed class HeldFilesTests : IDisposable
{
    private const string Save = "SaveGameQuessaQZ.json";

    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(Save)]
    [InlineData("device")]
    [InlineData("servers/localhost/0/mysteries/progress.json")]
    public void The_start_waits_for_what_it_can_not_read(string held)
    {
        // All three files are given usable content first, so that the lock is the only obstacle in
        // each case.
        var kept = new JSON();
        kept.jsonConfig.BG_VOLUME = 0.25f;
        _game.Storage.WriteText(Save, Records.ToJson(kept));
        string key = new('a', 64);
        _game.Storage.WriteText("device", key);
        _game.Storage.WriteText("servers/localhost/0/mysteries/progress.json", "{}");
        List<string> told = [];
        _game.World.Interface.Noticed += told.Add;

        // FileShare.None keeps the game from opening the file until the block ends. Meanwhile the
        // player has to be told, and no SaveGame may exist, because one made from defaults could
        // later replace the real save.
        using (new FileStream(_game.Storage.FullPath(held), FileMode.Open, FileAccess.Read, FileShare.None))
        {
            EditionStart.Begin(_game.World, AllStaticMemberVariable.GAME_SET.QZ);
            Assert.True(_game.World.RunUntil(() => told.Count > 0, 30f));
            Assert.False(SaveGame.Exists);
        }

        // Begin isn't called again, so the waiting start has to go on by itself. The volume and
        // the device key show that the stored values were read and not made anew.
        Assert.True(_game.World.RunUntil(() => SaveGame.Exists, 30f));
        Assert.Equal((0.25f, key), (SaveGame.Instance.newJSON.jsonConfig.BG_VOLUME, SystemInfoDeviceUniqueIdentifier.getDeviceInfo()));
    }

    [Fact]
    public void A_save_that_failed_is_written_when_the_game_ends()
    {
        // A file in the place of the folder makes the save fail.
        _game.Storage.WriteText("saves", "");
        var file = new SaveFile(_game.Storage, new Log(), "saves/mine", SaveGame.FileKey);
        var progress = new JSON();
        progress.jsonConfig.BG_VOLUME = 0.25f;
        file.Save(progress);
        file.Flush();
        Assert.NotNull(file.WriteError);

        _game.Storage.Delete("saves");
        // Save isn't called again, so Flush itself has to write the progress that failed before.
        file.Flush();
        Assert.Equal(0.25f, file.Load()?.jsonConfig.BG_VOLUME);
        file.Flush();
    }
}
