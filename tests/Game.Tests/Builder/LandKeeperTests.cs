/*
 * Checks which land of cubes wins when the one stored on this machine and the one on the server
 * differ, and where the other one goes. A test sets the server's answer, made of OK, a number and
 * the text of the cubes, and calls Enter, which creates a ground and a keeper. Leave destroys both
 * while the fixture's storage stays, so the next Enter acts like a restart. A land shows up after
 * some frames, so the tests run the world until a condition holds or the time is up.
 */
using System.Numerics;
using System.Text.Json;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Builder;
using Kobura.Game.Social;
using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Builder;

/// <summary>The server may hold a land of cubes that the player has built on another machine.</summary>
public sealed class LandKeeperTests : IDisposable
{
    private static readonly string LandFromElsewhere = CubeText.Write([new DocumentEntry(5, 0, [3]), new DocumentEntry(6, 0, [3])]);

    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_newer_land_from_the_server_replaces_an_unchanged_one_even_after_a_restart()
    {
        _game.Web.Replies["downloadVoxelMap"] = $"OK†77†{LandFromElsewhere}";
        var ground = Enter();
        Assert.True(_game.World.RunUntil(() => ground.Cubes.Count == 2, 5f));
        Leave(ground);

        _game.Web.Replies["downloadVoxelMap"] = $"OK†78†{CubeText.Write([new DocumentEntry(5, 0, [4])])}";
        ground = Enter();
        Assert.True(_game.World.RunUntil(() => ground.Cubes.Count == 1, 5f));

        // A new BuilderMemory has to find the land that number 78 pushed out.
        Assert.Equal(LandFromElsewhere, new BuilderMemory().PreviousLand);
    }

    [Fact]
    public void The_players_own_land_can_be_restored_whatever_the_server_has_sent()
    {
        var ground = Enter();
        ground.Set(9, 1);
        string own = ground.Text;
        Leave(ground);

        // The server sends one land twice, and lists the cubes of another out of order.
        foreach (var (i, cubes) in new long[][] { [9], [5, 6], [5], [5], [7, 6], [4] }.Index())
        {
            _game.Web.Replies["downloadVoxelMap"] = $"OK†{70 + i}†{CubeText.Write(cubes.Select(static c => new DocumentEntry(c, 0, [1])))}";
            ground = Enter();
            // The ground lists its cubes by rising number, so the land sent as 7, 6 is compared as
            // 6, 7.
            Assert.True(_game.World.RunUntil(() => ground.Cubes.All.Select(static c => (long)c.Number).SequenceEqual(cubes.Order()), 5f));
            Leave(ground);
        }

        // The first land sent has the player's own cube 9. The five that follow replace one
        // another, and none of them may take the place of the player's land here.
        Assert.Equal(own, new BuilderMemory().PreviousLand);
    }

    [Theory]
    [InlineData(2, 0)]
    [InlineData(4, 1)]
    public void A_player_on_two_machines_reads_of_another_land_unless_it_continues_their_own(byte cube, int notices)
    {
        var ground = Enter();
        Enumerable.Range(0, 10).ToList().ForEach(i => ground.Set(i, 2));
        Leave(ground);
        var told = new List<string>();
        _game.World.Interface.Noticed += told.Add;
        // The array is filled before the loop, while ground is the one with ten cubes of 2, so the
        // first round sends that land back. The second sends cubes 0 to 13: with cube 2 the first
        // ten agree and the land counts as a continuation, with cube 4 they differ and one notice
        // comes.
        foreach (var (i, land) in new[] { ground.Text, CubeText.Write(Enumerable.Range(0, 14).Select(i => new DocumentEntry(i, 0, [cube]))) }.Index())
        {
            _game.Web.Replies["downloadVoxelMap"] = $"OK†{70 + i}†{land}";
            ground = Enter();
            Assert.True(_game.World.RunUntil(() => ground.Text == land, 5f));
            _game.World.Run(0.5f);
            Leave(ground);
        }

        Assert.Equal(notices, told.Count);
    }

    [Fact]
    public void The_land_of_a_back_up_stays_and_the_one_online_is_kept_under_a_name()
    {
        _game.Web.Replies["downloadVoxelMap"] = $"OK†77†{LandFromElsewhere}";
        var ground = Enter();
        Assert.True(_game.World.RunUntil(() => ground.Cubes.Count == 2, 5f));
        Leave(ground);
        // The back-up is taken while the land has two cubes, so restoring it brings back the state
        // that belonged to number 77.
        string backup = SaveGame.Instance.giveMeJSONasStringEncrypted(), later = CubeText.Write([new DocumentEntry(5, 0, [4])]);
        _game.Web.Replies["downloadVoxelMap"] = $"OK†78†{later}";
        ground = Enter();
        Assert.True(_game.World.RunUntil(() => ground.Cubes.Count == 1, 5f));
        Leave(ground);
        Assert.True(SaveGame.Instance.replaceJSON(backup));
        ground = Enter();
        // The function name is compared first, so content is read from uploads alone.
        Assert.True(_game.World.RunUntil(() => _game.Web.Requests.Any(f => f["func"] == "uploadNewVoxelMap" && f["content"] == later), 5f));
        Assert.Equal(2, ground.Cubes.Count);
    }

    [Fact]
    public void On_another_server_the_player_keeps_their_land_whatever_is_stored_there()
    {
        _game.Web.Replies["downloadVoxelMap"] = $"OK†77†{LandFromElsewhere}";
        var ground = Enter();
        Assert.True(_game.World.RunUntil(() => ground.Cubes.Count == 2, 5f));
        Leave(ground);
        GameState.ServerAddress = "https://ann.example";
        _game.Web.Replies["downloadVoxelMap"] = $"OK†78†{CubeText.Write([new DocumentEntry(5, 0, [4])])}";
        ground = Enter();
        // Waiting for the upload makes sure that the answer has been dealt with before the cubes
        // are counted. The land stays although 78 is higher than 77, as the two numbers come from
        // different servers.
        Assert.True(_game.World.RunUntil(() => _game.Web.Requests.Any(static f => f["func"] == "uploadNewVoxelMap"), 5f));
        Assert.Equal(2, ground.Cubes.Count);
    }

    [Theory]
    [InlineData(null, 2)]
    [InlineData("damaged", 2)]
    [InlineData("emptied by the player", 0)]
    public void A_land_that_is_lost_here_comes_back_and_an_emptied_one_stays_empty(string? found, int cubes)
    {
        _game.Web.Replies["downloadVoxelMap"] = $"OK†77†{LandFromElsewhere}";
        var ground = Enter();
        Assert.True(_game.World.RunUntil(() => ground.Cubes.Count == 2, 5f));
        Leave(ground);
        string file = ServerFiles.Own($"cubes/{_game.World.ActiveScene.Name}.txt");
        _game.Storage.Delete(file);
        if (found is not null)
        {
            // An emptied land is a valid text without cubes, unlike a missing file or one that
            // cannot be read. The first is the player's wish, the other two are losses.
            _game.Storage.WriteText(file, cubes == 0 ? CubeText.Write([]) : found);
        }

        ground = Enter();
        // The emptied land should not reach two cubes, so this runs for the full 3 seconds and
        // gives an unwanted download time to show. That is why the result is not asserted here.
        _game.World.RunUntil(() => ground.Cubes.Count == 2, 3f);
        Assert.Equal(cubes, ground.Cubes.Count);
    }

    [Fact]
    public void A_changed_land_stays_and_the_one_from_the_server_is_kept_under_a_name()
    {
        var ground = Enter();
        ground.Set(9, 1);
        Leave(ground);
        _game.Web.Replies["downloadVoxelMap"] = $"OK†77†{LandFromElsewhere}";
        ground = Enter();
        Assert.True(_game.World.RunUntil(() => _game.Web.Requests.Any(static f => f["func"] == "uploadNewVoxelMap" && f["content"] == LandFromElsewhere), 5f));
        Assert.Equal(9, ground.Cubes.All.Single().Number);
    }

    [Fact]
    public void Somebody_who_stands_where_a_land_is_loaded_gets_on_top_of_it()
    {
        var (ground, who) = (Enter(), _game.World.Create("Somebody"));
        // Half a cube below the middle is the floor of the lowest layer, so the body stands inside
        // the coming hill.
        who.Transform.Position = ground.MiddleOf(CubeGrid.NumberOf(7, 0, 7)) - new Vector3(0.2f, 0.5f, 0f);
        who.Add<CharacterBody>(static b => b.UsesGravity = false);
        // The 75 cubes form a block of 5 by 5, 3 layers high: i = 32 gives 7, 1, 6. Its top is at
        // 3, the height expected at the end.
        var hill = Enumerable.Range(0, 75).Select(static i => CubeGrid.NumberOf(5 + (i % 5), i / 25, 5 + (i / 5 % 5))).Order();
        Assert.True(ground.Load(CubeText.Write(hill.Select(static n => new DocumentEntry(n, 0, [3])))));
        _game.World.Run(1.5f);
        Assert.Equal(3f, who.Transform.Position.Y, 0.1f);
    }

    /// <summary>
    /// Returns a new ground on each call, so callers must replace the one they hold. The ground
    /// gets 0.1 seconds to start before the keeper is added.
    /// </summary>
    private CubeGround Enter()
    {
        var ground = _game.World.Create("Cubes").Add<CubeGround>();
        _game.World.Run(0.1f);
        _game.World.Create("Keeper").Add<LandKeeper>();
        _game.World.Run(0.3f);
        return ground;
    }

    /// <summary>
    /// Destroys the keeper first, so that it does not outlive the ground, and then runs the world
    /// for a moment. It needs a keeper in the world, so it has to follow an Enter.
    /// </summary>
    private void Leave(CubeGround ground)
    {
        _game.World.First<LandKeeper>()!.Object.Destroy();
        ground.Object.Destroy();
        _game.World.Run(0.1f);
    }
}
