/*
 * Checks that a player's whole state, save data and created files alike, survives a trip through a
 * back-up. SaveGame turns the state into text and replaceJSON puts such a text in its place,
 * setting the replaced state aside for an undo. Some tests call these directly, others click
 * through the CloudBackupManager screen, with a real server or with replies set in game.Web.
 * SaveGame.Instance is static, so each test makes its GameFixture first and takes the instance
 * after it.
 */
using System.IO.Compression;
using System.Text;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Accounts;
using Kobura.Server;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Resources.Slots;

public sealed class BackupTests
{
    [Fact]
    public async Task A_back_up_on_the_real_server_brings_everything_back_that_the_account_took_along()
    {
        using var web = new WebRequests();
        using var game = new GameFixture(GameComposition.Catalogue(), web);
        // The server's data lies inside the game's storage folder. Being declared last, the server
        // is disposed first, before the game and its folder.
        await using var server = await KoburaServer.StartAsync(new ServerOptions { Data = Path.Combine(game.Storage.Root, "server") });
        // Must come before the first request and before ServerFiles.Own below, whose path depends
        // on the address.
        GameState.ServerAddress = server.Address;
        await WebApi.Ask("getBasicInformationV3");
        var screens = game.World.Interface;
        var save = SaveGame.Instance;
        save.newJSON.jsonStoryMode.reputation = 77;
        string[] kept = ["outfits-safes/Sömmer", "custom-walkmappings/Slow", "animations/Wave", ServerFiles.Own("cubes/Land.txt")];
        // Each file holds its own path as text, so the check at the end also notices contents that
        // were swapped.
        Array.ForEach(kept, file => game.Storage.WriteText(file, file));
        game.Storage.WriteText("paintings/UNIFORM-1", "too large to take along");
        screens.Open<CloudBackupManager>();
        Press("update-backup", () => Last().StartsWith("Last back-up", StringComparison.Ordinal));

        save.resetJSON();
        save.Flush();
        // Searches the whole tree by bare file name, the server's folder included. resetJSON has
        // to remove the player's files, even the painting that no back-up holds.
        string[] left = Directory.GetFiles(game.Storage.Root, "*", SearchOption.AllDirectories).Select(static f => Path.GetFileName(f)).ToArray();
        Assert.Empty(left.Intersect(kept.Append("paintings/UNIFORM-1").Select(static f => Path.GetFileName(f))));
        Assert.Single(left, static f => f.StartsWith("SaveGame", StringComparison.Ordinal));

        // A back-up of an empty game on a new machine doesn't delete the previous back-up.
        Press("update-backup", () => screens.Find("load-backup-before") is { IsUsable: true });
        // The newest back-up now holds the reset state, so a reputation of 77 can come only from
        // the one before it.
        Press("load-backup-before", () => save.newJSON.jsonStoryMode.reputation == 77);
        Assert.All(kept, file => Assert.Equal(file, game.Storage.ReadText(file)));

        string Last() => screens.Find<Label>("last")?.Text ?? "";

        // Waits until the button can be used, clicks it, confirms with "yes" and runs the world
        // until the result shows. Each wait ends after 20 seconds and then fails the test. The
        // button must be on the screen already, because Find may not give null here.
        void Press(string button, Func<bool> isDone)
        {
            Assert.True(game.World.RunUntil(() => screens.Find(button)!.IsUsable, 20f));
            screens.Click(button);
            screens.Click("yes");
            Assert.True(game.World.RunUntil(isDone, 20f));
        }
    }

    [Fact]
    public void The_state_that_a_back_up_replaced_can_be_restored()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (save, screens) = (SaveGame.Instance, game.World.Interface);
        string sisters = save.giveMeJSONasStringEncrypted();
        save.newJSON.jsonStoryMode.reputation = 77;
        game.Storage.WriteText("world-safes/Castle", "mine");
        Assert.True(save.replaceJSON(sisters));
        // The sisters' state was taken before the castle was built, so replacing removes the file
        // as well as the reputation.
        Assert.False(game.Storage.Exists("world-safes/Castle"));

        // A player who misses something may restore the same back-up several times.
        for (int i = 0; i < 6; i++)
        {
            Assert.True(save.replaceJSON(sisters));
        }

        screens.Open<CloudBackupManager>();
        game.World.Run(0.1f);
        // There may be several undo buttons. The last one has to lead to the state that was
        // replaced first, with 77 and the castle, in spite of the six later replacements.
        screens.Click(screens.Screen<CloudBackupManager>()!.Root.Tree().Last(static w => w.Name == "undo-backup"));
        screens.Click("yes");
        Assert.Equal((77f, "mine"), (save.newJSON.jsonStoryMode.reputation, game.Storage.ReadText("world-safes/Castle")));
    }

    [Fact]
    public void The_players_own_state_can_be_restored_after_many_foreign_back_ups()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var save = SaveGame.Instance;
        string friends = save.giveMeJSONasStringEncrypted();

        // The oldest replaced state always stays. If the player's own were the oldest, this test would prove nothing.
        Assert.True(save.replaceJSON(friends));
        // Only one state has been replaced so far, so index 0 is that one. An age of 300 days
        // makes it the oldest, ahead of the state with 77.
        File.SetLastWriteTimeUtc(game.Storage.FullPath(SaveGame.ReplacedFiles[0]), DateTime.UtcNow.AddDays(-300));
        save.newJSON.jsonStoryMode.reputation = 77;
        // The first pass replaces the state with 77, the other five replace the friend's state
        // with itself.
        for (int i = 0; i < 6; i++)
        {
            Assert.True(save.replaceJSON(friends));
        }

        // The aged file is last in the list, so ^2 is the one next to it, which must still be the
        // player's own.
        Assert.True(save.GoBackTo(SaveGame.ReplacedFiles[^2]));
        Assert.Equal(77f, save.newJSON.jsonStoryMode.reputation);
    }

    [Theory]
    [InlineData("other", "newer", "new")]
    [InlineData("yes", "old", null)]
    public void Newer_creations_survive_a_back_up_unless_the_player_gives_them_up(string answer, string castle, string? tower)
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (save, screens) = (SaveGame.Instance, game.World.Interface);
        save.newJSON.jsonStoryMode.reputation = 77;
        game.Storage.WriteText("world-safes/Castle", "old");
        game.Storage.WriteText("poses-safes/Wave", "lost");
        game.Web.Replies["getSafeGamePreview"] = "Last back-up: today†5";
        // The back-up is a snapshot of this moment. Afterwards Castle changes, Tower is added and
        // Wave is deleted, so each kind of difference occurs once.
        game.Web.Replies["loadBackup"] = save.giveMeJSONasStringEncrypted();
        save.newJSON.jsonStoryMode.reputation = 1;
        game.Storage.WriteText("world-safes/Castle", "newer");
        game.Storage.WriteText("world-safes/Tower", "new");
        game.Storage.Delete("poses-safes/Wave");

        screens.Open<CloudBackupManager>();
        game.World.Run(0.1f);
        screens.Click("load-backup");
        screens.Click("yes");
        game.World.Run(1f);
        // The "yes" before confirmed the loading. This click answers the second question, about
        // the newer creations: "other" keeps them, "yes" drops them. Wave comes back either way.
        screens.Click(answer);
        Assert.Equal(
            (77f, castle, tower, "lost"),
            (save.newJSON.jsonStoryMode.reputation, Text("world-safes/Castle"), Text("world-safes/Tower"), Text("poses-safes/Wave")));

        string? Text(string file) => game.Storage.ReadText(file);
    }

    [Fact]
    public void Names_that_differ_only_in_upper_and_lower_case_cost_the_player_no_file()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        game.Storage.WriteText("poses-safes/wave", "from there");
        string backup = SaveGame.Instance.giveMeJSONasStringEncrypted();
        game.Storage.Delete("poses-safes/wave");
        game.Storage.WriteText("poses-safes/Wave", "mine");
        // With keepsShared the player's file wins over one whose name differs only in case, so a
        // single file with "mine" is left.
        Assert.True(SaveGame.Instance.replaceJSON(backup, keepsShared: true));
        Assert.Equal("mine", game.Storage.ReadText("poses-safes/" + Assert.Single(game.Storage.Files("poses-safes"))));

        // On many machines both names mean one file, so deleting "Wave" would also delete the restored "wave".
        Assert.True(SaveGame.Instance.replaceJSON(backup));
        // The contents of "Wave" aren't checked, because where both names mean one file it now
        // holds "from there".
        Assert.True(game.Storage.Exists("poses-safes/Wave"));
        Assert.Equal("from there", game.Storage.ReadText("poses-safes/wave"));
    }

    [Theory]
    [InlineData(60_000, 1)]
    [InlineData(1, 600_000_000)]
    public void A_tiny_back_up_with_huge_contents_fills_neither_memory_nor_disk(int files, int letters)
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        using var packed = new MemoryStream();
        // The inner block closes the GZipStream before packed is read, since its last bytes are
        // written only on closing. ToArray still works on the closed MemoryStream.
        using (var zip = new GZipStream(packed, CompressionLevel.Fastest))
        {
            byte[] text = Encoding.UTF8.GetBytes(new string('x', Math.Min(letters, 1_000_000)));
            for (int i = 0; i < files; i++)
            {
                // Builds one JSON object by hand: entry 0 opens it with a brace, later ones start
                // with a comma, as in {"things/0":"x","things/1":"x"}.
                zip.Write(Encoding.UTF8.GetBytes($"{(i == 0 ? '{' : ',')}\"things/{i}\":\""));
                // Writes blocks of at most 1,000,000 letters: 600 blocks for the 600,000,000 of
                // the second case, one block of a single letter in the first. So the test itself
                // never holds the huge text.
                for (int written = 0; written < letters; written += text.Length)
                {
                    zip.Write(text);
                }

                zip.Write("\""u8);
            }

            zip.Write("}"u8);
        }

        // The replacement still counts as done, but no file may be written, not even a part of the
        // 60,000 small ones.
        Assert.True(SaveGame.Instance.replaceJSON($$"""{"packedFiles":"{{Convert.ToBase64String(packed.ToArray())}}"}"""));
        Assert.Empty(game.Storage.Files("things"));
    }

    [Theory]
    [InlineData("empty")]
    [InlineData("")]
    [InlineData("FAIL†Not now")]
    [InlineData("bm90IGEgc2F2ZSBnYW1l")]
    public void A_back_up_that_can_not_be_read_changes_nothing(string reply)
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        game.Web.Replies["getSafeGamePreview"] = "Last back-up: today†5";
        game.Web.Replies["loadBackup"] = reply;
        var before = SaveGame.Instance.newJSON;
        var screens = game.World.Interface;
        screens.Open<CloudBackupManager>();
        game.World.Run(0.1f);
        screens.Click("load-backup");
        screens.Click("yes");
        game.World.Run(0.1f);
        // Compares the object itself, so even a replacement with equal values would fail.
        Assert.Same(before, SaveGame.Instance.newJSON);
        Assert.Equal(Roles.Failure, screens.Find("notice")!.Role);
        Assert.True(screens.Find("load-backup")!.IsUsable);
    }
}
