/*
 * Checks how Ann's game, which is the World here, treats things and cubes that Ben's game edits
 * into the shared documents. Each test lets the two meet on the meadow, sends edits as Ben and
 * waits until Ann's world shows the result. A placed thing travels as its text in UTF-8, under the
 * number that its hexadecimal id spells; an empty value removes it. Meet, Move, Block, Until and
 * RunFor come from the base class.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Text;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Protocol.Rooms;
using Kobura.Server.Rooms;
using Kobura.Stage.Things;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

public sealed class BuildingGroundClaimsTests(RoomsFixture rooms) : GreedyGame(rooms)
{
    /// <summary>
    /// Ben sends 2.5 moves a second. Close to Ann, at 0.6, at most 1.5 of them may show in a
    /// second; 9 away from her, most come through. The third case puts a student 0.6 from the
    /// distant thing, which must slow it down just as Ann does.
    /// </summary>
    [Theory]
    [InlineData(0.6f, 0.4, 1.5)]
    [InlineData(9f, 1.7, 3)]
    [InlineData(9f, 0.4, 1.5, true)]
    public async Task A_built_thing_that_keeps_moving_moves_slowly_beside_people(float far, double leastPerSecond, double mostPerSecond, bool isAtStudent = false)
    {
        await Meet(MeadowMap);
        var ground = World.First<BuildingGround>()!;
        Ann.Transform.Position = ground.Transform.Position;
        Move(ground.Transform.Position - new Vector3(0f, 0f, 1f));
        if (isAtStudent)
        {
            World.Spawn("people/girl", ground.Transform.Position - new Vector3(0f, 0f, far - 0.6f));
        }

        var post = new PlacedThing(PlacedThing.NewId(), ThingKind.Find("flower-pot")!, new Form(default, Quaternion.Identity, Vector3.One), 0);
        var seen = new List<Vector3>();
        double begun = World.Time.RealNow;
        // Differs from step 0, so the first edit goes out at once.
        int last = -1;
        await RunFor(8f, () =>
        {
            // Numbers the steps of 0.4 seconds in real time: after 1 second it is 2. One edit is
            // sent for each new number.
            int now = (int)((World.Time.RealNow - begun) / 0.4);
            if (now != last)
            {
                // Swings between two places 0.2 apart, so each edit is a real move. The id stays,
                // so it is one thing that moves and not many.
                var moved = post with { Form = post.Form with { Place = new Vector3(0f, 0.5f, -far - (now % 2 * 0.2f)) } };
                BensGame.Edit(DocumentKind.Things, [new DocumentEntry(Convert.ToInt64(post.Id, 16), 0, Encoding.UTF8.GetBytes(moved.ToText()))]);
            }

            last = now;
            // Counts only changes of place; the first appearance counts as one.
            if (ground.ObjectOf(post.Id) is { } it && (seen.Count == 0 || seen[^1] != it.Transform.Position))
            {
                seen.Add(it.Transform.Position);
            }
        });
        Assert.InRange(seen.Count / (World.Time.RealNow - begun), leastPerSecond, mostPerSecond);
    }

    [Fact]
    public async Task Blocking_a_player_removes_the_players_walls()
    {
        await Meet(MeadowMap);
        var ground = World.First<BuildingGround>()!;
        var wall = new PlacedThing(PlacedThing.NewId(), ThingKind.Find("wall")!, new Form(Vector3.Zero, Quaternion.Identity, Vector3.One), 0);
        BensGame.Edit(DocumentKind.Things, [new DocumentEntry(Convert.ToInt64(wall.Id, 16), 0, Encoding.UTF8.GetBytes(wall.ToText()))]);
        // Without this wait, the last check could pass before the wall has ever arrived.
        await Until(() => ground.ObjectOf(wall.Id) is not null);
        await Block();
        await Until(() => ground.ObjectOf(wall.Id) is null);
    }

    [Fact]
    public async Task A_giant_lighthouse_moves_a_player_who_stands_in_its_place_beside_it()
    {
        await Meet(MeadowMap);
        var at = Ann.Transform.Position;
        // The largest size allowed, with its foot on the ground exactly where Ann stands.
        var tower = new PlacedThing(PlacedThing.NewId(), ThingKind.Find("lighthouse")!, new Form(at with { Y = 0f }, Quaternion.Identity, new Vector3(PlacedThing.MostSize)), 0);
        BensGame.Edit(DocumentKind.Things, [new DocumentEntry(Convert.ToInt64(tower.Id, 16), 0, Encoding.UTF8.GetBytes(tower.ToText()))]);
        await Until(() => Vector3.Distance(Ann.Transform.Position with { Y = 0f }, at) > 40f);
        // Gives her time to fall. The height then shows that she stands on the ground and not on
        // top of the tower.
        World.Run(3f);
        Assert.InRange(Ann.Transform.Position.Y, -0.5f, 3f);
    }

    [Fact]
    public async Task A_player_on_a_bridge_stays_there_while_others_dye_it_or_build_elsewhere()
    {
        await Meet(MeadowMap);
        var ground = World.First<BuildingGround>()!;
        var place = Ann.Transform.Position + new Vector3(6f, 0f, 6f);
        var bridge = Thing("bridge", place);
        await Place(bridge);
        Ann.Transform.Position = place + Vector3.UnitY;
        World.Run(1f);
        var stands = Ann.Transform.Position;
        // Proves that the bridge carries her. On the ground beside it, the later comparison would
        // mean nothing.
        Assert.InRange(stands.Y - place.Y, 0.4f, 1f);
        await Place(Thing("stool", place - new Vector3(12f, 0f, 0f)));
        // The same id with another colour, so this edit replaces the bridge below her feet.
        await Place(bridge with { Form = bridge.Form with { Color = Color.White } });
        World.Run(1f);
        Assert.True(Vector3.Distance(stands, Ann.Transform.Position) < 0.1f, $"{stands} {Ann.Transform.Position}");

        static PlacedThing Thing(string kind, Vector3 at) => new(PlacedThing.NewId(), ThingKind.Find(kind)!, new Form(at, Quaternion.Identity, Vector3.One), 0);

        // Waits for the colour as well, because a dyed bridge has an object already and the first
        // condition alone would hold at once.
        Task Place(PlacedThing thing)
        {
            BensGame.Edit(DocumentKind.Things, [new DocumentEntry(Convert.ToInt64(thing.Id, 16), 0, Encoding.UTF8.GetBytes(thing.ToText()))]);
            return Until(() => ground.ObjectOf(thing.Id) is not null && ground.Things[thing.Id]?.Form.Color == thing.Form.Color);
        }
    }

    [Fact]
    public async Task Cubes_of_a_blocked_player_neither_lift_nor_shut_in_the_player()
    {
        await Meet(MeadowMap);
        var ground = World.Create("Cubes").Add<CubeGround>();
        // The shift by half a cube puts Ann in the middle of a cube's square and not on an edge.
        ground.Transform.Position = Ann.Transform.Position - new Vector3(0.5f, 0f, 0.5f);
        float floor = Ann.Transform.Position.Y;
        // The middle column of the lowest layer, where Ann stands, and the cube with the next
        // number.
        int feet = CubeGrid.NumberOf(CubeGrid.SideCubes / 2, 0, CubeGrid.SideCubes / 2), beside = feet + 1;
        BensGame.Edit(DocumentKind.Cubes, [new DocumentEntry(feet, 0, [5])]);
        // Being lifted by one cube shows that Ben's edit has arrived and counts, before he is
        // blocked.
        await Until(() => Ann.Transform.Position.Y > floor + 0.9f);
        await Block();
        await Until(() => Ann.Transform.Position.Y < floor + 0.1f);
        BensGame.Edit(DocumentKind.Cubes, [new DocumentEntry(beside, 0, [5])]);
        // Ben's document has both cubes, while Ann's ground must show neither.
        await Until(() => BensGame.Document(DocumentKind.Cubes).Count == 2);
        Assert.Equal(0, ground.Cubes.Count);

        // Ann can put a cube of her own where Ben's hidden one is.
        ground.Set(beside, 6);
        // Her cube must appear in her own game and also replace the value in Ben's document.
        await Until(() => ground.Cubes[beside] == 6 && BensGame.Document(DocumentKind.Cubes)[beside] is { Value: [6] });
    }

    [Fact]
    public async Task A_cube_below_a_players_feet_doesnt_lift_the_player_onto_the_roof()
    {
        await Meet(MeadowMap);
        World.Create("Cubes").Add<CubeGround>().Transform.Position = Ann.Transform.Position - new Vector3(0.5f, 0f, 0.5f);
        float floor = Ann.Transform.Position.Y;
        // The second cube is four layers above the first, which leaves room for Ann between them.
        var (feet, roof) = (CubeGrid.NumberOf(CubeGrid.SideCubes / 2, 0, CubeGrid.SideCubes / 2), CubeGrid.NumberOf(CubeGrid.SideCubes / 2, 4, CubeGrid.SideCubes / 2));
        BensGame.Edit(DocumentKind.Cubes, [new DocumentEntry(feet, 0, [5]), new DocumentEntry(roof, 0, [5])]);
        await Until(() => Ann.Transform.Position.Y > floor + 0.9f);
        // Exactly one cube higher: she stands on the lower cube, not on the one above her head.
        Assert.Equal(floor + 1f, Ann.Transform.Position.Y, 0.1f);
    }

    [Fact]
    public async Task Removed_things_are_freed_from_memory()
    {
        await Meet(MeadowMap);
        var bench = new PlacedThing(PlacedThing.NewId(), ThingKind.Find("bench")!, new Form(Vector3.Zero, Quaternion.Identity, Vector3.One), 0);
        long number = Convert.ToInt64(bench.Id, 16);
        BensGame.Edit(DocumentKind.Things, [new DocumentEntry(number, 0, Encoding.UTF8.GetBytes(bench.ToText()))]);
        await Until(() => Shown(bench.Id).IsAlive);
        // Only a weak reference is kept, so the test itself doesn't hold the object in memory.
        var shown = Shown(bench.Id);
        // The empty value removes the bench from the document.
        BensGame.Edit(DocumentKind.Things, [new DocumentEntry(number, 0, [])]);
        await Until(() => !Shown(bench.Id).IsAlive);
        World.Run(2f);
        GC.Collect();
        Assert.False(shown.IsAlive);

        // Inlined, the strong reference could stay in the test's own stack frame, and the
        // collector would keep the object. For a missing object the reference holds null, so
        // IsAlive is false.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference Shown(string id) => new(World.First<BuildingGround>()!.ObjectOf(id));
    }
}
