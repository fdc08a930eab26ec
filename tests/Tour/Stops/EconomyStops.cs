/*
 * Shows the ways to earn and spend: welcome points, prize wheels, runes, signs, skills and the
 * bag. The stops on menus only click and take pictures, while SkillsAtSchool and Bag also change
 * the world or the edition directly. Those two set back what they change, so that later pictures
 * aren't affected.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Economy;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Game.Start;
using Kobura.Stage;

namespace Kobura.Tour;

internal static class EconomyStops
{
    [Stop(25)]
    public static void Earning(Guide g)
    {
        g.Click("More");
        g.Click("Welcome");
        g.Picture("welcome-points");
        g.Click("collect");
        g.Picture("collected");
        g.Click("to-wheel");
        g.Click("spin");
        // Two pictures of one spin: after 2 seconds the wheel is still turning, and 4 more let it
        // come to rest on the prize.
        g.Watch(2f);
        g.Picture("wheel-turns");
        g.Watch(4f);
        g.Picture("wheel-won");
        g.Press(Key.Escape);
        g.Press(Key.Escape);
        g.Click("Prize wheel");
        g.Click("spin");
        g.Watch(12f);
        g.Picture("prize-wheel");
    }

    [Stop(26)]
    public static void RunesAndSigns(Guide g)
    {
        g.Click("More");
        g.Click("Runes");
        g.Picture("rune-tasks");
        g.Click("Signs");
        g.Click("sign-1");
        g.Picture("signs");
        g.Click("Colours");
        g.Picture("sign-colours");
    }

    [Stop(27)]
    public static void Skills(Guide g)
    {
        g.Click("More");
        g.Click("Skills");
        g.Picture("skills");
        g.Press(Key.Escape);
        g.Press(Key.Escape);
        g.Click("More");
        g.Click("Special unlocks");
        g.Picture("special-unlocks");
    }

    [Stop(45)]
    public static void SkillsAtSchool(Guide g)
    {
        g.Click("Play");
        g.Until(static () => GameState.World.Find("MainCamera") is not null, "the school");
        var avatar = Avatar.Own(GameState.World)!.Object;
        // Places and turns the avatar exactly, as the key below acts on what is near, and a walk
        // could end a little off.
        avatar.Transform.Position = new(-30.5f, 0f, 53.6f);
        avatar.Transform.Rotation = Quaternion.Identity;
        g.Picture("shed");
        // Taken only after the picture of the closed shed, and before the key that opens it.
        Game.Economy.Skills.Take(Skill.Locks);
        g.Press(Key.E);
        g.Watch(1.5f);
        g.Picture("shed-open");
        avatar.Get<Unseen>()!.Toggle();
        g.Watch(3f);
        g.Picture("unseen");
        // The second call switches it off again; otherwise the animal and the sizes below would be
        // photographed unseen.
        avatar.Get<Unseen>()!.Toggle();
        GameState.World.Do(new BeAnimal("FOX"));
        g.Picture("animal");
        GameState.World.Do(new BeAnimal(""));
        foreach (int size in (int[])[25, 290])
        {
            GameState.World.Do(new BeOfSize(size));
            g.Picture($"size-{size}");
        }

        // Ends the row of sizes 25 and 290 with the usual 100.
        GameState.World.Do(new BeOfSize(100));
    }

    [Stop(95)]
    public static void Bag(Guide g)
    {
        EditionStart.Begin(GameState.World, AllStaticMemberVariable.GAME_SET.YH);
        g.Until(static () => GameState.World.Interface.Screen<MimzuFooterNavigationManager>() is not null, "the footer");
        g.Click("Play");
        g.Click("tab-bag");
        g.Picture("bag-empty");
        for (int i = 0; i < 3; i++)
        {
            g.Click("surprise");
            g.Watch(1f);
        }

        g.Picture("bag-surprises");
        // The drag is measured from the board's own corner, so it doesn't depend on the window's
        // size. With the corner at (300, 200) it goes from (320, 220) to (320, 320), straight
        // along Y.
        var board = GameState.World.Interface.Find("board")!.Area;
        g.Drag(new(board.X + 20f, board.Y + 20f), new(board.X + 20f, board.Y + 120f));
        g.Watch(1f);
        g.Picture("bag-sword-in-hand");
        // Goes back to the edition that has the start menu, which later stops begin in.
        EditionStart.Begin(GameState.World, AllStaticMemberVariable.GAME_SET.QZ);
        g.AwaitStart();
    }
}
