/*
 * Checks where ServerFiles puts a player's files, which depends on the account and on the server
 * address. Both are static state: Play swaps the account, GameState.ServerAddress the server, and
 * GameState.Reset clears them as a new start of the game would. The tests then read the same short
 * name again and expect other text. The second test starts from files named in older ways and
 * expects to find them under the new scheme.
 */
using Kobura.Game;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Resources.Saves;

public sealed class ServerFilesTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Each_account_has_files_of_its_own_and_a_new_server_gets_a_copy_of_what_was_built()
    {
        // These files are written before the server has told who plays.
        _game.Storage.WriteText(ServerFiles.Own("things/Town.txt"), "house");
        _game.Storage.WriteText(ServerFiles.Own("cubes/Land.sent"), "known");
        Play(1);
        Assert.Equal("house", Read("things/Town.txt"));
        Play(2);
        Assert.Null(Read("things/Town.txt"));
        _game.Storage.WriteText(ServerFiles.Own("things/Town.txt"), "sister's");
        Play(1);
        Assert.Equal("house", Read("things/Town.txt"));

        GameState.ServerAddress = "https://ann.example";
        // Account 2 has "sister's" at the first address but reads "house" here, so files don't
        // follow an account number from one server to another. What was known to be sent stays
        // behind, as Land.sent shows.
        Play(2);
        Assert.Equal(("house", null), (Read("things/Town.txt"), Read("cubes/Land.sent")));
        _game.Storage.WriteText(ServerFiles.Own("things/Town.txt"), "castle");

        GameState.Reset(_game.World, _game.Storage, _game.Web);
        // No Play follows the Reset, yet each address gives the files of the account that last
        // played there: account 1 at the first, account 2 at ann.example.
        Assert.Equal("house", Read("things/Town.txt"));
        GameState.ServerAddress = "https://ann.example";
        Assert.Equal("castle", Read("things/Town.txt"));
    }

    [Fact]
    public void Files_of_earlier_versions_go_to_the_accounts_and_servers_that_own_them()
    {
        Dictionary<string, string> files = new()
        {
            ["things/Town.txt"] = "house", ["things/Town.owner"] = " 1\nann.example@ 7",
            ["cubes/Land.txt"] = "tower", ["cubes/Land.owner"] = "ann.example@ 7", ["cubes/ann.example@Land.sent"] = "77 digest 7", ["cubes/1 Land.sent"] = "tower",
            ["things/own-photos.txt"] = "frame photo", ["land-before"] = "hill",
            ["mysteries/progress.json"] = """{"Account":"1","Solved":[]}""", ["mysteries/progress-ann.example@7.json"] = """{"Account":"ann.example@7"}""",
            ["paintings-online/12.own"] = "", ["flags/ann.example@Flag†1"] = "flag", ["unsent-letters/letters"] = "[]",
            ["waiting-lands/ann.example@7 2026-12-31 10.00.00"] = "torn down", ["guests-work/land"] = "draft", ["scene-draft/scene"] = "girls",
        };
        foreach (var (file, text) in files)
        {
            _game.Storage.WriteText(file, text);
        }

        File.SetLastWriteTimeUtc(_game.Storage.FullPath("cubes/Land.owner"), DateTime.UtcNow.AddDays(-1));

        Assert.Equal("house", Read("things/Town.txt"));
        GameState.Reset(_game.World, _game.Storage, _game.Web);
        Assert.Equal(("house", null, "frame photo", "hill"), (Read("things/Town.txt"), Read("cubes/Land.txt"), Read("things/own-photos.txt"), Read("lands/Back to what stood here before")));
        Assert.Equal((files["mysteries/progress.json"], "[]"), (Read("mysteries/progress.json"), _game.Storage.ReadText(ServerFiles.Shared("unsent-letters/letters"))));
        Assert.True(_game.Storage.Exists(ServerFiles.Shared("paintings-online/12.own")));
        Assert.Equal(("draft", "girls"), (Read("lands/Last visit"), _game.Storage.ReadText("world-npcs/Last scene")));
        GameState.ServerAddress = "https://ann.example";
        // The land's name is left open. Single also fails if lands of the first server, such as
        // "Last visit", turn up here.
        Assert.Equal("torn down", Read("lands/" + Assert.Single(_game.Storage.Files(ServerFiles.Own("lands")))));
        Assert.Equal(("house", "tower", "77 digest 7"), (Read("things/Town.txt"), Read("cubes/Land.txt"), Read("cubes/Land.sent")));
        Assert.Equal((files["mysteries/progress-ann.example@7.json"], "flag"), (Read("mysteries/progress.json"), _game.Storage.ReadText(ServerFiles.Shared("flags/Flag†1"))));
    }

    /// <summary>
    /// Takes the place of the server's answer about who plays. Paths from ServerFiles.Own made
    /// before this call may belong to another account.
    /// </summary>
    private static void Play(long account) => AllStaticMemberVariable.basicUser = new BasicUser { accountNumber = account };

    /// <summary>
    /// Asks for the path at each call, so a change of account or address takes effect at once.
    /// Gives null if there is no such file.
    /// </summary>
    private string? Read(string file) => _game.Storage.ReadText(ServerFiles.Own(file));
}
