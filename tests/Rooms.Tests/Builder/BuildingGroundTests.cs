using System.Numerics;
using System.Text;
using System.Text.Json;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Builder;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Game.Social;
using Kobura.Game.UserContent.Worlds;
using Kobura.GameTests.Multiplayer;
using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;
using Kobura.Server.Data;
using Kobura.Server.Rooms;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Kobura.Stage.Things;
using Microsoft.Extensions.DependencyInjection;
using Xunit;
using Acquaintance = Kobura.Server.Social.Acquaintance;

namespace Kobura.GameTests.Builder;

public sealed class BuildingGroundTests(RoomsFixture rooms) : GroundTests(rooms)
{
    [Fact]
    public void What_was_placed_is_there_again_after_a_restart()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var ground = Lay(game.World);
        game.World.Run(0.1f);
        var bench = ground.Place(ThingKind.Find("bench")!, new Vector3(50f, 0f, 0f), Quaternion.Identity)!;
        Assert.Equal(20f, bench.Form.Place.X, 2);
        new EditedThing(ground, bench.Id) { Form = bench.Form with { Place = new Vector3(2f, 0f, 3f), Color = Color.Black } }.Settle();
        var cubes = game.World.Create("Cubes").Add<CubeGround>();
        game.World.Run(0.1f);
        cubes.Set(77, 3);
        cubes.Object.Destroy();
        ground.Object.Destroy();
        game.World.Run(0.1f);

        ground = Lay(game.World);
        cubes = game.World.Create("Cubes").Add<CubeGround>();
        game.World.Run(0.2f);
        Assert.Equal((77, (byte)3), cubes.Cubes.All.Single());
        Assert.Equal(bench.Form with { Place = new Vector3(2f, 0f, 3f), Color = Color.Black }, ground.Things.Single().Form);
        Assert.Equal(new Vector3(2f, 0f, 3f), ground.Shown(bench.Id)!.Transform.Position);
    }

    [Fact]
    public void What_was_built_outlasts_open_files_full_disks_and_older_games()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (world, storage) = (game.World, game.Storage);
        string things = ServerFiles.Own($"things/{world.ActiveScene.Name}.txt"), cubes = ServerFiles.Own($"cubes/{world.ActiveScene.Name}.txt"), later = "0123456789ab rocket-of-tomorrow at=1000,0,0\n";
        storage.WriteText(things, $"kobura things 2\n{later}0123456789ac bench at=1000,0,0\n");
        storage.WriteText(cubes, CubeText.Write([new DocumentEntry(5, 0, [31])]));
        _ = SaveGame.Instance;
        List<string> told = [];
        world.Interface.Noticed += told.Add;
        BuildingGround ground;
        CubeGround land;
        using (new FileStream(storage.FullPath(things), FileMode.Open, FileAccess.Read, FileShare.None))
        {
            (ground, land) = (Lay(world), world.Create("Cubes").Add<CubeGround>());
            world.Run(0.1f);
            Assert.Single(told);
        }

        world.Run(0.1f);
        Directory.CreateDirectory(storage.FullPath(things) + ".new");
        ground.Place(ThingKind.Find("wall")!, Vector3.Zero, Quaternion.Identity);
        land.Set(77, 3);
        Assert.True(world.RunUntil(() => told.Count == 2, 10f));
        ground.Object.Destroy();
        land.Object.Destroy();
        world.Run(0.1f);
        Assert.Equal(["bench", "wall"], PlacedThings.Read(storage.ReadText(things)!)!.Select(static t => t.Kind.Name));
        Assert.Contains(later, storage.ReadText(things));
        Assert.Equal([5, 77], CubeText.Read(storage.ReadText(cubes)!)!.Select(static c => c.Number));
    }

    [Fact]
    public void What_others_have_built_takes_no_room_from_the_players_own_things()
    {
        const string Own = "ffffffffffff wall at=0,0,0\n";
        using var game = new GameFixture(GameComposition.Catalogue());
        AllStaticMemberVariable.basicUser = new BasicUser { accountNumber = 5 };
        game.Storage.WriteText(
            ServerFiles.Own($"things/{game.World.ActiveScene.Name}.txt"),
            "kobura things 2\n" + string.Concat(Enumerable.Range(0, PlacedThings.Most).Select(static i => $"{i:x12} bench at=0,0,0 by=7\n")) + Own);
        _ = SaveGame.Instance;
        var ground = Lay(game.World);
        game.World.Run(0.1f);
        ground.TakeAway("000000000000");
        ground.Object.Destroy();
        game.World.Run(0.1f);
        ground = Lay(game.World);
        game.World.Run(0.1f);
        Assert.StartsWith("kobura things 2\n" + Own, ground.Text);
        Assert.Equal(PlacedThings.Most, ground.Things.Count);
    }

    [Fact]
    public void What_energy_knocks_loose_comes_back_and_whoever_moves_it_meanwhile_has_their_way()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var ground = Lay(game.World);
        game.World.Run(0.1f);
        var (wall, other) = (Place(0f), Place(6f));
        var (home, text) = (ground.Shown(wall.Id)!.Transform.Position, ground.Text);
        KnockOut(wall);
        Assert.True(Vector3.Distance(home, ground.Shown(wall.Id)!.Transform.Position) > 0.5f);
        Assert.Equal(text, ground.Text);
        game.World.Run(45f, 0.1f);
        Assert.Equal(home, ground.Shown(wall.Id)!.Transform.Position);

        KnockOut(other);
        new EditedThing(ground, other.Id) { Form = other.Form with { Place = new Vector3(0f, 0f, 9f) } }.Settle();
        game.World.Run(45f, 0.1f);
        Assert.Equal(new Vector3(0f, 0f, 9f), ground.Shown(other.Id)!.Transform.Position);

        PlacedThing Place(float x)
        {
            var thing = ground.Place(ThingKind.Find("wall")!, new Vector3(x, 0f, 0f), Quaternion.Identity)!;
            game.World.Run(0.2f);
            return thing;
        }

        void KnockOut(PlacedThing thing)
        {
            var ball = game.World.Create("Ball");
            ball.Transform.Position = new Vector3(thing.Form.Place.X, 1f, -3f);
            ball.Add<EnergyBall>(b => b.Maker = game.World.Create("Maker")).Throw(Vector3.UnitZ);
            game.World.Run(1.5f);
        }
    }

    [Fact]
    public void However_many_things_lie_at_one_spot_energy_holds_up_no_game()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var ground = Lay(game.World);
        game.World.Run(0.1f);
        PlacedThing[] heap = [.. Enumerable.Range(0, 200).Select(_ => ground.Place(ThingKind.Find("box")!, Vector3.Zero, Quaternion.Identity)!)];
        var wall = ground.Place(ThingKind.Find("wall")!, new Vector3(0f, 0f, -3f), Quaternion.Identity)!;
        Assert.True(game.World.RunUntil(() => ground.Things.All(t => ground.Shown(t.Id) is not null), 5f));
        BlastWave.Roll(game.World.Create("Maker"), new Vector3(0f, 0f, -8f), Vector3.UnitZ, 400);
        game.World.Run(1.5f);
        Assert.True(IsOut(wall));
        Assert.DoesNotContain(heap, IsOut);

        bool IsOut(PlacedThing thing) => ground.Shown(thing.Id)!.Get<LooseBrick>()!.IsOut;
    }

    [Fact]
    public async Task Others_see_it_and_who_comes_late_gets_everything()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        string version = Guid.NewGuid().ToString();
        var (ann, ben) = await Rooms.Meet(version);
        var anns = Enter(ann);
        anns.World.Step(0.02f);
        var kind = ThingKind.Find("flower-pot")!;
        for (int i = 0; i < 120; i++)
        {
            anns.Place(kind, new Vector3(i % 12, 0f, i / 12), Quaternion.Identity);
        }

        var bens = Enter(ben);
        await Until(() => Shows(bens, 120));
        var mine = bens.Place(kind, Vector3.Zero, Quaternion.Identity)!;
        var hers = anns.Things.First();
        bens.TakeAway(mine.Id);
        RoomRefusal? answer = null;
        ben.Edit(DocumentKind.Things, [new DocumentEntry(Convert.ToInt64(hers.Id, 16), 0, [])], a => answer = a);
        await Until(() => answer == RoomRefusal.NotYours);
        Assert.NotNull(bens.Things[hers.Id]);
        new EditedThing(anns, hers.Id) { Form = hers.Form with { Size = new Vector3(2f) } }.Settle();
        await Until(() => bens.Things[hers.Id]!.Form.Size.X == 2f);

        var cleo = await Rooms.Enter("Cleo", version);
        cleo.Join("Room");
        await Until(() => cleo.Room is not null);
        var cleos = Enter(cleo);
        await Until(() => Shows(cleos, 120));
        Assert.Equal(Lines(anns), Lines(bens));
        Assert.Equal(Lines(anns), Lines(cleos));
    }

    [Fact]
    public async Task Others_get_a_whole_house_or_none_and_have_again_what_was_only_taken_away_for_a_moment()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        string version = Guid.NewGuid().ToString();
        var (ann, ben) = await Rooms.Meet(version);
        foreach (string name in new[] { "Cleo", "Dan", "Eve" })
        {
            (await Rooms.Enter(name, version)).Join("Room");
        }

        await Rooms.Until(() => ann.Players.Count == 5);
        var (anns, bens) = (Enter(ann), Enter(ben));
        Worlds.ForEach(static w => w.Run(0.1f));
        var first = House(10, 0f);
        bens.Bring(first);
        await Until(() => Has(10));

        // Ten windmills weigh 300 of the 400 that a guest has.
        var second = House(5, 5f);
        var told = new List<string>();
        bens.World.Interface.Noticed += told.Add;
        bens.Bring(second);
        bens.TakeAway(first.Select(static t => t.Id));
        await Until(() => Has(0));
        bens.Bring(first);
        await Until(() => Has(10));
        bens.Put(second[0] with { Form = second[0].Form with { Place = new Vector3(0f, 0f, 9f) } });
        bool isDone = false;
        ann.Called += call => isDone |= call.Name == "done";
        ben.Call(CallTarget.Others, "done", []);
        await Until(() => isDone);
        Assert.True(Has(10));
        Assert.Equal(15, bens.Things.Count);

        // Who was refused hears when it is over.
        Assert.DoesNotContain("Others get what you build again", told);
        bens.World.Run(122f, 0.1f);
        Assert.Contains("Others get what you build again", told);

        // Who rules brings a small world with water, for all.
        Assert.True(anns.Load("kobura things 2\n0123456789ab GROUND_WATER at=0,0,0\n0123456789ac bench at=5000,0,0\n", keeps: false));
        await Until(() => ben.Document(DocumentKind.Things).All.Count() == 2);
        Assert.Equal(2, anns.Things.Count);

        bool Has(int count) => ann.Document(DocumentKind.Things).Count == count;

        PlacedThing[] House(int pieces, float z) => [.. Enumerable.Range(0, pieces).Select(i =>
            new PlacedThing(PlacedThing.NewId(), ThingKind.Find("windmill")!, new Form(new Vector3(i, 0f, z), Quaternion.Identity, Vector3.One), bens.Builder))];
    }

    [Fact]
    public async Task What_nobody_can_see_takes_no_place_from_those_who_build()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        var (cubes, things) = (Enter<CubeGround>(ann), Enter(ann));
        Worlds.ForEach(static w => w.Step(0.02f));
        var answers = new List<RoomRefusal>();
        ben.Edit(DocumentKind.Cubes, [new DocumentEntry(77, 0, [31]), new DocumentEntry(50_000, 0, [1])], answers.Add);
        ben.Edit(DocumentKind.Things, [new DocumentEntry(5, 0, Encoding.UTF8.GetBytes("000000000005 bench at=here"))], answers.Add);
        await Until(() => answers.Count == 2);
        cubes.Set(77, 1);
        await Until(() => cubes.Cubes.Count == 1 && ann.Document(DocumentKind.Things).Count == 0);
        Assert.Equal((1, 0), (ann.Document(DocumentKind.Cubes).Count, things.Things.Count));
    }

    [Fact]
    public async Task Whom_the_host_blocks_leaves_room_to_build_for_all()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        Know(game, ben, Ties.Friends);
        var (anns, bens) = (Enter(ann), Enter(ben));
        Worlds.ForEach(static w => w.Step(0.02f));
        anns.Place(ThingKind.Find("bench")!, Vector3.Zero, Quaternion.Identity);
        bens.Place(ThingKind.Find("bench")!, Vector3.One, Quaternion.Identity);
        await Until(() => anns.Things.Count == 2);
        Know(game, ben, Ties.Blocked);
        await Until(() => ben.Document(DocumentKind.Things).Count == 1);
        Assert.Equal(ann.Me!.Account, ben.Document(DocumentKind.Things).All.Single().Maker);
        Assert.Equal(ann.Me!.Account, Assert.Single(anns.Things).Maker);
    }

    [Fact]
    public async Task Who_is_blocked_when_the_room_is_long_over_leaves_nothing_in_the_players_land()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        var (cubes, things) = (Enter<CubeGround>(ann), Enter(ann));
        var (bensCubes, bensThings) = (Enter<CubeGround>(ben), Enter(ben));
        long bensAccount = ben.Me!.Account;
        BuildingGround.Welcome(things.World, bensAccount, true);
        Worlds.ForEach(static w => w.Step(0.02f));
        cubes.Set(77, 1);
        things.Place(ThingKind.Find("bench")!, Vector3.Zero, Quaternion.Identity);
        await Until(() => bensCubes.Cubes.Count == 1 && cubes.IsHome);
        bensCubes.Set(78, 1);
        bensThings.Place(ThingKind.Find("bench")!, Vector3.One, Quaternion.Identity);
        await Until(() => cubes.Cubes.Count == 2 && things.Things.Count == 2);

        // Another room on another day, where all of it is Ann's.
        ben.Leave();
        await Until(() => ann.Players.Count == 1);
        ann.Leave();
        await Until(() => ann.Room is null && cubes.IsAlone);
        cubes.Object.Destroy();
        things.Object.Destroy();
        await Until(() => cubes.IsDestroyed && things.IsDestroyed);
        ann.Create(new RoomSettings("Later", 4));
        await Until(() => ann.Room is not null);
        (cubes, things) = (Enter<CubeGround>(ann), Enter(ann));
        await Until(() => ann.Document(DocumentKind.Cubes).Count == 2 && ann.Document(DocumentKind.Things).Count == 2);

        game.Web.Replies["getAllmyFriends"] = JsonSerializer.Serialize(new Circle { People = [new() { Player = new() { Id = bensAccount, Ties = Ties.Blocked } }] });
        Acquaintances.Instance.Load();
        game.World.RunUntil(static () => Acquaintances.Instance.Circle is not null, 5f);
        await Until(() => ann.Document(DocumentKind.Cubes).Count == 1 && ann.Document(DocumentKind.Things).Count == 1);
        Assert.Equal((1, 1), (cubes.Cubes.Count, things.Things.Count));
    }

    [Fact]
    public async Task What_a_player_has_built_at_home_outlasts_guests_who_come_to_the_room_first_and_whatever_the_room_refuses()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        var alone = Lay(game.World);
        game.World.Run(0.1f);
        string[] home = [.. Enumerable.Range(0, 3).Select(i => alone.Place(ThingKind.Find("bench")!, new Vector3(i, 0f, 0f), Quaternion.Identity)!.Id)];
        alone.Object.Destroy();
        game.World.Run(0.1f);

        // Ben knows the number of one of them from an earlier visit.
        ben.Edit(DocumentKind.Things, [new DocumentEntry(Convert.ToInt64(home[0], 16), 0, Encoding.UTF8.GetBytes($"{home[0]} flower-pot at=0,0,0"))]);
        await Until(() => ann.Document(DocumentKind.Things).Count == 1);
        var connections = Rooms.Service<Connections>();
        connections.Renew(new Player { Id = ann.Me!.Account, Name = "Ann", NameKey = "Ann", BannedFromBuilding = true });
        var anns = Enter(ann);
        await Until(() => anns.IsHome && Benches(anns.Text) == 3 && anns.Things.Count == 0);
        anns.Object.Destroy();
        await Until(() => anns.IsDestroyed);

        connections.Renew(new Player { Id = ann.Me.Account, Name = "Ann", NameKey = "Ann" });
        anns = Enter(ann);
        await Until(() => ben.Document(DocumentKind.Things).CountOf(ann.Me.Account) == 3);
        Assert.Equal((3, 3), (Benches(anns.Text), anns.Things.Count));

        static int Benches(string text) => text.Split(" bench ").Length - 1;
    }

    [Theory]
    [InlineData(0)]
    [InlineData(7)]
    public async Task Who_takes_the_number_of_a_hosts_thing_in_the_moment_when_it_comes_takes_nothing_from_their_home(long maker)
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        string version = Guid.NewGuid().ToString();
        var (ann, ben) = (await Rooms.Enter("Ann", version), await Rooms.Enter("Ben", version));
        var alone = Lay(game.World);
        game.World.Run(0.1f);
        var bench = alone.Place(ThingKind.Find("bench")!, Vector3.Zero, Quaternion.Identity)! with { Maker = maker };
        Assert.True(alone.Put(bench));
        alone.Place(ThingKind.Find("wall")!, Vector3.One, Quaternion.Identity);
        alone.Object.Destroy();
        game.World.Run(0.1f);
        ann.Create(new RoomSettings("Room", 4));
        await Rooms.Until(() => ann.Room is not null);

        // What Ben does is still on its way to her when her things are on theirs to the room.
        ann.Paused = true;
        ben.Join("Room");
        await Rooms.Until(() => ben.Room is not null);
        bool isThere = false;
        ben.Edit(DocumentKind.Things, [EntryOf(bench) with { Value = Encoding.UTF8.GetBytes($"{bench.Id} flower-pot at=0,0,0") }], _ => isThere = true);
        await Rooms.Until(() => isThere);
        var anns = Enter(ann);
        anns.World.Step(0.02f);
        ann.Paused = false;
        long number = EntryOf(bench).Number;
        await Until(() => Encoding.UTF8.GetString(ben.Document(DocumentKind.Things)[number]?.Value ?? []).Contains("bench", StringComparison.Ordinal) && ann.Players.Count == 2);
        ben.Edit(DocumentKind.Things, [new DocumentEntry(number, 0, [])]);
        await Until(() => anns.Things.Count == 1);
        ann.Leave();
        await Until(() => ben.Players.Count == 1);
        anns.Object.Destroy();
        await Until(() => anns.IsDestroyed);
        ann.Join("Room");
        await Until(() => ann.Room is not null);
        anns = Enter(ann);
        await Until(() => anns.IsHome);
        Assert.Contains(bench.Id, anns.Text);
    }

    [Fact]
    public async Task Who_has_the_numbers_of_a_hosts_things_and_clears_up_while_their_line_is_cut_takes_nothing_from_their_home()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        using var cable = new Cable(Rooms.Address);
        string version = Guid.NewGuid().ToString();
        var (ann, ben) = (await Rooms.Enter("Ann", version, cable.Address), await Rooms.Enter("Ben", version));
        var alone = Lay(game.World);
        game.World.Run(0.1f);
        PlacedThing[] benches = [.. Enumerable.Range(0, 3).Select(i => alone.Place(ThingKind.Find("bench")!, new Vector3(i, 0f, 0f), Quaternion.Identity)!)];
        alone.Place(ThingKind.Find("wall")!, Vector3.One, Quaternion.Identity);
        alone.Object.Destroy();
        game.World.Run(0.1f);
        ann.Create(new RoomSettings("Room", 4));
        await Rooms.Until(() => ann.Room is not null);

        // He knows the numbers from another day, and what he does is still on its way to her when her things are on theirs to the room.
        ann.Paused = true;
        ben.Join("Room");
        await Rooms.Until(() => ben.Room is not null);
        BuildingGround.Welcome(game.World, ben.Me!.Account, true);
        Edit(Pot);
        await Rooms.Until(() => ben.Document(DocumentKind.Things).Count == benches.Length);
        var anns = Enter(ann);
        anns.World.Step(0.02f);
        ann.Paused = false;
        await Until(() => ben.Document(DocumentKind.Things).Count == benches.Length + 1);
        Edit(Pot);
        await Until(() => anns.Things.Count(static t => t.Kind.Name == "flower-pot") == benches.Length);
        cable.IsCut = true;
        await Until(() => ann.State == ConnectionState.Reconnecting);
        Edit(static _ => []);
        await Until(() => ben.Document(DocumentKind.Things).Count == 1);
        cable.IsCut = false;
        await Until(() => ann.State == ConnectionState.Connected && anns.Things.Count == 1);
        anns.Object.Destroy();
        await Until(() => anns.IsDestroyed);
        string home = game.Storage.ReadText(ServerFiles.Own($"things/{anns.Object.Scene.Name}.txt"))!;
        Assert.All(benches, b => Assert.Contains($"{b.Id} bench", home));

        static byte[] Pot(PlacedThing bench) => Encoding.UTF8.GetBytes($"{bench.Id} flower-pot at=0,0,5000");

        void Edit(Func<PlacedThing, byte[]> value) => ben.Edit(DocumentKind.Things, benches.Select(b => EntryOf(b) with { Value = value(b) }));
    }

    [Fact]
    public async Task What_a_friend_takes_away_while_the_host_is_gone_does_not_come_back()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        Know(game, ben, Ties.Friends);
        var (anns, bens) = (Enter(ann), Enter(ben));
        Worlds.ForEach(static w => w.Step(0.02f));
        var bench = anns.Place(ThingKind.Find("bench")!, Vector3.Zero, Quaternion.Identity)!;
        var pot = bens.Place(ThingKind.Find("flower-pot")!, Vector3.One, Quaternion.Identity)!;
        await Until(() => anns.Things.Count == 2 && bens.Things.Count == 2 && anns.IsHome);
        ann.Leave();
        await Until(() => ben.Players.Count == 1);
        anns.Object.Destroy();
        await Until(() => anns.IsDestroyed);
        bens.TakeAway(pot.Id);

        ann.Join("Room");
        await Until(() => ann.Room is not null);
        anns = Enter(ann);
        await Until(() => anns.IsHome);
        Assert.Contains(bench.Id, anns.Text);
        Assert.DoesNotContain(pot.Id, anns.Text);
    }

    [Fact]
    public async Task Of_much_that_is_gone_from_the_hosts_land_without_their_doing_there_is_a_copy()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (alone, land) = (Lay(game.World), game.World.Create("Ground").Add<CubeGround>());
        game.World.Run(0.1f);
        string[] pots = [.. Enumerable.Range(0, 16).Select(i => alone.Place(ThingKind.Find("flower-pot")!, new Vector3(i, 0f, 3f), Quaternion.Identity)!.Id)];
        Array.ForEach([.. Enumerable.Range(0, 60)], number => land.Set(number, 1));
        alone.Object.Destroy();
        land.Object.Destroy();
        game.World.Run(0.1f);

        var ann = (await Rooms.Meet(Guid.NewGuid().ToString())).Ann;
        var (things, cubes) = (Enter(ann), Enter<CubeGround>(ann));
        await Until(() => ann.Document(DocumentKind.Things).Count == 16 && ann.Document(DocumentKind.Cubes).Count == 60);
        things.TakeAway(pots[..5]);
        Array.ForEach([.. Enumerable.Range(0, 20)], number => cubes.Set(number, 0));

        // As if the player had done it.
        await Until(() => ann.Document(DocumentKind.Cubes).Count == 40);
        ann.Edit(DocumentKind.Cubes, [.. ann.Document(DocumentKind.Cubes).All.Select(static e => e with { Value = [] })]);
        Assert.All(pots[5..], pot => Assert.True(things.Things.Take(pot)));
        await Until(() => cubes.Cubes.Count == 0);
        things.Object.Destroy();
        cubes.Object.Destroy();
        await Until(() => things.IsDestroyed && cubes.IsDestroyed);
        Assert.Equal(16, new SaveSlots<WorldRecord>("world-safes").Load(GameState.Storage.Files("world-safes").Single())!.jsonJSONSaveObjects.Count);
        Assert.Equal(60, Waiting(game).Single().Count);
    }

    [Fact]
    public async Task A_friend_who_builds_anew_what_they_had_built_in_the_hosts_land_leaves_no_copies_behind()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        Know(game, ben, Ties.Friends);
        var (things, cubes, bens) = (Enter(ann), Enter<CubeGround>(ann), Enter(ben));
        await Until(() => things.IsHome && cubes.IsHome);
        string[] pots = [.. Enumerable.Range(0, 24).Select(i => bens.Place(ThingKind.Find("flower-pot")!, new Vector3(i / 2f, 0f, 3f), Quaternion.Identity)!.Id)];
        ben.Edit(DocumentKind.Cubes, Enumerable.Range(0, 60).Select(static i => new DocumentEntry(i, 0, [1])));
        await Until(() => things.Things.Count == 24 && cubes.Cubes.Count == 60);
        things.Object.Destroy();
        cubes.Object.Destroy();
        await Until(() => things.IsDestroyed && cubes.IsDestroyed);

        // On another day.
        (things, cubes) = (Enter(ann), Enter<CubeGround>(ann));
        await Until(() => things.IsHome && cubes.IsHome);
        bens.TakeAway(pots[..12]);
        Assert.All(pots[12..], pot => Assert.True(bens.Put(bens.Things[pot]! with { Form = new(new Vector3(0f, 0f, 6f), Quaternion.Identity, Vector3.One) })));
        ben.Edit(DocumentKind.Cubes, Enumerable.Range(0, 60).Select(static i => new DocumentEntry(i, 0, [])));
        await Until(() => things.Things.Count == 12 && things.Things.All(static t => t.Form.Place.Z > 5f) && cubes.Cubes.Count == 0);
        things.Object.Destroy();
        cubes.Object.Destroy();
        await Until(() => things.IsDestroyed && cubes.IsDestroyed);
        Assert.Empty(GameState.Storage.Files("world-safes"));
        Assert.Empty(Waiting(game));
    }

    [Fact]
    public async Task What_the_host_has_changed_at_home_meanwhile_is_so_in_the_room_or_kept_beside_it()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        var (things, cubes) = (Enter(ann), Enter<CubeGround>(ann));
        Worlds.ForEach(static w => w.Step(0.02f));
        var bench = things.Place(ThingKind.Find("bench")!, Vector3.Zero, Quaternion.Identity)!;
        string[] pots = [.. Enumerable.Range(0, 12).Select(i => things.Place(ThingKind.Find("flower-pot")!, new Vector3(i, 0f, 3f), Quaternion.Identity)!.Id)];
        for (int i = 0; i < 30; i++)
        {
            cubes.Set(i, 1);
        }

        await Until(() => ben.Document(DocumentKind.Things).Count == 13 && ben.Document(DocumentKind.Cubes).Count == 30 && things.IsHome && cubes.IsHome);
        ann.Leave();
        await Until(() => ben.Players.Count == 1);
        things.Object.Destroy();
        cubes.Object.Destroy();
        await Until(() => things.IsDestroyed && cubes.IsDestroyed);

        var (alone, land) = (Lay(game.World), game.World.Create("Ground").Add<CubeGround>());
        game.World.Run(0.1f);
        Assert.True(alone.Put(alone.Things[bench.Id]! with { Form = bench.Form with { Place = new Vector3(5f, 0f, 0f) } }));
        alone.TakeAway(pots);
        for (int i = 0; i < 30; i++)
        {
            land.Set(i, 2);
        }

        alone.Object.Destroy();
        land.Object.Destroy();
        game.World.Run(0.1f);

        ann.Join("Room");
        await Until(() => ann.Room is not null && ann.Document(DocumentKind.Things).Count == 13 && ann.Document(DocumentKind.Cubes).Count == 30);
        (things, cubes) = (Enter(ann), Enter<CubeGround>(ann));
        await Until(() => ben.Document(DocumentKind.Things).All.Count(static e => Encoding.UTF8.GetString(e.Value).Contains("at=5000,0,0", StringComparison.Ordinal)) == 1);
        Assert.Equal((5f, 13), (things.Things[bench.Id]!.Form.Place.X, things.Things.Count));
        Assert.Single(new SaveSlots<WorldRecord>("world-safes").Load(GameState.Storage.Files("world-safes").Single())!.jsonJSONSaveObjects);
        await Until(() => Waiting(game).Length == 1);
        Assert.All(Waiting(game)[0], static c => Assert.Equal(2, c.Value[0]));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task What_the_host_takes_away_at_home_does_not_come_back_from_the_room_and_what_is_only_lost_there_does(bool isLost)
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        var (things, cubes) = (Enter(ann), Enter<CubeGround>(ann));
        Worlds.ForEach(static w => w.Step(0.02f));
        var bench = things.Place(ThingKind.Find("bench")!, Vector3.Zero, Quaternion.Identity)!;
        var pot = things.Place(ThingKind.Find("flower-pot")!, Vector3.One, Quaternion.Identity)!;
        var wall = things.Place(ThingKind.Find("wall")!, -Vector3.One, Quaternion.Identity)!;
        Array.ForEach([1, 2, 3], number => cubes.Set(number, 1));
        await Until(() => ben.Document(DocumentKind.Things).Count == 3 && cubes.Cubes.Count == 3 && things.IsHome && cubes.IsHome);
        ann.Leave();
        await Until(() => ben.Players.Count == 1);
        things.Object.Destroy();
        cubes.Object.Destroy();
        await Until(() => things.IsDestroyed && cubes.IsDestroyed);
        ben.Edit(DocumentKind.Cubes, [new DocumentEntry(4, 0, [4])]);

        if (isLost)
        {
            GameState.Storage.Delete(ServerFiles.Own($"things/{things.Object.Scene.Name}.txt"));
            GameState.Storage.Delete(ServerFiles.Own($"cubes/{things.Object.Scene.Name}.txt"));
        }

        var (alone, land) = (Lay(game.World), game.World.Create("Ground").Add<CubeGround>());
        game.World.Run(0.1f);
        if (!isLost)
        {
            alone.TakeAway(pot.Id, wall.Id);
            land.Set(2, 0);
            land.Set(3, 0);
            land.Set(3, 2);
        }

        alone.Object.Destroy();
        land.Object.Destroy();
        game.World.Run(0.1f);

        ann.Join("Room");
        await Until(() => ann.Room is not null && ann.Document(DocumentKind.Things).Count == 3 && ann.Document(DocumentKind.Cubes).Count == 4);
        (things, cubes) = (Enter(ann), Enter<CubeGround>(ann));
        await Until(() => things.Things.Count == 3);

        // She wants it after all.
        Assert.True(things.Put(things.Things[wall.Id]! with { Form = wall.Form with { Place = new Vector3(5f, 0f, 0f) } }));
        await Until(() => things.IsHome && cubes.IsHome && (isLost || cubes.Cubes[3] == 2));
        Assert.Equal((true, isLost, isLost ? 3 : 2), (things.Things[bench.Id] is not null, things.Things[pot.Id] is not null, things.Things.Count));
        Assert.Equal(isLost ? [1, 1, 1, 4] : [1, 0, 2, 4], Enumerable.Range(1, 4).Select(i => (int)cubes.Cubes[i]));
        await Until(() => ben.Document(DocumentKind.Things).Count == things.Things.Count && ben.Document(DocumentKind.Cubes).Count == cubes.Cubes.Count);
    }

    [Fact]
    public async Task A_land_of_cubes_that_the_room_refuses_still_stands_at_home()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var alone = game.World.Create("Cubes").Add<CubeGround>();
        game.World.Run(0.1f);
        alone.Set(77, 3);
        alone.Object.Destroy();
        game.World.Run(0.1f);

        var ann = await Rooms.Enter("Ann", Guid.NewGuid().ToString());
        ann.Create(new RoomSettings("Room", 4));
        await Rooms.Until(() => ann.Room is not null);
        Rooms.Service<Connections>().Renew(new Player { Id = ann.Me!.Account, Name = "Ann", NameKey = "Ann", BannedFromBuilding = true });
        var anns = Enter<CubeGround>(ann);
        await Until(() => anns.Version > 0);
        await Until(() => anns.Cubes.Count == 0);
        Assert.Equal(77, CubeText.Read(anns.Text)!.Single().Number);
    }

    [Fact]
    public async Task What_somebody_built_on_another_day_stays_in_the_players_land_when_they_are_no_friend_any_more()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        Know(game, ben, Ties.Friends);
        var anns = Enter(ann);
        anns.World.Step(0.02f);
        var wall = Thing("wall") with { Maker = ben.Me!.Account };
        Assert.True(anns.Load(PlacedThings.ToText([wall])));
        await Until(() => ben.Document(DocumentKind.Things).Count == 1 && anns.IsHome);
        ben.Edit(DocumentKind.Things, [EntryOf(Thing("bench"))]);
        await Until(() => anns.Things.Count == 2);

        Know(game, ben, Ties.None);
        await Until(() => anns.Things.Count < 2);
        Assert.Equal(wall.Id, anns.Things.Single().Id);
        BuildingGround.Welcome(anns.World, ben.Me.Account, true);
        Assert.Equal(2, anns.Things.Count);
    }

    [Fact]
    public async Task What_a_stranger_puts_there_in_a_second_before_they_are_gone_for_good_its_player_takes_away_as_fast()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben, cleo) = await Rooms.MeetInThrees();
        Know(game, ben, Ties.Friends);
        var (things, cubes) = (Enter(ann), Enter<CubeGround>(ann));
        things.IsOpenToAll = true;
        Worlds.ForEach(static w => w.Step(0.02f));
        string house = things.Place(ThingKind.Find("bench")!, Vector3.Zero, Quaternion.Identity)!.Id;
        cubes.Set(1, 1);
        ben.Edit(DocumentKind.Things, [EntryOf(Thing("bench"))]);
        ben.Edit(DocumentKind.Cubes, [new DocumentEntry(2, 0, [1])]);
        await Until(() => things.Things.Count == 2 && cubes.Cubes.Count == 2);
        cleo.Edit(DocumentKind.Things, Enumerable.Range(0, 1000).Select(_ => EntryOf(Thing("flower-pot"))));
        cleo.Edit(DocumentKind.Cubes, Enumerable.Range(3, 190).Select(static i => new DocumentEntry(i, 0, [2])));
        await Until(() => things.Things.Count == 1002 && cubes.Cubes.Count == 192);
        cleo.Leave();
        await Until(() => ann.Players.Count == 2);

        things.TakeAway([.. things.Things.Where(things.IsStrangers).Select(static t => t.Id)]);
        cubes.TakeStrangersAway();
        await Until(() => ben.Document(DocumentKind.Things).Count == 2 && ben.Document(DocumentKind.Cubes).Count == 2);
        Assert.Equal((2, 2), (things.Things.Count, cubes.Cubes.Count));
        Assert.NotNull(things.Things[house]);
    }

    [Fact]
    public async Task Players_choose_whose_things_they_see_and_can_keep_what_others_take_away()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        var (anns, bens) = (Enter(ann), Enter(ben));
        Worlds.ForEach(static w => w.Step(0.02f));
        var kind = ThingKind.Find("flower-pot")!;
        var pot = bens.Place(kind, Vector3.Zero, Quaternion.Identity)!;
        bens.Place(kind, Vector3.One, Quaternion.Identity);
        await Until(() => ann.Document(DocumentKind.Things).All.Count() == 2);
        Assert.Empty(anns.Things);

        Assert.Equal((true, false), (anns.HasChoice(ben.Me!.Account), bens.HasChoice(ann.Me!.Account)));
        BuildingGround.Welcome(anns.World, ben.Me!.Account, true);
        await Until(() => Shows(anns, 2));
        anns.KeepsThings = true;
        bens.TakeAway(pot.Id);
        await Until(() => ann.Document(DocumentKind.Things).All.Count() == 1);
        Assert.True(Shows(anns, 2));
        BuildingGround.Welcome(anns.World, ben.Me.Account, false);
        Assert.Empty(anns.Things);
    }

    [Fact]
    public async Task Who_hides_the_hosts_land_sees_what_a_friend_has_placed_also_where_the_host_has_tidied_up()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben, cleo) = await Rooms.MeetInThrees();
        var (bens, cleos) = (Enter(ben), Enter(cleo));
        Worlds.ForEach(static w => w.Step(0.02f));
        Know(game, Ties.Friends, ben.Me!.Account, cleo.Me!.Account);
        cleos.HidesCreator = true;
        var bench = bens.Place(ThingKind.Find("bench")!, Vector3.Zero, Quaternion.Identity)!;
        await Until(() => Shows(cleos, 1) && ann.Document(DocumentKind.Things).Count == 1);
        ann.Edit(DocumentKind.Things, [EntryOf(bench with { Form = bench.Form with { Place = Vector3.UnitX } }), EntryOf(Thing("bench"))]);
        await Until(() => cleo.Document(DocumentKind.Things).Count == 2 && cleos.Things[bench.Id]?.Form.Place == Vector3.UnitX);
        Assert.Single(cleos.Things);
    }

    /// <summary>On the first day nobody in a class is anybody's friend yet.</summary>
    [Fact]
    public async Task The_player_reads_of_each_stranger_who_builds_there_once()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben, cleo) = await Rooms.MeetInThrees();
        var anns = Enter(ann);
        List<string> read = [];
        anns.World.Interface.Noticed += read.Add;
        Worlds.ForEach(static w => w.Step(0.02f));
        foreach (var guest in new[] { ben, ben, cleo })
        {
            int before = ann.Document(DocumentKind.Things).Count;
            guest.Edit(DocumentKind.Things, [EntryOf(Thing("bench"))]);
            await Until(() => ann.Document(DocumentKind.Things).Count > before);
        }

        await Until(() => read.Exists(static r => r.StartsWith("\"Cleo\" builds here", StringComparison.Ordinal)));
        Assert.Single(read, static r => r.StartsWith("\"Ben\" builds here", StringComparison.Ordinal));
    }

    /// <summary>Such as something mean that a friend has put there and taken away, and under whose number somebody else places a pot.</summary>
    [Fact]
    public async Task Who_keeps_what_others_take_away_is_not_said_to_have_built_it()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben, cleo) = await Rooms.MeetInThrees();
        var anns = Enter(ann);
        Know(game, ben, Ties.Friends);
        await Until(() => anns.IsHome);
        anns.KeepsThings = true;
        var sign = Thing("wall");
        ben.Edit(DocumentKind.Things, [EntryOf(sign)]);
        await Until(() => anns.Things.Count == 1);
        ben.Edit(DocumentKind.Things, [EntryOf(sign) with { Value = [] }]);
        await Until(() => cleo.Document(DocumentKind.Things).Count == 0 && ann.Document(DocumentKind.Things).Count == 0);
        cleo.Edit(DocumentKind.Things, [EntryOf(sign with { Kind = ThingKind.Find("flower-pot")! })]);
        await Until(() => ann.Document(DocumentKind.Things).Count == 1);
        Assert.EndsWith($" by={DocumentEntry.SomebodyElse}\n", anns.Text);
    }

    [Fact]
    public async Task What_strangers_have_built_is_not_the_hosts_when_the_room_was_opened_again()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        string version = Guid.NewGuid().ToString();
        var (ann, ben) = await Rooms.Meet(version);
        var cleo = await Rooms.Enter("Cleo", version);
        cleo.Join("Room");
        await Rooms.Until(() => cleo.Room is not null);
        var (me, friend) = (ann.Me!.Account, cleo.Me!.Account);
        using (var scope = Rooms.Service<IServiceScopeFactory>().CreateScope())
        {
            var db = scope.ServiceProvider.GetRequiredService<KoburaDb>();
            db.AddRange(new Acquaintance { PlayerId = me, OtherId = friend }, new Acquaintance { PlayerId = friend, OtherId = me });
            db.SaveChanges();
        }

        var anns = Enter(ann);
        cleo.Edit(DocumentKind.Things, [new DocumentEntry(5, 0, "000000000005 bench at=0,0,0"u8.ToArray())]);
        ben.Edit(DocumentKind.Things, [new DocumentEntry(6, 0, "000000000006 wall at=1,0,0"u8.ToArray())]);
        await Until(() => ann.Document(DocumentKind.Things).Count == 2 && anns.IsHome);

        ben.Leave();
        cleo.Leave();
        await Until(() => ann.Players.Count == 1);
        await Rooms.Restart(() => Until(() => ann.State == ConnectionState.Reconnecting && ben.State == ConnectionState.Reconnecting));
        await Until(() => ann.State == ConnectionState.Connected && ben.State == ConnectionState.Connected && ann.Players.Count == 1);

        ben.Join("Room");
        await Until(() => ben.Room is not null && ben.Document(DocumentKind.Things).Count == 2);
        Assert.Equal([(5, me), (6, 0)], ben.Document(DocumentKind.Things).All.Select(static e => (e.Number, e.Maker)).Order());

        // A host could say so of their own: who has blocked them sees none of it.
        var bens = Enter(ben);
        bens.IsOpenToAll = true;
        await Until(() => bens.Things.Count == 2);
        Know(game, ann, Ties.Blocked);
        await Until(() => bens.Things.Count == 0);
        Know(game, friend, Ties.Friends);

        // Nor does it come home with her.
        ann.Leave();
        await Until(() => ben.Players.Count == 1);
        anns.Object.Destroy();
        await Until(() => anns.IsDestroyed);
        ann.Join("Room");
        await Until(() => ann.Room is not null);
        anns = Enter(ann);
        await Until(() => anns.IsHome);
        Assert.Equal("bench", Assert.Single(anns.Things).Kind.Name);
        Assert.DoesNotContain("wall", anns.Text);
    }

    [Fact]
    public async Task In_somebody_elses_frame_hangs_no_photo_of_the_players_own()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        SaveGame.Instance.newJSON.jsonPossession.miyanesTakenPictures.Add("diary.jpg");
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        var bens = Enter(ben);
        bens.IsOpenToAll = true;
        Worlds.ForEach(static w => w.Step(0.02f));
        PlacedThing own = Thing(ThingKind.OwnFrame), hers = Thing(ThingKind.OwnFrame);
        foreach (var frame in new[] { own, hers })
        {
            bens.World.Get<OwnFrames>().Hang(frame.Id, "diary.jpg");
        }

        ann.Edit(DocumentKind.Things, [EntryOf(hers)]);
        bens.Place(own);
        await Until(() => bens.Shown(own.Id) is not null && bens.Shown(hers.Id) is not null);
        Assert.Equal(("diary.jpg", null), (bens.Shown(own.Id)!.Get<FramedPhoto>()!.OwnPhoto, bens.Shown(hers.Id)!.Get<FramedPhoto>()!.OwnPhoto));
    }

    [Fact]
    public async Task What_who_rules_takes_away_and_brings_back_is_still_its_makers()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        var (anns, bens) = (Enter(ann), Enter(ben));
        Worlds.ForEach(static w => w.Step(0.02f));
        BuildingGround.Welcome(anns.World, ben.Me!.Account, true);
        string id = bens.Place(ThingKind.Find("flower-pot")!, Vector3.Zero, Quaternion.Identity)!.Id;
        await Until(() => anns.Things[id] is not null);
        var pot = anns.Things[id]!;
        anns.TakeAway(id);
        await Until(() => bens.Things[id] is null);
        anns.Bring([pot]);
        await Until(() => MakerIn(ben) == ben.Me.Account && MakerIn(ann) == ben.Me.Account);

        // Something else in its place is not what Ben made.
        anns.TakeAway(id);
        await Until(() => MakerIn(ben) is null);
        anns.Bring([pot with { Form = pot.Form with { Size = new Vector3(2f) } }]);
        await Until(() => MakerIn(ben) == ann.Me!.Account);

        long? MakerIn(RoomsClient client) => client.Document(DocumentKind.Things)[Convert.ToInt64(id, 16)]?.Maker;
    }

    [Fact]
    public async Task Of_two_who_want_one_place_for_a_cube_the_first_gets_it_and_anybody_takes_it_away()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        string version = Guid.NewGuid().ToString();
        var (ann, ben) = await Rooms.Meet(version);
        var (anns, bens) = (Enter<CubeGround>(ann), Enter<CubeGround>(ben));
        Worlds.ForEach(static w => w.Step(0.02f));
        for (int i = 0; i < 100; i++)
        {
            anns.Set(i, 1);
        }

        anns.Set(5000, 2);
        bens.Set(5000, 3);
        await Until(() => anns.Cubes.Count == 101 && bens.Cubes.Count == 101);
        bens.Set(7, 0);
        await Until(() => anns.Cubes.Count == 100 && bens.Cubes.Count == 100);
        Assert.Equal(anns.Cubes.All, bens.Cubes.All);

        var cleo = await Rooms.Enter("Cleo", version);
        cleo.Join("Room");
        await Until(() => cleo.Room is not null);
        var cleos = Enter<CubeGround>(cleo);
        await Until(() => cleos.Cubes.Count == 100 && cleos.IsShown);
        Assert.Equal(anns.Cubes.All, cleos.Cubes.All);
        var floor = cleos.MiddleOf(8);
        Assert.True(cleos.World.Get<PhysicsWorld>().Raycast(floor + (5f * Vector3.UnitY), -Vector3.UnitY, out var hit, 10f));
        Assert.Equal(floor.Y + 0.5f, hit.Point.Y, 2);
    }

    [Fact]
    public async Task Who_rules_in_the_room_has_something_else_stand_there_for_all_and_nobody_else_can()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        var (anns, bens) = (Enter(ann), Enter(ben));
        var (annsCubes, bensCubes) = (anns.World.Create("Cubes").Add<CubeGround>(), bens.World.Create("Cubes").Add<CubeGround>());
        Worlds.ForEach(static w => w.Step(0.02f));
        var pot = anns.Place(ThingKind.Find("flower-pot")!, Vector3.Zero, Quaternion.Identity)!;
        annsCubes.Set(5, 1);
        annsCubes.Set(6, 1);
        await Until(() => Shows(bens, 1) && bensCubes.Cubes.Count == 2);
        string cubes = annsCubes.Text;
        annsCubes.Set(5, 0);
        await Until(() => bensCubes.Cubes.Count == 1);
        annsCubes.Set(5, 2);
        await Until(() => bensCubes.Cubes.Count == 2);

        Assert.False(bens.Load("kobura things 2\n"));
        Assert.False(anns.Load("something else"));
        Assert.True(anns.Load("kobura things 1\n0123456789ab bench 1000 0 0 0 900 0 100 100 100 - 0\n0123456789ac bench 0 0 0 0 0 0 100 100 100 - 0\n", keeps: false));
        Assert.True(annsCubes.Load(cubes));
        await Until(() => Shows(bens, 2) && annsCubes.Text == cubes && bensCubes.Cubes.All.SequenceEqual(annsCubes.Cubes.All));
        Assert.Null(bens.Things[pot.Id]);
        Assert.Equal(Lines(anns), Lines(bens).Select(l => l.Replace($" by={ann.Me!.Account}", "", StringComparison.Ordinal)));
    }

    [Fact]
    public async Task What_the_host_has_loaded_and_doesnt_keep_is_no_part_of_the_own_land_after_a_visit_elsewhere_either()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        var (anns, bens) = (Enter(ann), Enter(ben));
        Worlds.ForEach(static w => w.Step(0.02f));
        string pot = anns.Place(ThingKind.Find("flower-pot")!, Vector3.Zero, Quaternion.Identity)!.Id;
        await Until(() => Shows(bens, 1) && anns.IsHome);
        Assert.True(anns.Load("kobura things 1\n0123456789ab bench 1000 0 0 0 900 0 100 100 100 - 0\n0123456789ac bench 0 0 0 0 0 0 100 100 100 - 0\n", keeps: false));
        await Until(() => Shows(bens, 2));
        ann.Leave();
        await Until(() => ben.Players.Count == 1);
        anns.Object.Destroy();
        await Until(() => anns.IsDestroyed);

        ann.Join("Room");
        await Until(() => ann.Room is not null);
        anns = Enter(ann);
        await Until(() => Shows(anns, 2) && anns.IsForeign);
        anns.Object.Destroy();
        await Until(() => anns.IsDestroyed);
        var alone = Lay(game.World);
        game.World.Run(0.1f);
        Assert.Equal(pot, alone.Things.Single().Id);
    }

    [Fact]
    public void With_one_press_only_what_strangers_have_put_up_is_gone_and_what_a_friend_built_outlasts_a_quarrel()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (world, screens) = (game.World, game.World.Interface);
        AllStaticMemberVariable.basicUser = new BasicUser { accountNumber = 2 };
        Know(game, 7, Ties.Friends);
        world.Spawn(AvatarTemplate.Name);
        var (things, cubes) = (Lay(world), world.Create("Cubes").Add<CubeGround>());
        world.Run(0.1f);
        PlacedThing[] castle = [.. Enumerable.Range(0, 10).Select(static _ => Thing("wall") with { Maker = 7 })];
        Assert.True(things.Load(PlacedThings.ToText([Thing("bench"), Thing("bench") with { Maker = 2 }, .. castle, Thing("bench") with { Maker = 5 }])));
        Assert.True(cubes.Load(CubeText.Write(Enumerable.Range(0, 102).Select(static i => new DocumentEntry(i, i switch { 0 => 0, 1 => 5, _ => 7 }, [1])))));
        screens.Open<BuilderScreen>();
        Press("Placed things");
        Press("strangers");
        Assert.Equal(12, things.Things.Count);
        screens.Screen<BuilderScreen>()!.Close();
        screens.Open<LandsMenu>();
        Press("strangers");
        Press("yes");
        Assert.Equal(101, cubes.Cubes.Count);
        Assert.Equal(102, CubeText.Read(new BuilderMemory().LandBefore!)!.Count);

        Know(game, 7, Ties.Blocked);
        Assert.True(world.RunUntil(() => things.Things.Count == 2 && cubes.Cubes.Count == 1 && game.Web.Asked.Exists(static a => a["func"] == "uploadNewVoxelMap"), 5f));
        Assert.Equal(12, new SaveSlots<WorldRecord>("world-safes").Load(GameState.Storage.Files("world-safes").Single())!.jsonJSONSaveObjects.Count);
        Assert.Equal(101, CubeText.Read(game.Web.Asked.Single(static a => a["func"] == "uploadNewVoxelMap")["content"])!.Count);

        void Press(string name)
        {
            world.Run(0.1f);
            Assert.IsType<Button>(screens.Find(name)).Clicked!();
        }
    }

    private static bool Shows(BuildingGround ground, int things) => ground.Things.Count == things && ground.Things.All(t => ground.Shown(t.Id) is not null);

    private static IEnumerable<string> Lines(BuildingGround ground) => ground.Things.Select(static t => t.ToText()).Order();

    private static PlacedThing Thing(string kind) => new(PlacedThing.NewId(), ThingKind.Find(kind)!, new Form(Vector3.One, Quaternion.Identity, Vector3.One), 0);

    private static DocumentEntry EntryOf(PlacedThing thing) => new(Convert.ToInt64(thing.Id, 16), 0, Encoding.UTF8.GetBytes(thing.ToText()));

    private static BuildingGround Lay(World world) => world.Create("Ground").Add<BuildingGround>();

    private BuildingGround Enter(RoomsClient client) => Enter<BuildingGround>(client);
}
