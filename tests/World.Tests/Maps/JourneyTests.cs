/*
 * Checks what remains of places after the player has left them. One test travels back and forth
 * and uses weak references to see that the components of left maps can be collected. The other
 * counts how often an area is modelled, to see that a recent place is reused and one left long ago
 * is not.
 */
using System.Runtime.CompilerServices;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Stage;
using Kobura.Stage.Models;
using Xunit;

namespace Kobura.GameTests.Maps;

public sealed class JourneyTests
{
    private const int Journeys = 4;

    [Fact]
    public void Nothing_of_a_map_stays_in_memory_once_the_player_has_left_it()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var left = new List<(string Name, WeakReference Thing)>();
        for (int i = 0; i < Journeys; i++)
        {
            left.AddRange(Visit(game.World, AllStaticMemberVariable.SCENE_GIRL_QZ));
            left.AddRange(Visit(game.World, AllStaticMemberVariable.GET_SCENE_NAME_START_SCREEN()));
        }

        // Leaves the last start screen as well, whose things are also on the list. The result is
        // dropped because this visit is still current.
        Visit(game.World, AllStaticMemberVariable.GET_SCENE_NAME_START_SCREEN());
        GC.Collect();
        // Objects with finalizers outlast the first collection until those have run, so a second
        // one follows.
        GC.WaitForPendingFinalizers();
        GC.Collect();
        // Without this, a visit that found nothing would let the next check pass on an empty list.
        Assert.True(left.Count > 1000);
        Assert.Empty(left.Where(static l => l.Thing.IsAlive).Select(static l => l.Name).Distinct());
    }

    [Fact]
    public void A_place_is_not_modelled_again_for_a_player_who_soon_returns()
    {
        using var game = new GameFixture();
        int modelled = 0;
        var home = new AreaSet(default, new Area("Home", _ => modelled++));
        Enter(home);
        Enter(new AreaSet(default, new Area("Away", static _ => { })));
        Enter(home);
        Assert.Equal(1, modelled);

        // Four other places in a row are enough to push Home out, so the count rises to 2, whereas
        // one place in between left it at 1.
        for (int i = 0; i < 4; i++)
        {
            Enter(new AreaSet(default, new Area("Away", static _ => { })));
        }

        Enter(home);
        Assert.Equal(2, modelled);

        // ToList draws the whole sequence, so the build is carried through to its end.
        void Enter(AreaSet place) => Assert.NotEmpty(place.Build(game.World.ActiveScene).ToList());
    }

    // This is a method of its own, so that no variable holds on to the things of the map.
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static List<(string Name, WeakReference Thing)> Visit(World world, string scene)
    {
        world.EnterScene(scene);
        world.Run(1f);
        // Takes the components of the active scene alone, as things of other scenes may rightly
        // live on. A name and a weak reference are kept, neither of which holds the component.
        return [.. world.Roots.Where(r => r.Scene == world.ActiveScene).SelectMany(static r => r.Tree())
            .SelectMany(static o => o.Components).Select(static c => ($"{c.GetType().Name} of {c.Object.Name}", new WeakReference(c)))];
    }
}
