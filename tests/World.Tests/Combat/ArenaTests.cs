/*
 * Checks that the paths of students avoid the arena, by asking for the same way twice: once
 * without limits and once with the areas that a student's agent may enter.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Combat;
using Kobura.Game.Npc;
using Kobura.Stage;
using Xunit;

namespace Kobura.GameTests.Combat;

public sealed class ArenaTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Students_stay_out_of_the_line_of_fire()
    {
        var world = _game.World;
        world.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ_PARTY);
        world.Run(0.5f);
        var arena = world.First<ArenaField>()!;
        var (middle, outside) = (arena.Transform.Position, arena.Transform.Point(new Vector3(0f, 0f, 22f)));
        var student = world.All<Mind>().First(static m => m.Nature == Nature.Student).Object.Get<NavAgent>()!;
        // Shows that a way into the middle exists at all. Without this, the next check would also
        // pass if the arena were simply cut off.
        Assert.Equal(NavPathState.Complete, world.Get<Navigation>().FindPath(outside, middle, []));
        Assert.NotEqual(NavPathState.Complete, world.Get<Navigation>().FindPath(outside, middle, [], student.Areas));
    }
}
