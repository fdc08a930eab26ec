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
    private const float WalkingPace = 1.6f;

    [Fact]
    public async Task Who_opened_the_room_keeps_what_friends_built_and_what_was_built_alone_meanwhile()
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
        bens.Set(78, 1);
        var alone = Alone();
        alone.Set(79, 1);
        alone.Object.Destroy();
        game.World.Run(0.1f);

        ann.Join("Room");
        await Until(() => ann.Room is not null);
        anns = Enter<CubeGround>(ann);
        var told = new List<string>();
        anns.World.Interface.Noticed += told.Add;
        await Until(() => anns.Cubes.All.Count() == 2 && anns.IsHome);
        Assert.StartsWith("Not all", Assert.Single(told));
        anns.Object.Destroy();
        await Until(() => anns.IsDestroyed);
        Assert.Equal([77, 78, 79], Alone().Cubes.All.Select(static c => c.Item1).Order());

        CubeGround Alone()
        {
            var ground = game.World.Create("Cubes").Add<CubeGround>();
            game.World.Run(0.1f);
            return ground;
        }
    }

    [Fact]
    public async Task Whatever_strangers_do_to_a_players_land_it_is_whole_again_at_home_and_at_once_if_they_are_blocked()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        var (anns, bens) = (Enter<CubeGround>(ann), Enter<CubeGround>(ben));
        Worlds.ForEach(static w => w.Step(0.02f));
        anns.Set(77, 1);
        anns.Set(78, 1);
        anns.Set(79, 1);
        anns.Set(81, 1);
        await Until(() => bens.Cubes.Count == 4 && anns.IsHome);
        bens.Set(77, 0);
        bens.Set(78, 0);
        bens.Set(81, 0);
        await Until(() => anns.Cubes.Count == 1);
        bens.Set(78, 2);
        bens.Set(80, 2);
        // What is put back as it was is no gift that would go with him.
        bens.Set(81, 1);
        anns.Set(79, 0);
        await Until(() => anns.Cubes.Count == 3 && bens.Cubes.Count == 3);
        Assert.Equal([(77L, (byte)1), (78L, (byte)1), (80L, (byte)2), (81L, (byte)1)], CubeText.Read(anns.Text)!.Select(static c => (c.Number, c.Value[0])));

        game.Web.Replies["getAllmyFriends"] = JsonSerializer.Serialize(new Circle { People = [new() { Player = new() { Id = ben.Me!.Account, Ties = Ties.Blocked } }] });
        Acquaintances.Instance.Load();
        game.World.RunUntil(static () => Acquaintances.Instance.Circle is not null, 5f);
        await Until(() => bens.Cubes.All.SequenceEqual([(77, (byte)1), (78, (byte)1), (81, (byte)1)]));

        // What happens while its player is away counts, too.
        ann.Leave();
        await Until(() => ben.Players.Count == 1);
        anns.Object.Destroy();
        await Until(() => anns.IsDestroyed);
        bens.Set(77, 0);
        await Until(() => bens.Cubes.Count == 2);
        ann.Join("Room");
        await Until(() => ann.Room is not null);
        anns = Enter<CubeGround>(ann);
        await Until(() => anns.Cubes.Count == 2 && anns.IsHome);
        Assert.Equal([77L, 78L, 81L], CubeText.Read(anns.Text)!.Select(static c => c.Number));
    }

    [Fact]
    public async Task Who_mends_a_wall_in_which_somebody_built_who_doesnt_see_it_can()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben, cleo) = await Rooms.MeetInThrees();
        var (bens, cleos) = (Enter<CubeGround>(ben), Enter<CubeGround>(cleo));
        Worlds.ForEach(static w => w.Step(0.02f));
        Know(game, ben, Ties.Blocked);
        bens.Set(5, 1);
        await Until(() => cleo.Document(DocumentKind.Cubes).Count == 1);
        cleos.Set(5, 2);
        await Until(() => bens.Cubes[5] == 2);
        bens.Set(5, 0);
        await Until(() => bens.Cubes[5] == 0);

        // Ben takes his time to choose another one.
        double later = cleos.World.Time.RealNow + 3d;
        await Until(() => cleos.World.Time.RealNow > later);
        bens.Set(5, 1);
        await Until(() => ann.Document(DocumentKind.Cubes)[5] is { Value: [1] });
        Assert.Equal(2, cleos.Cubes[5]);
    }

    [Fact]
    public async Task What_a_guest_builds_and_takes_away_without_a_connection_stays_so_whoever_becomes_a_friend_meanwhile()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        using var cable = new Cable(Rooms.Address);
        string version = Guid.NewGuid().ToString();
        var (_, ben) = await Rooms.Meet(version, cable.Address);
        var cleo = await Rooms.Enter("Cleo", version);
        cleo.Join("Room");
        var bens = Enter<CubeGround>(ben);
        await Until(() => cleo.Me is not null);
        bens.Set(5, 1);
        bens.Set(6, 1);
        await Until(() => cleo.Document(DocumentKind.Cubes).Count == 2 && bens.Cubes.Count == 2);
        cleo.Edit(DocumentKind.Cubes, [new DocumentEntry(5, 0, [])]);
        await Until(() => bens.Cubes.Count == 1);
        cable.IsCut = true;
        await Until(() => ben.State == ConnectionState.Reconnecting);
        bens.Set(5, 2);
        bens.Set(6, 0);
        await Until(() => bens.Cubes[5] == 2 && bens.Cubes[6] == 0);
        Know(game, cleo, Ties.Friends);
        bens.World.Run(0.1f);
        Assert.Equal((5, (byte)2), Assert.Single(bens.Cubes.All));
    }

    [Fact]
    public async Task Who_clears_away_what_somebody_else_has_put_up_in_a_players_land_isnt_said_to_take_it_away()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben, cleo) = await Rooms.MeetInThrees();
        Know(game, Ties.Friends);
        var anns = EnterLand(ann, 30);
        var told = new List<string>();
        anns.World.Interface.Noticed += told.Add;
        await Until(() => ben.Document(DocumentKind.Cubes).Count == 30 && anns.IsHome);
        ben.Edit(DocumentKind.Cubes, Enumerable.Range(100, 30).Select(static i => new DocumentEntry(i, 0, [5])));
        await Until(() => anns.Cubes.Count == 60);
        cleo.Edit(DocumentKind.Cubes, Enumerable.Range(100, 30).Select(static i => new DocumentEntry(i, 0, [])));
        await Until(() => anns.Cubes.Count == 30);
        Assert.Empty(told);
        cleo.Edit(DocumentKind.Cubes, Enumerable.Range(0, 30).Select(static i => new DocumentEntry(i, 0, [])));
        await Until(() => told.Count == 1);
    }

    [Fact]
    public async Task A_friend_who_builds_up_again_what_a_stranger_tore_down_isnt_said_to_take_it_away()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben, cleo) = await Rooms.MeetInThrees();
        Know(game, cleo, Ties.Friends);
        game.Web.Replies["uploadNewVoxelMap"] = "OK†";
        var told = new List<string>();
        game.World.Interface.Noticed += told.Add;
        var anns = EnterLand(ann, 40);
        await Until(() => ben.Document(DocumentKind.Cubes).Count == 40 && anns.IsHome);
        ben.Edit(DocumentKind.Cubes, Enumerable.Range(0, 40).Select(static i => new DocumentEntry(i, 0, [])));
        await Until(() => anns.Cubes.Count == 0);
        cleo.Edit(DocumentKind.Cubes, Enumerable.Range(0, 40).Select(static i => new DocumentEntry(i, 0, [2])));
        await Until(() => anns.Cubes.Count == 40);
        await Until(() => game.World.RunUntil(() => told.Count > 0, 0f));
        Assert.DoesNotContain("takes", Assert.Single(told), StringComparison.Ordinal);
    }

    [Fact]
    public async Task What_a_stranger_takes_puts_back_and_takes_again_still_stands_at_home()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        var (anns, bens) = (Enter<CubeGround>(ann), Enter<CubeGround>(ben));
        Worlds.ForEach(static w => w.Step(0.02f));
        anns.Set(77, 1);
        await Until(() => bens.Cubes.Count == 1 && anns.IsHome);
        bens.Set(78, 2);
        foreach (byte cube in new byte[] { 0, 1, 0 })
        {
            bens.Set(77, cube);
            await Until(() => anns.Cubes[77] == cube && anns.Cubes[78] == 2);
        }

        // What is his he takes along.
        bens.Set(78, 0);
        await Until(() => anns.Cubes.Count == 0);
        Assert.Equal(77, Assert.Single(CubeText.Read(anns.Text)!).Number);
    }

    [Fact]
    public async Task Where_strangers_have_taken_all_away_no_other_land_comes_from_the_server_in_place_of_the_hosts()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        game.Web.Replies["downloadVoxelMap"] = $"OK†77†{CubeText.Write([new DocumentEntry(5, 0, [3])])}";
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        var anns = await EnterWithCube(ann);
        ben.Edit(DocumentKind.Cubes, [new DocumentEntry(77, 0, [])]);
        await Until(() => anns.Cubes.Count == 0);
        anns.World.Create("Keeper").Add<LandKeeper>();
        await Until(() => game.Web.Asked.Exists(static a => a["func"] == "uploadNewVoxelMap") || anns.Cubes.Count > 0);
        Assert.Equal(77, Assert.Single(CubeText.Read(anns.Text)!).Number);
    }

    [Theory]
    [InlineData("OK†76†", 1)]
    [InlineData("NONE†", 0)]
    public async Task A_server_with_the_data_of_yesterday_gets_the_land_of_today_and_not_the_other_way_round(string yesterday, int beside)
    {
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
                await Until(() => !keeper.State.StartsWith("Updating", StringComparison.Ordinal));
            }

            Assert.Equal(sent, game.Web.Asked.Count(static a => a["func"] == "updateDefaultMapIfPossible"));
            Assert.Equal(77, Assert.Single(anns.Cubes.All).Number);
            keeper.Object.Destroy();
            game.Web.Replies["downloadVoxelMap"] = yesterday + CubeText.Write([new DocumentEntry(5, 0, [3])]);
        }

        Assert.Equal(beside, game.Web.Asked.Count(static a => a["func"] == "uploadNewVoxelMap"));
    }

    [Fact]
    public async Task Of_a_land_that_comes_nothing_is_lost_at_home_where_a_stranger_was_faster()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        var anns = Enter<CubeGround>(ann);
        await Until(() => anns.IsHome);
        bool isThere = false;
        ann.Paused = true;
        ben.Edit(DocumentKind.Cubes, [new DocumentEntry(77, 0, [2]), new DocumentEntry(78, 0, [1])], _ => isThere = true);
        await Rooms.Until(() => isThere);
        string land = CubeText.Write([new DocumentEntry(77, 0, [1]), new DocumentEntry(78, 0, [1]), new DocumentEntry(79, 0, [1])]);
        Assert.True(anns.Load(land));
        ann.Paused = false;
        await Until(() => ann.Document(DocumentKind.Cubes).Count == 3 && anns.Cubes[77] == 2 && anns.Cubes.Count == 3);
        ben.Edit(DocumentKind.Cubes, [new DocumentEntry(78, 0, [])]);
        await Until(() => anns.Cubes.Count == 2);
        Assert.Equal(land, anns.Text);
    }

    [Fact]
    public async Task What_the_host_builds_is_theirs_also_where_a_stranger_had_the_same_for_a_moment()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        var anns = Enter<CubeGround>(ann);
        await Until(() => anns.IsHome);
        bool isGone = false;
        ann.Paused = true;
        ben.Edit(DocumentKind.Cubes, [new DocumentEntry(77, 0, [3])]);
        ben.Edit(DocumentKind.Cubes, [new DocumentEntry(77, 0, [])], _ => isGone = true);
        await Rooms.Until(() => isGone);
        anns.Set(77, 3);
        await Rooms.Until(() => ben.Document(DocumentKind.Cubes)[77]?.Maker == ann.Me!.Account);
        ann.Paused = false;
        await Until(() => ann.Document(DocumentKind.Cubes)[77]?.Maker == ann.Me!.Account);
        ben.Edit(DocumentKind.Cubes, [new DocumentEntry(77, 0, [])]);
        await Until(() => anns.Cubes.Count == 0);
        Assert.Equal(77, Assert.Single(CubeText.Read(anns.Text)!).Number);
    }

    [Fact]
    public async Task What_somebody_puts_up_and_takes_away_in_one_breath_stands_for_nobody()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        var anns = Enter<CubeGround>(ann);
        await Until(() => anns.IsHome);
        ben.Edit(DocumentKind.Cubes, [new DocumentEntry(77, 0, [1]), new DocumentEntry(77, 0, []), new DocumentEntry(78, 0, [1])]);
        await Until(() => anns.Cubes[78] == 1);

        // Nobody could take it away.
        Assert.Equal(1, anns.Cubes.Count);
    }

    [Fact]
    public async Task Of_a_large_land_nothing_is_lost_when_strangers_put_something_else_in_place_of_what_they_take_away()
    {
        const int Many = 100;
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        var anns = Enter<CubeGround>(ann);
        anns.World.Step(0.02f);
        string land = CubeText.Write(Enumerable.Range(Many, CubeGrid.Most - 10).Select(static i => new DocumentEntry(i, 0, [1])));
        Assert.True(anns.Load(land));
        await Until(() => ben.Document(DocumentKind.Cubes).Count == CubeGrid.Most - 10);
        ben.Edit(DocumentKind.Cubes, [.. Enumerable.Range(CubeGrid.Most - 10, Many).Select(static i => new DocumentEntry(i, 0, []))]);
        ben.Edit(DocumentKind.Cubes, [.. Enumerable.Range(0, Many / 2).Select(static i => new DocumentEntry(i, 0, [2]))]);
        await Until(() => anns.Cubes.Count == CubeGrid.Most - 10 - (Many / 2));
        Assert.Equal(Many / 2, anns.Cubes.All.Count(static c => c.Cube == 2));
        var kept = CubeText.Read(anns.Text)!;
        Assert.Equal((CubeGrid.Most - 10, 10), (kept.Count(static c => c.Value[0] == 1), kept.Count(static c => c.Value[0] == 2)));
    }

    [Fact]
    public async Task What_strangers_take_away_or_put_in_its_place_while_the_hosts_connection_is_broken_still_stands_at_home()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        using var cable = new Cable(Rooms.Address);
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString(), annsAddress: cable.Address);
        var (anns, bens) = (Enter<CubeGround>(ann), Enter<CubeGround>(ben));
        anns.Set(77, 1);
        anns.Set(78, 1);
        anns.Set(79, 1);
        await Until(() => bens.Cubes.Count == 3 && anns.IsHome);
        bens.Set(79, 0);
        await Until(() => anns.Cubes.Count == 2);
        cable.IsCut = true;
        await Until(() => ann.State == ConnectionState.Reconnecting);
        bens.Set(77, 0);
        bens.Set(78, 0);
        await Until(() => bens.Cubes.Count == 0);
        bens.Set(78, 2);
        bens.Set(80, 2);

        // Her game writes that down at once, and again when the room has answered.
        anns.Set(79, 3);
        anns.Set(80, 1);
        (long, byte)[] own = [(77, 1), (78, 1), (79, 3), (80, 1)];
        await Until(() => Kept().SequenceEqual(own));
        cable.IsCut = false;
        await Until(() => bens.Cubes.All.SequenceEqual([(78, (byte)2), (79, (byte)3), (80, (byte)2)]) && anns.Cubes.All.SequenceEqual(bens.Cubes.All));
        anns.Object.Destroy();
        await Until(() => anns.IsDestroyed);
        Assert.Equal(own, Kept());

        (long, byte)[] Kept() => [.. (CubeText.Read(game.Storage.ReadText(ServerFiles.Own($"cubes/{anns.Object.Scene.Name}.txt")) ?? "") ?? []).Select(static c => (c.Number, c.Value[0]))];
    }

    [Fact]
    public async Task Who_takes_a_cube_away_without_a_connection_and_puts_it_back_or_another_one_has_that()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        using var cable = new Cable(Rooms.Address);
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString(), annsAddress: cable.Address);
        var anns = await EnterWithCube(ann);
        cable.IsCut = true;
        await Until(() => ann.State == ConnectionState.Reconnecting);
        anns.Set(77, 0);
        await Until(() => anns.Cubes.Count == 0);
        ben.Edit(DocumentKind.Cubes, [new DocumentEntry(77, 0, [])]);
        cable.IsCut = false;
        await Until(() => ann.State == ConnectionState.Connected);
        anns.Set(77, 1);
        await Until(() => anns.Cubes[77] == 1 && ben.Document(DocumentKind.Cubes).Count == 1);

        cable.IsCut = true;
        await Until(() => ann.State == ConnectionState.Reconnecting);
        anns.Set(77, 0);
        anns.Set(77, 2);
        await Until(() => anns.Cubes[77] == 2);
        cable.IsCut = false;
        await Until(() => ann.State == ConnectionState.Connected && ben.Document(DocumentKind.Cubes)[77]?.Value[0] == 2 && anns.Cubes[77] == 2);
    }

    [Fact]
    public async Task What_strangers_put_in_place_of_the_hosts_cubes_is_still_theirs_when_the_host_comes_back_to_the_empty_room()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        using var cable = new Cable(Rooms.Address);
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString(), annsAddress: cable.Address);
        var anns = await EnterWithCube(ann);
        ben.Edit(DocumentKind.Cubes, [new DocumentEntry(77, 0, [])]);
        ben.Edit(DocumentKind.Cubes, [new DocumentEntry(77, 0, [2])]);
        await Until(() => anns.Cubes[77] == 2);

        long bensAccount = ben.Me!.Account;
        var place = Rooms.Options.KeepPlace;
        Rooms.Options.KeepPlace = TimeSpan.Zero;
        cable.IsCut = true;
        await Until(() => ann.State == ConnectionState.Reconnecting && ben.Players.Count == 1);
        ben.Leave();
        await Until(() => ben.Room is null);
        cable.IsCut = false;
        await Until(() => ann.State == ConnectionState.Connected && ann.Players.Count == 1);
        Rooms.Options.KeepPlace = place;
        ben.Join("Room");
        await Until(() => ben.Room is not null && ben.Document(DocumentKind.Cubes)[77]?.Maker == bensAccount);

        ann.Leave();
        await Until(() => ben.Players.Count == 1);
        anns.Object.Destroy();
        await Until(() => anns.IsDestroyed);
        ann.Join("Room");
        await Until(() => ann.Room is not null);
        anns = Enter<CubeGround>(ann);
        await Until(() => anns.IsHome && anns.Cubes[77] == 2);
        Assert.Equal(1, CubeText.Read(anns.Text)!.Single().Value[0]);
    }

    [Fact]
    public async Task What_a_friend_takes_away_is_gone_until_they_are_blocked()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        var (anns, bens) = (Enter<CubeGround>(ann), Enter<CubeGround>(ben));
        Know(game, ben, Ties.Friends);
        anns.Set(77, 1);
        anns.Set(78, 1);
        await Until(() => bens.Cubes.Count == 2 && anns.IsHome);
        bens.Set(77, 0);
        await Until(() => anns.Cubes.Count == 1);
        Assert.Equal(78, CubeText.Read(anns.Text)!.Single().Number);
        await Until(() => Kept() == 1);

        // The same with what they put in its place.
        bens.Set(78, 0);
        await Until(() => anns.Cubes.Count == 0);
        bens.Set(78, 2);
        await Until(() => anns.Cubes.Count == 1);
        Assert.Equal(2, CubeText.Read(anns.Text)!.Single().Value[0]);

        // Nothing is built any more, and it is whole at home all the same.
        Know(game, ben, Ties.None);
        await Until(() => Kept() == 2);
        Know(game, ben, Ties.Blocked);
        await Until(() => bens.Cubes.All.SequenceEqual([(77, (byte)1), (78, (byte)1)]));

        int Kept() => CubeText.Read(game.Storage.ReadText(ServerFiles.Own($"cubes/{anns.Object.Scene.Name}.txt")) ?? "")?.Count ?? 0;
    }

    [Fact]
    public async Task A_land_of_which_a_friend_takes_away_much_is_kept_as_it_was()
    {
        const int Cubes = 130;
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        var (anns, bens) = (Enter<CubeGround>(ann), Enter<CubeGround>(ben));
        Know(game, ben, Ties.Friends);
        Assert.True(anns.Load(CubeText.Write(Enumerable.Range(0, Cubes).Select(static i => new DocumentEntry(i, 0, [1])))));
        await Until(() => bens.Cubes.Count == Cubes && anns.IsHome);
        ben.Edit(DocumentKind.Cubes, Enumerable.Range(0, 100).Select(static i => new DocumentEntry(i, 0, [])));
        await Until(() => anns.Cubes.Count == Cubes - 100);
        Enumerable.Range(0, 5).ToList().ForEach(_ => Worlds.ForEach(static w => w.Step(0.25f)));
        Assert.All(Waiting(game), static land => Assert.Equal(Cubes, land.Count));

        // Once, or twice where it came bit by bit, is enough, also when they give a little back and take something else.
        for (int i = 0; i < 5; i++)
        {
            bens.Set(i, 1);
            await Until(() => anns.Cubes.Count == Cubes - 99);
            bens.Set(100 + i, 0);
            await Until(() => anns.Cubes.Count == Cubes - 100);
        }

        Assert.InRange(Waiting(game).Length, 1, 2);
    }

    [Fact]
    public async Task A_friend_who_gives_back_what_they_took_takes_nothing_else_for_good()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        var anns = Enter<CubeGround>(ann);
        Know(game, ben, Ties.Friends);
        Assert.True(anns.Load(CubeText.Write(Enumerable.Range(0, 40).Select(static i => new DocumentEntry(i, 0, [1])))));
        await Until(() => ben.Document(DocumentKind.Cubes).Count == 40 && anns.IsHome);
        Edit(0, []);
        await Until(() => Waiting(game).Length == 1);
        Edit(0, [1]);
        await Until(() => anns.Cubes.Count == 40);
        Enumerable.Range(100, 20).ToList().ForEach(i => anns.Set(i, 1));
        await Until(() => ben.Document(DocumentKind.Cubes).Count == 60);
        Edit(100, []);
        await Until(() => Waiting(game).Any(static land => land.Count == 60));

        // Nor just before the player goes, in the minutes in which there is no other copy.
        Edit(20, []);
        await Until(() => anns.Cubes.Count == 20);
        anns.Object.Destroy();
        await Until(() => anns.IsDestroyed);
        Assert.Equal(3, Waiting(game).Length);

        void Edit(int first, byte[] cube) => ben.Edit(DocumentKind.Cubes, Enumerable.Range(first, 20).Select(i => new DocumentEntry(i, 0, cube)));
    }

    [Theory]
    [InlineData(300, 99)]
    [InlineData(60, 20)]
    [InlineData(1000, 15)]
    public async Task A_land_is_kept_as_it_was_also_when_several_friends_each_take_away_a_little(int cubes, int each)
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben, cleo) = await Rooms.MeetInThrees();
        Know(game, Ties.Friends, ben.Me!.Account, cleo.Me!.Account);
        var anns = EnterLand(ann, cubes);
        await Until(() => ben.Document(DocumentKind.Cubes).Count == cubes && anns.IsHome);
        ben.Edit(DocumentKind.Cubes, Enumerable.Range(0, each).Select(static i => new DocumentEntry(i, 0, [])));
        cleo.Edit(DocumentKind.Cubes, Enumerable.Range(each, each).Select(static i => new DocumentEntry(i, 0, [])));
        await Until(() => Waiting(game).Length == 1);
        Assert.Equal(cubes, Waiting(game)[0].Count);
    }

    [Fact]
    public async Task A_land_is_kept_before_a_friend_takes_away_much_of_it_day_by_day()
    {
        const int Cubes = 300, EachDay = 15;
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        Know(game, ben, Ties.Friends);
        var anns = EnterLand(ann, Cubes);
        await Take(day: 0);
        anns.Object.Destroy();
        await Until(() => anns.IsDestroyed);
        ann.Leave();
        ben.Leave();
        await Until(() => ann.Room is null && ben.Room is null);
        Assert.Empty(Waiting(game));

        ann.Create(new RoomSettings("Next day", 4));
        await Until(() => ann.Room is not null);
        anns = Enter<CubeGround>(ann);
        ben.Join("Next day");
        await Take(day: 1);
        await Until(() => Waiting(game).Length == 1);
        Assert.Equal(Cubes - EachDay, Waiting(game)[0].Count);

        async Task Take(int day)
        {
            int before = Cubes - (day * EachDay);
            await Until(() => ben.Room is not null && ben.Document(DocumentKind.Cubes).Count == before && anns.IsHome);
            ben.Edit(DocumentKind.Cubes, Enumerable.Range(day * EachDay, EachDay).Select(static i => new DocumentEntry(i, 0, [])));
            await Until(() => anns.Cubes.Count == before - EachDay);
            anns.World.Run(1f);
        }
    }

    [Fact]
    public async Task A_land_is_kept_as_it_was_also_where_a_friend_has_put_something_else_while_its_player_was_gone()
    {
        const int Cubes = 130, Taken = 100;
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        Know(game, ben, Ties.Friends);
        var anns = EnterLand(ann, Cubes);
        await Until(() => ben.Document(DocumentKind.Cubes).Count == Cubes && anns.IsHome);
        ann.Leave();
        await Until(() => ben.Players.Count == 1);
        anns.Object.Destroy();
        await Until(() => anns.IsDestroyed);
        ben.Edit(DocumentKind.Cubes, Enumerable.Range(0, Taken).SelectMany(static i => new[] { new DocumentEntry(i, 0, []), new DocumentEntry(i, 0, [2]) }));

        ann.Join("Room");
        await Until(() => ann.Room is not null);
        anns = Enter<CubeGround>(ann);
        await Until(() => Waiting(game).Length == 1);
        Assert.Equal(Taken, anns.Cubes.All.Count(static c => c.Cube == 2));
        Assert.Equal(Cubes, Waiting(game)[0].Count(static c => c.Value[0] == 1));
    }

    [Fact]
    public void With_jumps_one_climbs_from_cube_to_cube()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var world = game.World;
        var cubes = world.Create("Cubes").Add<CubeGround>();
        world.Create("Floor").Add<BoxCollider>(static c => (c.Center, c.Size) = (new Vector3(0f, -0.5f, 0f), new Vector3(60f, 1f, 60f)));
        world.Run(0.1f);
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
            Assert.True(body.Jump(Jumping.Speed * MathF.Sqrt(CubeClimbing.Higher)));
            body.Walk = new Vector3(0f, 0f, WalkingPace);
            world.Run(1.2f);
            body.Walk = Vector3.Zero;
            world.Run(0.5f);
            Assert.Equal(height, body.Transform.Position.Y, 1);
        }
    }

    /// <summary>Somebody comes home to a land of so many cubes.</summary>
    private CubeGround EnterLand(RoomsClient who, int cubes)
    {
        var land = Enter<CubeGround>(who);
        land.World.Step(0.02f);
        Assert.True(land.Load(CubeText.Write(Enumerable.Range(0, cubes).Select(static i => new DocumentEntry(i, 0, [1])))));
        return land;
    }

    /// <summary>The host, with one cube at 77.</summary>
    private async Task<CubeGround> EnterWithCube(RoomsClient host)
    {
        var ground = Enter<CubeGround>(host);
        ground.Set(77, 1);
        await Until(() => ground.IsHome && ground.Cubes.Count == 1);
        return ground;
    }
}
