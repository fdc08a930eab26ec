/*
 * Checks that things placed on a building ground are kept when the ground is laid again, and that
 * players in one room end up with the same things. Lay makes a ground in a world, and Enter gives
 * a client a world of its own with such a ground. The list of worlds ties these together: Until
 * steps all of them while it waits, and Dispose ends them. The fixture for the rooms is shared by
 * the tests of the class.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Places.Building;
using Kobura.GameTests.Multiplayer;
using Kobura.Protocol.Rooms;
using Xunit;

namespace Kobura.GameTests.Builder;

public sealed class BuildingGroundTests(RoomsFixture rooms) : IClassFixture<RoomsFixture>, IDisposable
{
    private readonly List<World> _worlds = [];

    public void Dispose() => _worlds.ForEach(static w => w.Dispose());

    [Fact]
    public void What_was_placed_is_there_again_after_a_restart()
    {
        using var game = new GameFixture(new Catalogue(typeof(Model).Assembly));
        var ground = Lay(game.World);
        game.World.Run(0.1f);
        var bench = ground.Place(ThingKind.Find("bench")!, new Vector3(50f, 0f, 0f), Quaternion.Identity)!;
        // The place asked for was 50 m out, and the ground brings it back to 20.
        Assert.Equal(20f, bench.Form.Place.X, 2);
        new EditedThing(ground, bench.Id) { Form = bench.Form with { Place = new Vector3(2f, 0f, 3f), Color = Color.Black } }.Settle();
        // The restart is played by destroying the ground and laying a new one in the same world,
        // so the things must come from what was stored and not from the old component.
        ground.Object.Destroy();
        game.World.Run(0.1f);

        ground = Lay(game.World);
        game.World.Run(0.2f);
        Assert.Equal(bench.Form with { Place = new Vector3(2f, 0f, 3f), Color = Color.Black }, ground.Things.Single().Form);
        Assert.Equal(new Vector3(2f, 0f, 3f), ground.Shown(bench.Id)!.Transform.Position);
    }

    [Fact]
    public async Task Others_see_it_and_who_comes_late_gets_everything_in_pieces()
    {
        using var game = new GameFixture(new Catalogue(typeof(Model).Assembly));
        string version = Guid.NewGuid().ToString();
        var (ann, ben) = await rooms.Meet(version);
        var anns = Enter(ann);
        anns.World.Step(0.02f);
        var kind = ThingKind.Find("flower-pot")!;
        for (int i = 0; i < 120; i++)
        {
            // Sets out 12 columns and 10 rows, 1 m apart: number 25 goes to x 1, z 2, as the
            // division is a whole-number one.
            anns.Place(kind, new Vector3(i % 12, 0f, i / 12), Quaternion.Identity);
        }

        var bens = Enter(ben);
        await Until(() => Shows(bens, 120));
        var mine = bens.Place(kind, Vector3.Zero, Quaternion.Identity)!;
        var hers = anns.Things.First();
        bens.World.Do(new TakeThingAway(mine.Id));
        // Ben's calls ask to remove a pot of Ann's and hand her a list without things. Ann's
        // things must withstand both, which the comparisons at the end show.
        ben.Call(CallTarget.Others, "take thing away", [hers.Id]);
        ben.Call(CallTarget.Others, "give things", [ann.Me!.Number, 0, "kobura things 1\n"]);
        new EditedThing(anns, hers.Id) { Form = hers.Form with { Size = new Vector3(2f) } }.Settle();
        await Until(() => bens.Things[hers.Id]!.Form.Size.X == 2f);

        var cleo = await rooms.Enter("Cleo", version);
        cleo.Join("Room");
        await Until(() => cleo.Room is not null);
        var cleos = Enter(cleo);
        // Cleo comes when the pots are long placed. The count is 120 and not 121, because Ben's
        // own pot was taken away again.
        await Until(() => Shows(cleos, 120));
        Assert.Equal(Lines(anns), Lines(bens));
        Assert.Equal(Lines(anns), Lines(cleos));
    }

    /// <summary>
    /// Asks for the entry and for its object in the world, since the list can be complete before
    /// everything is shown.
    /// </summary>
    private static bool Shows(BuildingGround ground, int things) => ground.Things.Count == things && ground.Things.All(t => ground.Shown(t.Id) is not null);

    /// <summary>
    /// Sorted, because the order in which things arrive may differ between players.
    /// </summary>
    private static IEnumerable<string> Lines(BuildingGround ground) => ground.Things.Select(static t => t.ToText()).Order();

    private static BuildingGround Lay(World world) => world.Create("Ground").Add<BuildingGround>();

    private BuildingGround Enter(RoomsClient client)
    {
        var world = new World(new Catalogue(typeof(Model).Assembly));
        _worlds.Add(world);
        // The client is shared before the ground is laid, so the ground finds the connection there
        // when it starts.
        world.Get<RoomDeeds>().Share(client);
        return Lay(world);
    }

    /// <summary>
    /// The worlds are stepped before the condition is checked, since otherwise they would stand
    /// still during the wait.
    /// </summary>
    private Task Until(Func<bool> holds) => rooms.Until(() =>
    {
        _worlds.ForEach(static w => w.Step(0.02f));
        return holds();
    });
}
