using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Resources.Saves;
using Xunit;

namespace Kobura.GameTests.Resources.Saves;

public sealed class SaveGameTests : IDisposable
{
    private const string File = "SaveGameQuessaQZ.json";
    private readonly GameFixture _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_look_and_its_owner_are_there_again_after_a_restart()
    {
        var save = SaveGame.Instance;
        Assert.Equal("SAILOR_SUMMER_TIGHTS", save.getOutfitKey());
        save.getKoburasEquipment().SetColor("SCARF", new Color(10, 20, 30));
        save.createToken("Mika", "female", "1", "mika@example.org", 5, 9, "User");
        save.addNewItemToMiyanesPossesion("HAT_1");
        Restart(save);

        var again = SaveGame.Instance;
        Assert.NotSame(save, again);
        Assert.Equal(new Color(10, 20, 30), again.getKoburasEquipment().GetColor("SCARF"));
        Assert.Equal("Mika", again.newJSON.jsonAccount.getUserName());
        Assert.True(again.newJSON.jsonAccount.isTokenValid());
        Assert.True(again.isItemInMiyanesPossesion("HAT_1"));
        Assert.DoesNotContain("Mika", _game.Storage.ReadText(File)!);
    }

    [Theory]
    [InlineData("not a save game at all")]
    [InlineData("{\"jsonConfig\": {\"QUALITY_LEVEL\": ")]
    [InlineData("")]
    public void A_damaged_file_is_put_aside_and_the_last_good_one_taken(string damage)
    {
        var save = SaveGame.Instance;
        save.addNewItemToMiyanesPossesion("HAT_1");
        Restart(save);
        save = SaveGame.Instance;
        Assert.True(_game.World.RunUntil(() => _game.Storage.Exists(File + ".last-good")));
        _game.Storage.WriteText(File, damage);
        Restart(save, write: false);

        Assert.True(SaveGame.Instance.isItemInMiyanesPossesion("HAT_1"));
        Assert.Contains(File + ".damaged-1", _game.Storage.Files(""));
    }

    [Fact]
    public void Fields_of_a_later_version_and_plain_files_survive()
    {
        _game.Storage.WriteText(File, """{"jsonAI":{"rawTotal":7,"later":true},"fromLater":"x"}""");
        var save = SaveGame.Instance;
        Assert.Equal(7, save.newJSON.jsonAI.rawTotal);
        save.autoSaveReturn();
        save.Flush();
        string text = Ciphers.DecryptText(_game.Storage.ReadText(File)!, SaveGame.FileKey);
        Assert.Contains("\"later\":true", text);
        Assert.Contains("\"fromLater\":\"x\"", text);
    }

    [Fact]
    public void A_bad_backup_changes_nothing()
    {
        var save = SaveGame.Instance;
        string backup = save.giveMeJSONasStringEncrypted();
        save.addNewItemToMiyanesPossesion("HAT_1");
        Assert.False(save.replaceJSON(backup[..40]));
        Assert.True(save.isItemInMiyanesPossesion("HAT_1"));
        Assert.True(save.replaceJSON(backup));
        Assert.False(save.isItemInMiyanesPossesion("HAT_1"));
    }

    private void Restart(SaveGame save, bool write = true)
    {
        if (write)
        {
            save.autoSaveReturn();
        }

        save.Object.Destroy();
        _game.World.Step(0.02f);
    }
}
