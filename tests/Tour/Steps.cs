/*
 * Walks through the game as one ordered list of steps, each a method that drives the Guide by
 * clicks, keys, walks and waits and takes named pictures on the way. The steps share the running
 * game, so each begins on the screen where the one before it ended and has to close what it
 * opened. School and Island go into a world and come back by way of StartMenu, which waits until
 * the menu is there. School hands parts of its way to Talk, ActionMenu and ClassRoom, which leave
 * the player free to move again.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Places.Town;
using Kobura.Game.Story;

namespace Kobura.Tour;

/// <summary>The tour's way. A new screen gets its stop here.</summary>
internal static class Steps
{
    /// <summary>
    /// The order is part of the way: SideMenus needs the start menu that OutfitShop returns to, and
    /// Island needs the one that School waits for. OtherEdition doesn't go back to the start menu,
    /// so a step after it would not find the buttons of that menu.
    /// </summary>
    public static readonly Action<Guide>[] All =
    [
        static g => g.Picture("selection"),
        static g => g.Click("play-qz"),
        static g => g.Picture("loading"),
        static g => { g.Click("agree"); g.Picture("connecting"); },
        StartMenu,
        OwnPicture,
        OutfitShop,
        SideMenus,
        School,
        Island,
        OtherEdition,
    ];

    /// <summary>
    /// Besides being a step, this ends School and Island, so that the next step doesn't click
    /// before the menu exists.
    /// </summary>
    private static void StartMenu(Guide g)
    {
        g.Until(static () => GameState.World.Interface.Screen<SelIntro>() is not null, "the start menu");
        g.Picture("start-menu");
    }

    private static void OwnPicture(Guide g)
    {
        g.Click("to-picture");
        g.Watch(1f);
        g.Click("take");
        g.Watch(1f);
        g.Click("frame-3");
        g.Click("use-frame");
        g.Picture("your-picture");
        // The two Escapes close one screen each: the first uncovers the welcome screen for its
        // picture, the second closes that too.
        g.Press(Key.Escape);
        g.Picture("welcome");
        g.Press(Key.Escape);
    }

    private static void OutfitShop(Guide g)
    {
        g.Click("More");
        g.Click("Outfit shop");
        g.Watch(4f);
        g.Click("Rainy-day yellow");
        g.Picture("outfit-shop");
        g.Click("buy");
        g.Click("wear");
        g.Picture("new-outfit");
        g.Press(Key.Escape);
        g.Press(Key.Escape);
    }

    private static void SideMenus(Guide g)
    {
        g.Click("Looks");
        g.Click("surprise");
        g.Picture("dress-up");
        g.Click("Kept here");
        g.Type("slot-name", "First day");
        g.Click("save");
        g.Picture("looks");
        g.Click("Online");
        g.Type("slot-name", "First day");
        g.Click("save");
        // Gives the online list time to show the saved look before it is clicked by its name.
        g.Watch(1f);
        g.Click("First day");
        g.Picture("looks-online");
        g.Click("Movements");
        g.Click("Star jumps");
        g.Picture("movements");
        g.Click("Friends");
        g.Picture("friends");
        g.Click("More");
        g.Click("The girls");
        g.Click("Meet them");
        g.Watch(2f);
        g.Click("Kimi Nakano");
        g.Picture("meet-the-girls");
        g.Press(Key.Escape);
        g.Press(Key.Escape);
        Settings(g);
        // The filter runs lazily, so a door is asked whether it is open only when the loop reaches
        // it, after the screens of the door before are closed. The two Escapes undo the two
        // clicks, and the next round can click "More" again.
        foreach (var door in MenuDoor.Others.Where(static d => d.IsOpen(GameState.World)))
        {
            g.Click("More");
            g.Click(door.Title);
            g.Picture(door.Screen);
            g.Press(Key.Escape);
            g.Press(Key.Escape);
        }
    }

    private static void Settings(Guide g)
    {
        g.Click("Settings");
        foreach (string page in (string[])["Picture", "Sound", "Controls", "Game"])
        {
            g.Click(page);
            g.Picture("settings-" + page.ToLowerInvariant());
        }

        // Each pair is a page and a button on it. The page is clicked each time, even for the
        // second "Game" entry, so no round depends on where the last one ended. The picture's name
        // comes from the button: "Keys and gamepad" becomes "keys-and-gamepad".
        foreach (var (page, door) in (ReadOnlySpan<(string, string)>)[("Controls", "Keys and gamepad"), ("Game", "Messages"), ("Game", "Developer")])
        {
            g.Click(page);
            g.Click(door);
            g.Picture(door.ToLowerInvariant().Replace(' ', '-'));
            g.Press(Key.Escape);
        }

        g.Press(Key.Escape);
    }

    /// <summary>The editions that begin with a footer.</summary>
    private static void OtherEdition(Guide g)
    {
        // Begins the edition directly, without a click in the menu, so the wait for its footer is
        // what tells that it is ready.
        EditionStart.Begin(GameState.World, AllStaticMemberVariable.GAME_SET.VW);
        g.Until(static () => GameState.World.Interface.Screen<MimzuFooterNavigationManager>() is not null, "the footer");
        g.Picture("other-edition");
        g.Click("You");
        g.Picture("other-edition-panel");
    }

    private static void School(Guide g)
    {
        g.Click("Play");
        // The camera's object serves as the sign that the scene is there; walking or talking
        // before that would find no world to act on.
        g.Until(static () => GameState.World.Find("MainCamera") is not null, "the school");
        g.Picture("school");
        Talk(g);
        g.WalkTo(TownPlaces.All.First(static p => p.Name == "Place_Gate").At);
        g.WalkTo(new(0f, 0f, 22f));
        g.Picture("school-walk");
        g.Press(Key.V);
        g.Picture("first-person");
        // The same key leaves the first-person view again, so that the steps below run in the
        // usual view.
        g.Press(Key.V);
        ActionMenu(g);
        ClassRoom(g);
        g.Pause();
        g.Click("Night");
        // Closes the pause menu after the choice of night, so that the picture shows the school
        // and not the menu.
        g.Click("continue");
        g.Press(Key.F);
        g.Picture("school-night");
        g.Pause();
        g.Picture("pause");
        g.Click("leave");
        StartMenu(g);
    }

    /// <summary>A pose from the action menu's lists.</summary>
    private static void ActionMenu(Guide g)
    {
        g.Press(Key.Digit3);
        g.Press(Key.Digit3);
        g.Picture("action-menu");
        g.Click("For pictures");
        g.Click("Peace");
        g.Picture("pose");
        g.Press(Key.Escape);
        g.Press(Key.Escape);
    }

    /// <summary>Up to the first girl, who may walk on meanwhile, and a few words with her.</summary>
    private static void Talk(Guide g)
    {
        var kimi = GameState.World.Find("Kimi Nakano")!.Transform;
        // Her position is read anew in each round because she may have moved on. A round goes to a
        // point 2.6 in front of her, then to one 1.2 in front, and presses the key. After 15
        // rounds the loop ends even without a conversation, and the clicks below then have nothing
        // to answer.
        for (int i = 0; i < 15 && !DialogueManager.Instance.IsConversationActive; i++)
        {
            // The last steps go towards her, so that she is what the player looks at.
            g.WalkTo(kimi.Position + (kimi.Forward * 2.6f));
            g.WalkTo(kimi.Position + (kimi.Forward * 1.2f));
            g.Press(Key.E, 0.2f);
        }

        g.Watch(6f);
        g.Picture("talk");
        g.Click("continue");
        g.Watch(6f);
        g.Click("choice-1");
        g.Watch(3f);
        g.Picture("talk-answer");
        g.Press(Key.Escape);
    }

    /// <summary>To another map and back.</summary>
    private static void Island(Guide g)
    {
        g.Click("Places");
        g.Watch(2f);
        g.Picture("places");
        g.Click("Lighthouse island");
        g.Until(static () => GameState.World.Find("MainCamera") is not null, "the island");
        g.Picture("island");
        g.Pause();
        g.Click("leave");
        StartMenu(g);
    }

    /// <summary>Up to the third floor, to a free chair, and a picture with the phone.</summary>
    private static void ClassRoom(Guide g)
    {
        var world = GameState.World;
        var room = TownPlaces.All.First(static p => p.Name == "Place_ClassRoom_3A").At;
        g.WalkTo(room);
        g.Picture("class-room");

        // Beside somebody, the same key would start a talk.
        bool IsQuiet(Seat seat) => world.All<StudentDay>().All(s => Vector3.Distance(s.Transform.Position, seat.Transform.Position) > 3f);
        // Takes the nearest free seat to the room's point that has no student within 3 units. A
        // seat with a student 2.5 away is passed over even if it is the closest. At least one seat
        // must qualify, or there is no chair to walk to.
        var chair = world.All<Seat>().Where(s => s.IsFree && IsQuiet(s)).MinBy(s => Vector3.Distance(s.Transform.Position, room))!;
        g.WalkTo(chair.Transform.Position + (chair.Transform.Forward * 0.5f));
        g.Press(Key.E);
        g.Watch(1.5f);
        g.Picture("sitting");
        g.Press(Key.P);
        g.Picture("phone");
        g.Press(Key.V);
        g.Watch(1f);
        g.Press(Key.T);
        g.Picture("selfie");
        // Undoes things in reverse: the phone goes away first, then the second E gets the player
        // up, so that School can go on from a standing player.
        g.Press(Key.P);
        g.Press(Key.E);
        g.Watch(1.5f);
    }
}
