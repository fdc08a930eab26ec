/*
 * Builds with the in-game builder on several grounds and takes pictures of its catalogue, its
 * tools and the results. The stops are methods marked with an order number, and each goes from the
 * start menu into a place and finally back, through Leave or AwaitStart. They share the game's
 * saved state: GreenAgain looks at what Green has built, so it must run after it, and the
 * catalogue remembers its last section from one stop to the next.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Tour;

internal static class BuilderStops
{
    [Stop(60)]
    public static void Meadow(Guide g)
    {
        g.Click("Places");
        g.Click("Wide meadow");
        g.Until(static () => GameState.World.Find("MainCamera") is not null, "the meadow");
        g.Watch(1f);
        g.Watch(6f);
        g.Picture("meadow");
        // Sets the avatar down at a fixed spot instead of walking there, so that the things built
        // next stand in the same surroundings in each run.
        Avatar.Own(GameState.World)!.Transform.Position = new Vector3(0f, 0.1f, -20f);
        g.Watch(1f);
        g.Click("build");
        g.Watch(3f);
        g.Picture("builder-departments");
        g.Click("Home");
        g.Click("Seats");
        g.Click("bench");
        g.Watch(4f);
        g.Picture("builder-move");
        // The arrow keys act on the chosen tool: here they move the bench, and after the click on
        // "Turn" they turn it.
        g.Press(Key.Right);
        g.Press(Key.Right);
        g.Click("Turn");
        g.Press(Key.Left);
        g.Press(Key.Left);
        g.Picture("builder-turn");
        g.Click("Size");
        // The colour's button goes by its hex code, so the name is taken from the palette and
        // stays right if the colour changes.
        g.Click(Palette.Sky.ToHex());
        g.Picture("builder-size");
        // One click for each level entered above: from "Seats" to "Home", then from "Home" to the
        // departments, where "House" can be found.
        g.Click("catalogue-back");
        g.Click("catalogue-back");
        g.Click("House");
        g.Click("Walls");
        g.Click("wall");
        g.Watch(2f);
        g.Picture("builder-patterns");
        g.Click("bricks");
        g.Click("copy");
        g.Click("any-color");
        g.Watch(1f);
        g.Picture("builder-colors");
        g.Click("Houses and ruins");
        g.Click("Sunny courtyard");
        g.Watch(2f);
        g.Picture("builder-ruins");
        g.Click("Placed things");
        g.Watch(1f);
        g.Picture("builder-log");
        g.Click("close");
        g.Picture("meadow-furnished");
        g.Leave();
    }

    [Stop(61)]
    public static void Green(Guide g)
    {
        // Clears the remembered section, as an earlier stop may have left the catalogue deep in
        // another one, and the pictures would then depend on which stops ran before.
        GameState.World.Get<BuilderMemory>().CatalogueSection = ("", "");
        g.Click("Builder");
        g.Picture("builder-menu");
        g.Click("Builder's green");
        g.Until(static () => GameState.World.Interface.Screen<BuilderScreen>() is not null, "the builder");
        g.Watch(5f);
        g.Click("Houses and ruins");
        g.Click("Cottage");
        g.Watch(4f);
        g.Picture("builder-above");
        g.Click("view");
        g.Watch(2f);
        g.Picture("builder-on-foot");
        g.Click("close");
        // The sofa comes with the cottage placed above, so this finds one only after that click
        // has taken effect. The avatar is put beside it, not on it: for a sofa at (10, 0, 5) that
        // is (10.3, 0.1, 3.8), near enough for the key below.
        var sofa = GameState.World.First<BuildingGround>()!.Things.First(static t => t.Kind.Name == "sofa");
        Avatar.Own(GameState.World)!.Transform.Position = sofa.Form.Place + new Vector3(0.3f, 0.1f, -1.2f);
        g.Watch(2f);
        g.Press(Key.E);
        g.Watch(4f);
        g.Picture("house-inside");
        g.Leave();
    }

    /// <summary>Takes a picture of what the stop <see cref="Green"/> has built. It should still be there.</summary>
    [Stop(61)]
    public static void GreenAgain(Guide g)
    {
        g.Click("Builder");
        g.Click("Builder's green");
        g.Until(static () => GameState.World.Interface.Screen<BuilderScreen>() is not null, "the builder");
        g.Watch(5f);
        g.Picture("green-again");
        g.Click("close");
        g.Leave();
    }

    [Stop(62)]
    public static void Lands(Guide g)
    {
        g.Click("Builder");
        g.Click("Cube land");
        g.Until(static () => GameState.World.Find("MainCamera") is not null, "Cube land");
        g.Watch(4f);
        g.Click("build");
        g.Watch(1f);
        g.Click("lands");
        g.Watch(1f);
        g.Picture("lands");
        g.Click("Castle");
        g.Watch(4f);
        g.Picture("land-castle");
        g.Click("lands");
        g.Click("Hills");
        // "Castle" above goes in without a question, but "Hills", chosen on top of it, has to be
        // confirmed.
        g.Click("yes");
        g.Watch(4f);
        Avatar.Own(GameState.World)!.Transform.Position = new Vector3(0f, 9f, -6f);
        g.Watch(2f);
        g.Picture("land-hills");
        g.Click("close");
        g.Leave();
    }

    [Stop(63)]
    public static void Bench(Guide g)
    {
        GameState.World.Get<BuilderMemory>().CatalogueSection = ("", "");
        // Enters the workbench by a direct call and not through a menu, so the section is cleared
        // first and the screen itself is awaited.
        Game.Customization.Handmade.Workbench.Go(GameState.World);
        g.Until(static () => GameState.World.Interface.Screen<Game.Customization.Handmade.WorkbenchScreen>() is not null, "the workbench");
        g.Watch(2f);
        // Clicks the five in this order, each on what the one before has opened.
        Array.ForEach(["Small parts", "Figures", "star", "TEXTURE_4", "choose-pattern"], g.Click);
        g.Watch(1f);
        g.Picture("workbench");
        g.Click("close");
        g.AwaitStart();
    }

    [Stop(64)]
    public static void Town(Guide g)
    {
        g.Click("Places");
        g.Click("School town");
        g.Until(static () => GameState.World.Find("MainCamera") is not null, "the town");
        g.Watch(5f);
        g.Click("build");
        // Opens the list of placed things before anything is built here, then goes on to the
        // catalogue from there.
        g.Click("Placed things");
        g.Click("Houses and ruins");
        g.Click("Tower");
        g.Watch(3f);
        g.Picture("town-builder");
        g.Click("close");
        g.Leave();
    }
}
