/*
 * Checks how land built of cubes is kept and shared: between players in a room, in the host's own
 * storage, on the web server and across a lost connection. One test also checks that cubes can be
 * climbed. Several tests put cube 77 on Ann's ground through EnterWithCube, change one side and
 * wait with Until for the other to follow. Until steps only the worlds made by Enter, so
 * game.World has to be run by hand. GameFixture plays the web server with set replies and records
 * the requests.
 */
using System.Numerics;
using System.Text.Json;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Builder;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Game.Social;
using Kobura.GameTests.Multiplayer;
using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;
using Kobura.Server.Rooms;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Builder;

public sealed class CubeGroundTests(RoomsFixture rooms) : GroundTests(rooms)
{
    private const float WalkingMetresPerSecond = 1.6f;

    [Fact]
    public async Task A_returning_host_gets_the_rooms_land_and_a_copy_of_what_they_built_alone_meanwhile()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        var (anns, bens) = (Enter<CubeGround>(ann), Enter<CubeGround>(ben));
        Worlds.ForEach(static w => w.Step(0.02f));
        anns.Set(77, 1);
        await Until(() => bens.Cubes.All.Count() == 1);
        ann.Leave();
        await Until(() => ben.Players.Count == 1);
        anns.Object.Destroy();
        await Until(() => anns.IsDestroyed);
        // The land forks here: the room holds cubes 77 and 78, while the land that Ann builds
        // alone holds 77 and 79.
        bens.Set(78, 1);
        var alone = Alone();
        alone.Set(79, 1);
        alone.Object.Destroy();
        game.World.Run(0.1f);

        ann.Join("Room");
        await Until(() => ann.Room is not null);
        anns = Enter<CubeGround>(ann);
        await Until(() => anns.IsHome);
        anns.Object.Destroy();
        await Until(() => anns.IsDestroyed);
        // The room's land has become Ann's own, so a new ground outside the room shows 77 and 78.
        // Her version with 79 is not lost, but set aside under BeforeOthers.
        Assert.Equal([77, 78], Alone().Cubes.All.Select(static c => c.Number));
        Assert.Equal([77, 79], CubeText.Read(KeptLands.Read(KeptLands.BeforeOthers)!)!.Select(static c => c.Number));

        // Makes a ground in the game's own world, which this test connects to no room. Each call
        // creates a new ground, and the short run gives it time to load its land before it is
        // read.
        CubeGround Alone()
        {
            var ground = game.World.Create("Cubes").Add<CubeGround>();
            game.World.Run(0.1f);
            return ground;
        }
    }

    [Fact]
    public async Task An_emptied_room_is_not_refilled_from_the_server_and_the_hosts_own_land_stays()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        // Here 77 is the time stamp of the server's land, not a cube number. That land holds cube
        // 5, so a refill from the server would show as a count of 1.
        game.Web.Replies["downloadVoxelMap"] = $"OK†77†{CubeText.Write([new DocumentEntry(5, 0, [3])])}";
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        var anns = await EnterWithCube(ann);
        // Ann's land must be stored before Ben empties the room, or the last assertion would find
        // no cube 77.
        await Until(() => anns.IsStored);
        // An entry with an empty value removes its cube.
        ben.Edit(DocumentKind.Cubes, [new DocumentEntry(77, 0, [])]);
        await Until(() => anns.Cubes.Count == 0);
        anns.World.Create("Keeper").Add<LandKeeper>();
        anns.World.Run(100f, 0.1f);
        Assert.Equal(0, anns.Cubes.Count);
        Assert.Equal(77, Assert.Single(CubeText.Read(game.Storage.ReadText(ServerFiles.Own($"cubes/{anns.Object.Scene.Name}.txt"))!)!).Number);
    }

    /// <param name="secondDownload">Start of the server's second answer: land with time stamp 76, older than the game's 77, or no land.</param>
    [Theory]
    [InlineData("OK†76†", 1)]
    [InlineData("NONE†", 0)]
    public async Task Newer_land_on_the_device_replaces_older_land_on_the_server(string secondDownload, int copies)
    {
        // In round one the server has no land, so the keeper sends Ann's and gets time stamp 77
        // back. In round two the server offers land stamped 76, or none, and the keeper must send
        // Ann's again. Older land that gets replaced is first uploaded as a separate map, hence
        // one copy for stamp 76 and none for NONE.
        using var game = new GameFixture(GameComposition.Catalogue());
        (game.Web.Replies["downloadVoxelMap"], game.Web.Replies["updateDefaultMapIfPossible"]) = ("NONE†", "OK†77");
        game.Web.Replies["uploadNewVoxelMap"] = "OK";
        var anns = await EnterWithCube((await Rooms.Meet(Guid.NewGuid().ToString())).Ann);
        foreach (int sent in new[] { 1, 2 })
        {
            var keeper = anns.World.Create("Keeper").Add<LandKeeper>();
            for (int i = 0; i < 4; i++)
            {
                anns.World.Run(50f, 0.1f);
                await Until(() => !keeper.SyncState.StartsWith("Updating", StringComparison.Ordinal));
            }

            // Requests add up over both rounds, so the second expects two in all.
            Assert.Equal(sent, game.Web.Requests.Count(static a => a["func"] == "updateDefaultMapIfPossible"));
            Assert.Equal(77, Assert.Single(anns.Cubes.All).Number);
            // Only a new keeper starts over with asking the server, and so meets the second
            // answer.
            keeper.Object.Destroy();
            game.Web.Replies["downloadVoxelMap"] = secondDownload + CubeText.Write([new DocumentEntry(5, 0, [3])]);
        }

        Assert.Equal(copies, game.Web.Requests.Count(static a => a["func"] == "uploadNewVoxelMap"));
    }

    [Fact]
    public async Task Hosts_read_that_their_land_is_not_kept_online_until_the_server_can_be_reached()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        // An empty reply stands for a server that can't be reached.
        game.Web.Replies["downloadVoxelMap"] = "";
        var anns = await EnterWithCube((await Rooms.Meet(Guid.NewGuid().ToString())).Ann);
        var keeper = anns.World.Create("Keeper").Add<LandKeeper>();
        anns.World.Run(5f, 0.1f);
        Assert.StartsWith("Not kept", keeper.SyncState);
        game.Web.Replies["downloadVoxelMap"] = $"OK†77†{anns.Text}";
        anns.World.Run(50f, 0.1f);
        Assert.StartsWith("Kept", keeper.SyncState);
    }

    [Fact]
    public async Task A_cube_removed_offline_can_be_placed_again_offline_or_after_reconnecting()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        using var cable = new Cable(Rooms.Address);
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString(), annsAddress: cable.Address);
        var anns = await EnterWithCube(ann);
        cable.IsCut = true;
        await Until(() => ann.State == ConnectionState.Reconnecting);
        // Kind 0 removes a cube. Ann's ground must show this while the connection is still cut.
        anns.Set(77, 0);
        await Until(() => anns.Cubes.Count == 0);
        // Ben removes the same cube in the room, so Ann's own removal must not undo what she
        // places after reconnecting.
        ben.Edit(DocumentKind.Cubes, [new DocumentEntry(77, 0, [])]);
        cable.IsCut = false;
        await Until(() => ann.State == ConnectionState.Connected);
        anns.Set(77, 1);
        await Until(() => anns.Cubes[77] == 1 && ben.Document(DocumentKind.Cubes).Count == 1);

        cable.IsCut = true;
        await Until(() => ann.State == ConnectionState.Reconnecting);
        // Both changes are made while cut off, and the later one must win: after reconnecting,
        // Ben's document and Ann's ground both have to hold kind 2.
        anns.Set(77, 0);
        anns.Set(77, 2);
        await Until(() => anns.Cubes[77] == 2);
        cable.IsCut = false;
        await Until(() => ann.State == ConnectionState.Connected && ben.Document(DocumentKind.Cubes)[77]?.Value[0] == 2 && anns.Cubes[77] == 2);
    }

    [Fact]
    public void Jumps_lead_from_cube_to_cube()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var world = game.World;
        var cubes = world.Create("Cubes").Add<CubeGround>();
        world.Create("Floor").Add<BoxCollider>(static c => (c.Center, c.Size) = (new Vector3(0f, -0.5f, 0f), new Vector3(60f, 1f, 60f)));
        world.Run(0.1f);
        // Builds two steps: the lower layer starts at row 18, the upper one at row 20. The walker
        // starts in row 16, so each jump has to cross two rows.
        for (int i = 0; i < 4; i++)
        {
            cubes.Set(CubeGrid.NumberOf(16, 0, 18 + i), 1);
            cubes.Set(CubeGrid.NumberOf(16, 1, 20 + i), 1);
        }

        var body = world.Create("Walker").Add<CharacterBody>();
        body.Transform.Position = cubes.MiddleOf(CubeGrid.NumberOf(16, 0, 16)) with { Y = 0f };
        world.Run(0.3f);
        foreach (float height in (float[])[1f, 2f])
        {
            // The height of a jump grows with the square of the take-off speed, so a height factor
            // enters the speed as its root.
            Assert.True(body.Jump(Jumping.TakeOffMetresPerSecond * MathF.Sqrt(CubeClimbing.JumpHeightFactor)));
            body.WalkVelocity = new Vector3(0f, 0f, WalkingMetresPerSecond);
            world.Run(1.2f);
            body.WalkVelocity = Vector3.Zero;
            world.Run(0.5f);
            Assert.Equal(height, body.Transform.Position.Y, 1);
        }
    }

    /// <summary>
    /// Returns only when the ground is home and holds exactly cube 77, the state that the callers'
    /// counts start from.
    /// </summary>
    private async Task<CubeGround> EnterWithCube(RoomsClient host)
    {
        var ground = Enter<CubeGround>(host);
        ground.Set(77, 1);
        await Until(() => ground.IsHome && ground.Cubes.Count == 1);
        return ground;
    }
}
