/*
 * Shows the mushroom island from arrival to a beaten monster. It switches the game to another
 * edition, enters the island from that edition's menu, tries the bag, then sets up a fight by
 * moving avatar and monster itself. At the end it switches back to the QZ edition and waits for
 * the start, so that later stops find the usual menu.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Island;
using Kobura.Game.Player;
using Kobura.Game.Start;
using Kobura.Stage;

namespace Kobura.Tour;

internal static class IslandStops
{
    [Stop(97)]
    public static void MushroomIsland(Guide g)
    {
        EditionStart.Begin(GameState.World, AllStaticMemberVariable.GAME_SET.YH);
        g.Until(static () => GameState.World.Interface.Screen<MimzuFooterNavigationManager>() is not null, "the footer");
        g.Watch(2f);
        g.Click("collect-gifts");
        g.Click("Play");
        g.Watch(1f);
        g.Click("Mushroom island");
        g.Until(static () => Avatar.Own(GameState.World) is not null && GameState.World.First<Invasion>() is not null, "the mushroom island");
        g.Watch(3f);
        g.Picture("island-arrived");
        g.Press(Key.T);
        g.Watch(2f);
        g.Click("surprise");
        g.Watch(1.5f);
        var board = GameState.World.Interface.Find("board")!.Area;
        // The drag starts 20 units inside the board and runs 100 units along Y. The board's area
        // is read just before, when the board is on screen.
        g.Drag(new(board.X + 20f, board.Y + 20f), new(board.X + 20f, board.Y + 120f));
        g.Watch(1.5f);
        g.Picture("island-bag");
        g.Press(Key.Escape);
        g.Watch(1f);
        var avatar = Avatar.Own(GameState.World)!.Object;
        avatar.Transform.Position = GameState.World.Find("Ring_Waves")!.Transform.Position + new Vector3(0f, 0.1f, 0f);
        g.Watch(2f);
        g.Picture("island-wave");
        var monster = GameState.World.First<Monster>()!;
        // Puts the monster about 1.7 metres from the avatar, so the fight needn't wait for it to
        // walk up.
        monster.Object.Get<NavAgent>()!.Warp(avatar.Transform.Position + new Vector3(1.2f, 0f, -1.2f));
        g.Press(Key.T, 0.5f);
        g.Picture("island-fight");
        // One hit of 1000 in the avatar's name ends the fight, whatever the blows before it did.
        monster.Life.Take(new Hit(1000, avatar));
        g.Watch(2f);
        g.Picture("island-beaten");
        EditionStart.Begin(GameState.World, AllStaticMemberVariable.GAME_SET.QZ);
        g.AwaitStart();
    }
}
