/*
 * Checks how BuildingGround and CubeGround keep, share and protect what players build, alone in
 * one world and between clients in a room. Solo tests lay grounds in the fixture's own world and
 * drive it with Run, while room tests bring clients together, give them grounds through Enter and
 * wait with Until for edits to come round. Results are read at three levels: the ground's Things
 * or Cubes, the client's Document shared through the room, and the saved text. Where land has to
 * be saved and read again, the old ground is destroyed and given time to go before its successor
 * is laid.
 */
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
    /// <summary>
    /// The restart is played within one world: both grounds are destroyed and new ones laid over
    /// the same storage, so whatever the new ones show must have come from there.
    /// </summary>
    [Fact]
    public void What_was_placed_is_there_again_after_a_restart()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var ground = Lay(game.World);
        game.World.Run(0.1f);
        var bench = ground.Place(ThingKind.Find("bench")!, new Vector3(50f, 0f, 0f), Quaternion.Identity)!;
        // Place was asked for x = 50 and the thing stands at 20, so positions are limited on
        // placing. The 2 is the number of decimals compared.
        Assert.Equal(20f, bench.Form.Place.X, 2);
        // The edit finds its thing by id. The expected form further down is built from the same
        // bench with the same two values replaced, so rotation and size are checked as unchanged
        // too.
        new EditedThing(ground, bench.Id) { Form = bench.Form with { Place = new Vector3(2f, 0f, 3f), Color = Color.Black } }.Settle();
        var cubes = game.World.Create("Cubes").Add<CubeGround>();
        game.World.Run(0.1f);
        cubes.Set(77, 3);
        cubes.Object.Destroy();
        ground.Object.Destroy();
        // Without this run the new grounds could meet the old ones still in the world, or read
        // before the last edits were stored.
        game.World.Run(0.1f);

        ground = Lay(game.World);
        cubes = game.World.Create("Cubes").Add<CubeGround>();
        game.World.Run(0.2f);
        Assert.Equal((77, (byte)3), cubes.Cubes.All.Single());
        Assert.Equal(bench.Form with { Place = new Vector3(2f, 0f, 3f), Color = Color.Black }, ground.Things.Single().Form);
        Assert.Equal(new Vector3(2f, 0f, 3f), ground.ObjectOf(bench.Id)!.Transform.Position);
    }

    /// <summary>
    /// Three troubles in a row on one land: the file can't be opened, then can't be written, and
    /// throughout holds a line whose kind is unknown here. Neither the old content nor the new
    /// edits may be lost.
    /// </summary>
    [Fact]
    public void Land_survives_a_locked_file_a_failed_write_and_things_of_a_newer_version()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (world, storage) = (game.World, game.Storage);
        // The paths follow the active scene's name, so they are the ones the grounds of this world
        // use. The line of the unknown kind includes its line break, which makes the last check
        // demand the whole line unchanged.
        string things = ServerFiles.Own($"things/{world.ActiveScene.Name}.txt"), cubes = ServerFiles.Own($"cubes/{world.ActiveScene.Name}.txt"), later = "0123456789ab rocket-of-tomorrow at=1000,0,0\n";
        storage.WriteText(things, $"kobura things 2\n{later}0123456789ac bench at=1000,0,0\n");
        storage.WriteText(cubes, CubeText.Write([new DocumentEntry(5, 0, [31])]));
        _ = SaveGame.Instance;
        List<string> told = [];
        world.Interface.Noticed += told.Add;
        BuildingGround ground;
        CubeGround land;
        // FileShare.None keeps the things file closed to other readers while the grounds start.
        // The cubes file is not locked, so one notice is expected, not two.
        using (new FileStream(storage.FullPath(things), FileMode.Open, FileAccess.Read, FileShare.None))
        {
            (ground, land) = (Lay(world), world.Create("Cubes").Add<CubeGround>());
            world.Run(0.1f);
            Assert.Single(told);
        }

        // With the lock gone the ground gets time to read the file after all. The bench in the
        // final check can come only from this later reading.
        world.Run(0.1f);
        // A directory under the name the save writes to makes the write fail, and the second
        // notice tells that it did.
        Directory.CreateDirectory(storage.FullPath(things) + ".new");
        ground.Place(ThingKind.Find("wall")!, Vector3.Zero, Quaternion.Identity);
        land.Set(77, 3);
        Assert.True(world.RunUntil(() => told.Count == 2, 10f));
        Directory.Delete(storage.FullPath(things) + ".new");
        // The grounds go while the wall is still unsaved. The wait that follows shows that a write
        // which failed earlier is still made up for after that.
        ground.Object.Destroy();
        land.Object.Destroy();
        Assert.True(world.RunUntil(() => storage.ReadText(things)!.Contains(" wall ", StringComparison.Ordinal), 10f));
        // Reading gives just the two known kinds, while the text still holds the third line:
        // things of an unknown kind are passed over but written back.
        Assert.Equal(["bench", "wall"], PlacedThings.Read(storage.ReadText(things)!)!.Select(static t => t.Kind.Name));
        Assert.Contains(later, storage.ReadText(things));
        // Cube 5 came from the file and 77 was set during the trouble with the other file; both
        // must be there.
        Assert.Equal([5, 77], CubeText.Read(storage.ReadText(cubes)!)!.Select(static c => c.Number));
    }

    /// <summary>
    /// Being knocked loose moves the object in the world but not the placed thing. The wall
    /// therefore goes back to whatever its form says at that time, which is a new place if it was
    /// edited in between.
    /// </summary>
    [Fact]
    public void A_wall_knocked_loose_returns_to_its_place_or_to_where_it_was_moved_meanwhile()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var ground = Lay(game.World);
        game.World.Run(0.1f);
        // Six units between the walls keep the ball thrown at one away from the other.
        var (wall, other) = (Place(0f), Place(6f));
        var (home, text) = (ground.ObjectOf(wall.Id)!.Transform.Position, ground.Text);
        KnockOut(wall);
        Assert.True(Vector3.Distance(home, ground.ObjectOf(wall.Id)!.Transform.Position) > 0.5f);
        // The saved text must not change while the wall lies elsewhere, or a restart at that
        // moment would keep the wrong place.
        Assert.Equal(text, ground.Text);
        game.World.Run(45f, 0.1f);
        Assert.Equal(home, ground.ObjectOf(wall.Id)!.Transform.Position);

        KnockOut(other);
        // The edit comes while the wall is loose, so the later return has to use z = 9 and not the
        // place it was knocked from.
        new EditedThing(ground, other.Id) { Form = other.Form with { Place = new Vector3(0f, 0f, 9f) } }.Settle();
        game.World.Run(45f, 0.1f);
        Assert.Equal(new Vector3(0f, 0f, 9f), ground.ObjectOf(other.Id)!.Transform.Position);

        // The short run lets the object appear; the test reads its transform straight afterwards
        // and would fail on null.
        PlacedThing Place(float x)
        {
            var thing = ground.Place(ThingKind.Find("wall")!, new Vector3(x, 0f, 0f), Quaternion.Identity)!;
            game.World.Run(0.2f);
            return thing;
        }

        // Throws a ball from three units in front of the thing, at height 1 and along +Z, so that
        // it meets a wall standing at z = 0. The aim is taken from the thing's form, not from
        // where its object happens to be.
        void KnockOut(PlacedThing thing)
        {
            var ball = game.World.Create("Ball");
            ball.Transform.Position = new Vector3(thing.Form.Place.X, 1f, -3f);
            ball.Add<EnergyBall>(b => b.Maker = game.World.Create("Maker")).Throw(Vector3.UnitZ);
            game.World.Run(1.5f);
        }
    }

    /// <summary>
    /// The wall is the counterpart to the heap: it stands alone in the wave's way and must come
    /// loose, which proves that the wave works and that the boxes stay put because of their number.
    /// </summary>
    [Fact]
    public void A_blast_does_not_move_hundreds_of_things_at_one_spot()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var ground = Lay(game.World);
        game.World.Run(0.1f);
        PlacedThing[] heap = [.. Enumerable.Range(0, 200).Select(_ => ground.Place(ThingKind.Find("box")!, Vector3.Zero, Quaternion.Identity)!)];
        var wall = ground.Place(ThingKind.Find("wall")!, new Vector3(0f, 0f, -3f), Quaternion.Identity)!;
        // The objects don't all have to appear at once. Both the blast and IsOut need them, so the
        // test waits until the last one is there.
        Assert.True(game.World.RunUntil(() => ground.Things.All(t => ground.ObjectOf(t.Id) is not null), 5f));
        // The wave starts at z = -8 and rolls along +Z, reaching the wall at -3 before the heap at
        // 0.
        BlastWave.Roll(game.World.Create("Maker"), new Vector3(0f, 0f, -8f), Vector3.UnitZ, 400);
        game.World.Run(1.5f);
        Assert.True(IsOut(wall));
        Assert.DoesNotContain(heap, IsOut);

        bool IsOut(PlacedThing thing) => ground.ObjectOf(thing.Id)!.Get<LooseBrick>()!.IsOut;
    }

    /// <summary>
    /// Covers the three ways to learn of a building: entering a ground after it was built, seeing a
    /// change arrive, and joining the room later. All three must end with the same things.
    /// </summary>
    [Fact]
    public async Task Others_see_what_is_built_and_latecomers_get_all_of_it()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        // Cleo's client is given the same version later, so that she can join the room of the
        // other two.
        string version = Guid.NewGuid().ToString();
        var (ann, ben) = await Rooms.Meet(version);
        var anns = Enter(ann);
        anns.World.Step(0.02f);
        var kind = ThingKind.Find("flower-pot")!;
        for (int i = 0; i < 120; i++)
        {
            // Integer division lays the pots out in ten rows of twelve: i = 25 stands at x = 1, z
            // = 2, and the last, 119, at x = 11, z = 9.
            anns.Place(kind, new Vector3(i % 12, 0f, i / 12), Quaternion.Identity);
        }

        var bens = Enter(ben);
        await Until(() => Shows(bens, 120));
        var mine = bens.Place(kind, Vector3.Zero, Quaternion.Identity)!;
        var hers = anns.Things.First();
        // Placed and taken away again by the same player, so the total must be back at 120 when
        // the latecomer counts.
        bens.TakeAway(mine.Id);
        RoomRefusal? answer = null;
        // An entry with an empty value asks for removal. It is sent through the client, past Ben's
        // ground, so that the refusal comes from the room; Ann's pot must then still be on his
        // ground.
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
        // Compared as sorted text, which covers the whole form of a thing and leaves out the order
        // in which it arrived.
        Assert.Equal(Lines(anns), Lines(bens));
        Assert.Equal(Lines(anns), Lines(cleos));
    }

    /// <summary>
    /// What goes beyond the limit stays on the guest's own ground and is held back from the others,
    /// then sent without the guest doing anything once enough players have left.
    /// </summary>
    [Fact]
    public async Task Things_beyond_a_guests_limit_reach_the_others_once_the_limit_rises()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        string version = Guid.NewGuid().ToString();
        var (ann, ben) = await Rooms.Meet(version);
        var more = new List<RoomsClient>();
        foreach (string name in new[] { "Cleo", "Dan", "Eve" })
        {
            more.Add(await Rooms.Enter(name, version));
            more[^1].Join("Room");
        }

        // Ann, Ben and three more make five, enough for the lower limit to be in force before
        // anything is built.
        await Rooms.Until(() => ann.Players.Count == 5);
        var (anns, bens) = (Enter(ann), Enter(ben));
        await Until(() => anns.IsHome);
        bens.Bring(House("windmill", 10, 0f));
        await Until(() => Has(10));

        // Ten windmills weigh 300. While four or more players are in the room, a guest can place a weight of at most 400 in two minutes.
        var told = new List<string>();
        bens.World.Interface.Noticed += told.Add;
        // Five more windmills weigh 150, and 300 + 150 = 450 is over 400.
        bens.Bring(House("windmill", 5, 5f));
        bens.Bring(House("GROUND_WATER", 1, 9f));
        await Until(() => told.Count == 2);
        // Time passes with two buildings waiting. The notice count checked below stays at two, so
        // waiting doesn't repeat the message.
        bens.World.Run(6f, 0.1f);
        bens.Bring(House("bench", 1, 7f));
        // Ten windmills and one more make eleven: a small thing still gets through while larger
        // buildings wait. Ben himself sees 10 + 5 + 1 + 1 = 17 all along.
        await Until(() => Has(11));
        Assert.Equal((17, 2), (bens.Things.Count, told.Count));

        // Two players remain, fewer than four, so the limit rises and the six things held back can
        // follow.
        more.ForEach(static m => m.Leave());
        await Until(() => Has(17));
        Assert.Equal("Others get what you build again", told[^1]);

        // Counts in Ann's document, which shows what the room has passed on and not what Ben sees
        // on his own ground.
        bool Has(int count) => ann.Document(DocumentKind.Things).Count == count;

        // Gives a building as one batch for Bring: new ids, Ben's account as maker and the pieces
        // side by side along x. The z value keeps the buildings apart.
        PlacedThing[] House(string kind, int pieces, float z) => [.. Enumerable.Range(0, pieces).Select(i =>
            new PlacedThing(PlacedThing.NewId(), ThingKind.Find(kind)!, new Form(new Vector3(i, 0f, z), Quaternion.Identity, Vector3.One), bens.OwnAccount))];
    }

    /// <summary>
    /// Starts from friends, whose things are visible to each other, so that both benches are known
    /// to be there before the tie changes.
    /// </summary>
    [Fact]
    public async Task Blocking_a_guest_removes_what_they_have_built()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        SetTies(game, ben, Ties.Friends);
        var (anns, bens) = (Enter(ann), Enter(ben));
        await Until(() => anns.IsHome);
        anns.Place(ThingKind.Find("bench")!, Vector3.Zero, Quaternion.Identity);
        bens.Place(ThingKind.Find("bench")!, Vector3.One, Quaternion.Identity);
        await Until(() => anns.Things.Count == 2);
        (anns.IsOpenToAll, anns.KeepsRemovedThings) = (true, true);
        // The host's ground is open to all and keeps removed things at this point. Blocking has to
        // win over both settings.
        SetTies(game, ben, Ties.Blocked);
        // Ben's own document is asked, so his bench must be gone from the room and not merely
        // hidden from Ann.
        await Until(() => ben.Document(DocumentKind.Things).Count == 1);
        Assert.Equal(ann.Me!.Account, ben.Document(DocumentKind.Things).All.Single().Maker);
        Assert.Equal(ann.Me!.Account, Assert.Single(anns.Things).Maker);
    }

    /// <summary>
    /// Ann's land is first built alone and saved. It then meets a room in which Ben has already
    /// built, once while she may not build there and once when she may.
    /// </summary>
    [Fact]
    public async Task The_hosts_land_is_not_lost_when_guests_build_first_or_the_room_refuses_it()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        var (alone, land) = (Lay(game.World), game.World.Create("Cubes").Add<CubeGround>());
        game.World.Run(0.1f);
        for (int i = 0; i < 3; i++)
        {
            alone.Place(ThingKind.Find("bench")!, new Vector3(i, 0f, 0f), Quaternion.Identity);
            land.Set(i, 1);
        }

        alone.Object.Destroy();
        land.Object.Destroy();
        game.World.Run(0.1f);

        // Ben takes cube place 0 before Ann's land arrives; her land has a cube of another value
        // there.
        ben.Edit(DocumentKind.Things, [EntryOf(Thing("flower-pot"))]);
        ben.Edit(DocumentKind.Cubes, [new DocumentEntry(0, 0, [2])]);
        await Until(() => ann.Document(DocumentKind.Things).Count == 1 && ann.Document(DocumentKind.Cubes).Count == 1);
        var connections = Rooms.Service<Connections>();
        // With this ban the room doesn't accept Ann's land. Her grounds turn foreign and show what
        // the room holds: Ben's cube, but not his pot, because he is a stranger to her.
        connections.UpdateAccount(new Player { Id = ann.Me!.Account, Name = "Ann", NameKey = "Ann", BannedFromBuilding = true });
        var (anns, cubes) = (Enter(ann), Enter<CubeGround>(ann));
        await Until(() => anns is { IsForeign: true, Things.Count: 0 } && cubes is { IsForeign: true, Cubes.Count: 1 });
        anns.Object.Destroy();
        cubes.Object.Destroy();
        // The foreign grounds must be gone before the second try. Had they saved their content as
        // Ann's land, her three benches would be missing below.
        await Until(() => anns.IsDestroyed && cubes.IsDestroyed);

        connections.UpdateAccount(new Player { Id = ann.Me.Account, Name = "Ann", NameKey = "Ann" });
        (anns, cubes) = (Enter(ann), Enter<CubeGround>(ann));
        // Now her land goes in: three benches beside Ben's pot, and cubes 1 and 2 beside his cube
        // at 0, which makes three cubes and not four.
        await Until(() => ben.Document(DocumentKind.Things).CountOf(ann.Me.Account) == 3 && ben.Document(DocumentKind.Cubes).Count == 3);
        await Until(() => anns.Things.Count == 3 && cubes.Cubes.Count == 3);
        Assert.Equal(2, cubes.Cubes[0]);

        // Ben's cube was at place 0 first and stays. Ann's cube for that place is in the copy of her land.
        Assert.Equal(1, CubeText.Read(KeptLands.Read(KeptLands.BeforeOthers)!)!.Single(static c => c.Number == 0).Value[0]);
    }

    /// <summary>
    /// Ann's saved land still has Ben's pot when she returns. What the room holds must win over
    /// that copy, or the pot would come back.
    /// </summary>
    [Fact]
    public async Task Things_removed_by_a_friend_while_the_host_is_away_stay_removed()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        SetTies(game, ben, Ties.Friends);
        var (anns, bens) = (Enter(ann), Enter(ben));
        Worlds.ForEach(static w => w.Step(0.02f));
        var bench = anns.Place(ThingKind.Find("bench")!, Vector3.Zero, Quaternion.Identity)!;
        var pot = bens.Place(ThingKind.Find("flower-pot")!, Vector3.One, Quaternion.Identity)!;
        await Until(() => anns.Things.Count == 2 && bens.Things.Count == 2 && anns.IsHome);
        ann.Leave();
        await Until(() => ben.Players.Count == 1);
        // Her ground goes after she has left, so it can't have heard of the removal that follows.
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

    /// <summary>
    /// Ben is sent out first so that Ann's land has a state from before anyone else changed it. A
    /// copy is made on his change: cubes are kept in KeptLands, things in a save slot.
    /// </summary>
    [Fact]
    public async Task The_hosts_land_from_before_friends_changed_it_can_be_restored()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        ben.Leave();
        await Until(() => ann.Players.Count == 1);
        var (things, cubes) = (Enter(ann), Enter<CubeGround>(ann));
        await Until(() => things.IsHome && cubes.IsHome);
        things.Place(ThingKind.Find("bench")!, Vector3.Zero, Quaternion.Identity);
        cubes.Set(1, 1);
        await Until(() => cubes.Cubes.Count == 1 && ann.Document(DocumentKind.Things).Count == 1);
        ben.Join("Room");
        await Until(() => ben.Document(DocumentKind.Cubes).Count == 1);
        // The empty value removes Ann's cube. This is the change by another player that the copy
        // has to precede.
        ben.Edit(DocumentKind.Cubes, [new DocumentEntry(1, 0, [])]);
        await Until(() => cubes.Cubes.Count == 0 && KeptLands.Names.Count == 1);
        Assert.True(cubes.Load(KeptLands.Read(KeptLands.BeforeOthers)!));
        await Until(() => ben.Document(DocumentKind.Cubes).Count == 1 && GameState.Storage.Exists("world-safes/Before others came"));
        Assert.Single(new SaveSlots<WorldRecord>("world-safes").Load("Before others came")!.jsonJSONSaveObjects);
    }

    /// <summary>
    /// Being put out ends the visit without the guest's doing. The copy is looked for after his
    /// grounds are destroyed and must hold his own work alone, not the host's bench and cube.
    /// </summary>
    [Fact]
    public async Task What_a_guest_has_built_is_saved_even_when_they_are_put_out()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        ann.Edit(DocumentKind.Things, [EntryOf(Thing("bench"))]);
        ann.Edit(DocumentKind.Cubes, [new DocumentEntry(1, 0, [1])]);
        var (things, cubes) = (Enter(ben), Enter<CubeGround>(ben));
        await Until(() => things.Things.Count == 1 && cubes.Cubes.Count == 1);
        things.Place(ThingKind.Find("flower-pot")!, Vector3.One, Quaternion.Identity);
        cubes.Set(2, 2);
        await Until(() => cubes.Cubes.Count == 2);
        ann.PutOut(ann.Players.Single(p => p.Account == ben.Me!.Account));
        await Until(() => ben.Room is null);
        things.Object.Destroy();
        cubes.Object.Destroy();
        await Until(() => things.IsDestroyed && cubes.IsDestroyed);
        Assert.Equal("flower-pot", Assert.Single(new SaveSlots<WorldRecord>("world-safes").Load("Last visit")!.jsonJSONSaveObjects).key);
        Assert.Equal(2, Assert.Single(CubeText.Read(KeptLands.Read(KeptLands.LastVisit)!)!).Number);
    }

    /// <summary>
    /// Cleo has already left when Ann clears up, so the removal can't depend on her being in the
    /// room. Ben is a friend, and what he built must survive.
    /// </summary>
    [Fact]
    public async Task The_host_can_remove_at_once_what_a_stranger_has_left_behind()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben, cleo) = await Rooms.MeetInThrees();
        SetTies(game, ben, Ties.Friends);
        var (things, cubes) = (Enter(ann), Enter<CubeGround>(ann));
        // A stranger's things don't show on a ground by default. Opening it lets Ann see and count
        // Cleo's pots.
        things.IsOpenToAll = true;
        Worlds.ForEach(static w => w.Step(0.02f));
        string house = things.Place(ThingKind.Find("bench")!, Vector3.Zero, Quaternion.Identity)!.Id;
        cubes.Set(1, 1);
        ben.Edit(DocumentKind.Things, [EntryOf(Thing("bench"))]);
        ben.Edit(DocumentKind.Cubes, [new DocumentEntry(2, 0, [1])]);
        await Until(() => things.Things.Count == 2 && cubes.Cubes.Count == 2);
        cleo.Edit(DocumentKind.Things, Enumerable.Range(0, 1000).Select(_ => EntryOf(Thing("flower-pot"))));
        cleo.Edit(DocumentKind.Cubes, Enumerable.Range(3, 190).Select(static i => new DocumentEntry(i, 0, [2])));
        // 1000 pots and the two benches make 1002; 190 cubes from place 3 on and the two at 1 and
        // 2 make 192.
        await Until(() => things.Things.Count == 1002 && cubes.Cubes.Count == 192);
        cleo.Leave();
        await Until(() => ann.Players.Count == 2);

        // The ids are collected into an array before the call, so Things is no longer being walked
        // through when it changes.
        things.TakeAway([.. things.Things.Where(things.IsStrangers).Select(static t => t.Id)]);
        cubes.TakeStrangersAway();
        await Until(() => ben.Document(DocumentKind.Things).Count == 2 && ben.Document(DocumentKind.Cubes).Count == 2);
        Assert.Equal((2, 2), (things.Things.Count, cubes.Cubes.Count));
        Assert.NotNull(things.Things[house]);
    }

    /// <summary>
    /// Follows one stranger's pots through Ann's choices: hidden, welcomed, kept after removal and
    /// hidden again. The document and the ground are checked apart because they are meant to differ
    /// here.
    /// </summary>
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

        // Ann can welcome her guest, but the guest can't welcome the host.
        Assert.Equal((true, false), (anns.CanWelcome(ben.Me!.Account), bens.CanWelcome(ann.Me!.Account)));
        BuildingGround.Welcome(anns.World, ben.Me!.Account, true);
        await Until(() => Shows(anns, 2));
        anns.KeepsRemovedThings = true;
        bens.TakeAway(pot.Id);
        await Until(() => ann.Document(DocumentKind.Things).All.Count() == 1);
        // One pot has left the document, yet two are shown: the removed one lives on in Ann's
        // ground alone.
        Assert.True(Shows(anns, 2));
        BuildingGround.Welcome(anns.World, ben.Me.Account, false);
        // Checked without waiting. Withdrawing the welcome takes effect at once and also covers
        // the kept pot.
        Assert.Empty(anns.Things);
    }

    /// <summary>
    /// Whether a thing is hidden goes by who made it, not by who changed it last.
    /// </summary>
    [Fact]
    public async Task A_friends_thing_stays_visible_after_the_host_has_moved_it_though_the_hosts_own_are_hidden()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben, cleo) = await Rooms.MeetInThrees();
        var (bens, cleos) = (Enter(ben), Enter(cleo));
        Worlds.ForEach(static w => w.Step(0.02f));
        SetTies(game, Ties.Friends, ben.Me!.Account, cleo.Me!.Account);
        cleos.HidesCreatorsThings = true;
        var bench = bens.Place(ThingKind.Find("bench")!, Vector3.Zero, Quaternion.Identity)!;
        await Until(() => Shows(cleos, 1) && ann.Document(DocumentKind.Things).Count == 1);
        // The moved bench keeps its id, so its entry replaces Ben's, while the second bench has a
        // new id and is Ann's own. Cleo's document then has two entries and her ground shows one.
        ann.Edit(DocumentKind.Things, [EntryOf(bench with { Form = bench.Form with { Place = Vector3.UnitX } }), EntryOf(Thing("bench"))]);
        await Until(() => cleo.Document(DocumentKind.Things).Count == 2 && cleos.Things[bench.Id]?.Form.Place == Vector3.UnitX);
        Assert.Single(cleos.Things);
    }

    /// <summary>
    /// Ben builds twice and Cleo once. The wait after each edit makes them arrive one by one, so
    /// that a single notice for Ben can't be due to two edits arriving together.
    /// </summary>
    [Fact]
    public async Task Each_stranger_who_builds_is_announced_once()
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

        // Cleo builds last. Once her notice is there, a second one for Ben would have had its
        // chance to appear.
        await Until(() => read.Exists(static r => r.StartsWith("\"Cleo\" builds here", StringComparison.Ordinal)));
        Assert.Single(read, static r => r.StartsWith("\"Ben\" builds here", StringComparison.Ordinal));
    }

    /// <summary>
    /// The builders have left when the server restarts and Ann alone is in the room, so their names
    /// on the things can't come from their being present.
    /// </summary>
    [Fact]
    public async Task Things_keep_their_makers_when_a_room_reopens_after_a_restart()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        string version = Guid.NewGuid().ToString();
        var (ann, ben) = await Rooms.Meet(version);
        var cleo = await Rooms.Enter("Cleo", version);
        cleo.Join("Room");
        await Rooms.Until(() => cleo.Room is not null);
        var (bens, cleos) = (ben.Me!.Account, cleo.Me!.Account);
        var anns = Enter(ann);
        // The entry's number is the id read as hexadecimal, and the two have to agree. The text
        // names no maker; the room knows the sender.
        cleo.Edit(DocumentKind.Things, [new DocumentEntry(5, 0, "000000000005 bench at=0,0,0"u8.ToArray())]);
        ben.Edit(DocumentKind.Things, [new DocumentEntry(6, 0, "000000000006 wall at=1,0,0"u8.ToArray())]);
        await Until(() => ann.Document(DocumentKind.Things).Count == 2 && anns.IsHome);

        ben.Leave();
        cleo.Leave();
        await Until(() => ann.Players.Count == 1);
        // The callback holds the restart until both clients have noticed the loss. Otherwise the
        // next wait could succeed on the old connection.
        await Rooms.Restart(() => Until(() => ann.State == ConnectionState.Reconnecting && ben.State == ConnectionState.Reconnecting));
        await Until(() => ann.State == ConnectionState.Connected && ben.State == ConnectionState.Connected && ann.Players.Count == 1);

        ben.Join("Room");
        await Until(() => ben.Room is not null && ben.Document(DocumentKind.Things).Count == 2);
        Assert.Equal([(5, cleos), (6, bens)], ben.Document(DocumentKind.Things).All.Select(static e => (e.Number, e.Maker)).Order());
    }

    /// <summary>
    /// The same picture is hung in both frames in Ben's world, so the difference at the end can
    /// only come from who placed the frame.
    /// </summary>
    [Fact]
    public async Task A_players_photo_hangs_only_in_their_own_frames()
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
        // This overload takes a finished thing and keeps its id, under which the photo was hung.
        bens.Place(own);
        await Until(() => bens.ObjectOf(own.Id) is not null && bens.ObjectOf(hers.Id) is not null);
        Assert.Equal(("diary.jpg", null), (bens.ObjectOf(own.Id)!.Get<FramedPhoto>()!.OwnPhoto, bens.ObjectOf(hers.Id)!.Get<FramedPhoto>()!.OwnPhoto));
    }

    /// <summary>
    /// Ann puts back the thing she had before removing it, still with Ben as its maker. The room
    /// must accept that maker instead of entering Ann, who sends it.
    /// </summary>
    [Fact]
    public async Task A_thing_removed_and_restored_by_the_host_keeps_its_maker()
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

        long? MakerIn(RoomsClient client) => client.Document(DocumentKind.Things)[Convert.ToInt64(id, 16)]?.Maker;
    }

    /// <summary>
    /// Two players set the same place without waiting for each other, and both must end with the
    /// same cube there. Removal is free to all: Ben takes away a cube of Ann's.
    /// </summary>
    [Fact]
    public async Task The_first_cube_at_a_place_stays_and_anybody_can_remove_it()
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
        // One hundred in a row and one at 5000; the place both have set counts once.
        await Until(() => anns.Cubes.Count == 101 && bens.Cubes.Count == 101);
        bens.Set(7, 0);
        await Until(() => anns.Cubes.Count == 100 && bens.Cubes.Count == 100);
        Assert.Equal(anns.Cubes.All, bens.Cubes.All);

        var cleo = await Rooms.Enter("Cleo", version);
        cleo.Join("Room");
        await Until(() => cleo.Room is not null);
        var cleos = Enter<CubeGround>(cleo);
        await Until(() => cleos.Cubes.Count == 100 && cleos.IsDrawn);
        Assert.Equal(anns.Cubes.All, cleos.Cubes.All);
        var floor = cleos.MiddleOf(8);
        // The ray falls from five units above the cube's middle and must hit half a unit above
        // that middle, the top face. This shows that a drawn cube can also be stood on.
        Assert.True(cleos.World.Get<PhysicsWorld>().Raycast(floor + (5f * Vector3.UnitY), -Vector3.UnitY, out var hit, 10f));
        Assert.Equal(floor.Y + 0.5f, hit.Point.Y, 2);
    }

    [Fact]
    public async Task Only_the_host_can_load_other_land_for_the_whole_room()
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
        // This text holds cube 5 with value 1. The cube is then replaced by one of value 2, so
        // that loading has to change a cube and not just add a missing one.
        string cubes = annsCubes.Text;
        annsCubes.Set(5, 0);
        await Until(() => bensCubes.Cubes.Count == 1);
        annsCubes.Set(5, 2);
        await Until(() => bensCubes.Cubes.Count == 2);

        // The header is valid, so this refusal is for the guest; the next one is for the text, as
        // the host may load.
        Assert.False(bens.Load("kobura things 2\n"));
        Assert.False(anns.Load("something else"));
        Assert.True(anns.Load(PlacedThings.Read("kobura things 1\n0123456789ab bench 1000 0 0 0 900 0 100 100 100 - 0\n0123456789ac bench 0 0 0 0 0 0 100 100 100 - 0\n")!, keeps: false));
        Assert.True(annsCubes.Load(cubes));
        await Until(() => Shows(bens, 2) && annsCubes.Text == cubes && bensCubes.Cubes.All.SequenceEqual(annsCubes.Cubes.All));
        Assert.Null(bens.Things[pot.Id]);
        // A line on Ben's ground names Ann as maker, while her own ground leaves her out. That
        // part is cut away before comparing.
        Assert.Equal(Lines(anns), Lines(bens).Select(l => l.Replace($" by={ann.Me!.Account}", "", StringComparison.Ordinal)));
    }

    /// <summary>
    /// With keeps false the loaded benches belong to the room alone. Ann's saved land stays as it
    /// was, even after she has come back to the room and left its ground again.
    /// </summary>
    [Fact]
    public async Task Land_loaded_without_keeping_it_never_becomes_the_hosts_own()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben) = await Rooms.Meet(Guid.NewGuid().ToString());
        var (anns, bens) = (Enter(ann), Enter(ben));
        Worlds.ForEach(static w => w.Step(0.02f));
        string pot = anns.Place(ThingKind.Find("flower-pot")!, Vector3.Zero, Quaternion.Identity)!.Id;
        await Until(() => Shows(bens, 1) && anns.IsHome);
        Assert.True(anns.Load(PlacedThings.Read("kobura things 1\n0123456789ab bench 1000 0 0 0 900 0 100 100 100 - 0\n0123456789ac bench 0 0 0 0 0 0 100 100 100 - 0\n")!, keeps: false));
        await Until(() => Shows(bens, 2));
        ann.Leave();
        await Until(() => ben.Players.Count == 1);
        anns.Object.Destroy();
        await Until(() => anns.IsDestroyed);

        ann.Join("Room");
        await Until(() => ann.Room is not null);
        anns = Enter(ann);
        // The room still holds the loaded benches, and her new ground treats them as foreign,
        // which keeps them out of her own save.
        await Until(() => Shows(anns, 2) && anns.IsForeign);
        anns.Object.Destroy();
        await Until(() => anns.IsDestroyed);
        var alone = Lay(game.World);
        game.World.Run(0.1f);
        Assert.Equal(pot, alone.Things.Single().Id);
    }

    /// <summary>
    /// A thing can be listed before its object exists, so both are asked for.
    /// </summary>
    private static bool Shows(BuildingGround ground, int things) => ground.Things.Count == things && ground.Things.All(t => ground.ObjectOf(t.Id) is not null);

    private static IEnumerable<string> Lines(BuildingGround ground) => ground.Things.Select(static t => t.ToText()).Order();

    /// <summary>
    /// A thing that no ground knows yet, with a new id at each call. Its maker is 0; once it is
    /// sent through Edit, it belongs to the client that sent it.
    /// </summary>
    private static PlacedThing Thing(string kind) => new(PlacedThing.NewId(), ThingKind.Find(kind)!, new Form(Vector3.One, Quaternion.Identity, Vector3.One), 0);

    /// <summary>
    /// Turns a thing into what the room stores. The number is the id read as hexadecimal, so
    /// 000000000010 becomes 16, and the same id addresses the same entry in later edits.
    /// </summary>
    private static DocumentEntry EntryOf(PlacedThing thing) => new(Convert.ToInt64(thing.Id, 16), 0, Encoding.UTF8.GetBytes(thing.ToText()));

    private static BuildingGround Lay(World world) => world.Create("Ground").Add<BuildingGround>();

    private BuildingGround Enter(RoomsClient client) => Enter<BuildingGround>(client);
}
