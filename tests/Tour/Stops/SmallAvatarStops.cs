/*
 * Shows the YH edition in one pass: gifts, progress, shop, treasure wheel, wardrobe and the own
 * island. The stop starts the edition itself and waits for the footer before it clicks anything.
 * At the end it begins the QZ edition and awaits its start, so the tour doesn't stay in YH.
 */
using Kobura.Game.Start;
using Kobura.Stage;

namespace Kobura.Tour;

internal static class SmallAvatarStops
{
    [Stop(96)]
    public static void SmallAvatar(Guide g)
    {
        EditionStart.Begin(GameState.World, AllStaticMemberVariable.GAME_SET.YH);
        g.Until(static () => GameState.World.Interface.Screen<MimzuFooterNavigationManager>() is not null, "the footer");
        g.Watch(2f);
        g.Picture("small-gifts-ready");
        g.Click("collect-gifts");
        g.Watch(2f);
        g.Picture("small-gifts-collected");
        g.Click("Progress");
        g.Click("tab-small-gifts");
        g.Watch(1f);
        g.Picture("small-gifts");
        g.Click("tab-week-board");
        g.Watch(1f);
        g.Picture("small-week-board");
        g.Click("You");
        g.Click("tab-small-shop");
        g.Watch(1f);
        g.Picture("small-shop");
        g.Click("buy-UNLOCK_OUTFIT");
        g.Click("yes");
        g.Watch(1.5f);
        g.Picture("small-shop-bought");
        g.Click("Treasure wheel");
        g.Watch(0.5f);
        g.Click("spin");
        // With the next wait, 13.5 seconds pass between the spin and the stop. Three more follow
        // before the picture of the prize.
        g.Watch(12f);
        g.Watch(1.5f);
        g.Click("stop");
        g.Watch(3f);
        g.Picture("small-roulette-won");
        g.Click("tab-looks");
        g.Watch(2f);
        g.Picture("small-wardrobe");
        g.Click("Face");
        g.Click("eyes-3");
        g.Click("face-4");
        // The colour is chosen through the list's index, without clicks on its entries.
        var colors = GameState.World.Interface.Find<Kobura.Engine.DropDown>("eye-color")!;
        colors.Index = 1;
        g.Watch(1f);
        g.Picture("small-face");
        g.Click("dye-parts");
        g.Watch(1f);
        g.Picture("small-dyes");
        g.Click("Play");
        g.Watch(2f);
        g.Picture("small-islands");
        g.Click("Your island");
        // The map display shows that the island has been entered; the wait after it gives the
        // scene time before the picture.
        g.Until(static () => GameState.World.Interface.Screen<Kobura.Game.Player.MapHud>() is not null, "the own island");
        g.Watch(3f);
        g.Picture("small-own-island");
        EditionStart.Begin(GameState.World, AllStaticMemberVariable.GAME_SET.QZ);
        g.AwaitStart();
    }
}
