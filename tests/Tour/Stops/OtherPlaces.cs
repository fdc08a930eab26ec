/*
 * Visits places outside the school, and one other edition, for pictures of what is special there:
 * an island, a slide and animal disguise, an arena and an energy blast. The place visits click
 * through the Places menu, wait for the scene, act and leave. Where walking would take long or not
 * reach, the avatar's position is set directly, mostly from points local to the object shown. The
 * edition visit is different: it switches the game over and doesn't switch back.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Interactions;
using Kobura.Game.Places.Maps;
using Kobura.Game.Player;
using Kobura.Game.Start;
using Kobura.Stage;

namespace Kobura.Tour;

internal static class OtherPlaces
{
    [Stop(50)]
    public static void Island(Guide g)
    {
        g.Click("Places");
        g.Watch(2f);
        g.Picture("places");
        g.Click("Lighthouse island");
        g.Until(static () => GameState.World.Find("MainCamera") is not null, "the island");
        g.Picture("island");
        g.Leave();
    }

    [Stop(51)]
    public static void Slide(Guide g)
    {
        g.Click("Places");
        g.Click("Lighthouse island");
        // The wait covers both objects because the lines below use them without a null check.
        g.Until(static () => GameState.World.First<SlideTop>() is not null && Avatar.Own(GameState.World) is not null, "the slide");
        g.Watch(3f);
        var slide = GameState.World.First<SlideTop>()!;
        var avatar = Avatar.Own(GameState.World)!.Object;
        avatar.Transform.Position = slide.Transform.Point(new Vector3(4f, 1f, 5.5f));
        g.Watch(1f);
        g.Picture("slide-below");
        var (top, _, way) = slide.Rider(0f, 0f);
        // Rider at 0 gives the top of the slide and its direction, so top minus way is a step
        // behind the edge. The player walks there first and is then put on the top itself.
        g.WalkTo(top - way);
        g.Picture("slide-top");
        avatar.Transform.Position = top;
        // Four pictures, 1.1 seconds apart, catch the ride at different heights.
        for (int i = 0; i < 4; i++)
        {
            g.Watch(1.1f);
            g.Picture($"slide-{i + 1}");
        }

        // The slide bars walking while it lasts, so the end is seen from the bar being lifted and
        // not from a guessed duration.
        g.Until(() => Engagements.Of(avatar).Can(Bars.Walking), "the end of the slide");
        g.Watch(0.3f);
        g.Picture("slide-end");
        avatar.Transform.Position = slide.Transform.Point(new Vector3(4f, 1f, 5.5f));
        g.Press(Key.Digit2);
        g.Press(Key.Digit3);
        g.Press(Key.Digit1);
        g.Click("Be an animal");
        g.Click("Wolf");
        g.Click("White");
        // The walk below should show the wolf, so it waits until the disguise really hides the
        // avatar.
        g.Until(() => Disguise.HidesAsAnimal(avatar), "the wolf");
        g.Watch(3f);
        g.WalkTo(slide.Transform.Point(new Vector3(-4f, 0.9f, 5.5f)));
        g.Picture("wolf");
        g.Leave();
    }

    [Stop(52)]
    public static void Arena(Guide g)
    {
        g.Click("Places");
        g.Click("Evening fair");
        g.Until(static () => GameState.World.First<ArenaField>() is not null && Avatar.Own(GameState.World) is not null, "the arena");
        g.Watch(3f);
        var avatar = Avatar.Own(GameState.World)!.Object;
        avatar.Transform.Position = GameState.World.First<ArenaField>()!.Transform.Point(new Vector3(12f, 0.1f, 0f));
        g.Watch(2f);
        g.Picture("arena");
        g.Leave();
    }

    [Stop(53)]
    public static void Energy(Guide g)
    {
        g.Click("Places");
        g.Click("Wide meadow");
        g.Until(static () => GameState.World.Find("MainCamera") is not null && Avatar.Own(GameState.World) is not null, "the meadow");
        g.Watch(3f);
        // Starts the blast on the component itself, without a key or menu. It gathers for a while,
        // so the first picture comes well before the wave exists.
        Avatar.Own(GameState.World)!.Object.Get<EnergyBlast>()!.Gather();
        g.Watch(9f);
        g.Picture("energy-gathers");
        g.Until(static () => GameState.World.First<BlastWave>() is not null, "the energy blast");
        g.Watch(0.25f);
        g.Picture("energy-blast");
        g.Leave();
    }

    /// <summary>
    /// The game is still in the VW edition when this ends, so a stop run after it would start from
    /// there.
    /// </summary>
    [Stop(1000)]
    public static void OtherEdition(Guide g)
    {
        EditionStart.Begin(GameState.World, AllStaticMemberVariable.GAME_SET.VW);
        g.Until(static () => GameState.World.Interface.Screen<MimzuFooterNavigationManager>() is not null, "the footer");
        g.Picture("other-edition");
        g.Click("You");
        g.Picture("other-edition-panel");
    }
}
