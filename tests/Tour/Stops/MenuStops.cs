/*
 * Walks through the menus and takes a picture of the screens it opens: the player's own picture,
 * the outfit shop, the side menus and the settings. Clicks go by visible title or element name, so
 * renaming a button breaks the step that uses it. Each stop closes what it opened with Escape,
 * because the next click expects the main menu again.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Tour;

internal static class MenuStops
{
    [Stop(10)]
    public static void OwnPicture(Guide g)
    {
        g.Click("More");
        g.Click("Welcome");
        g.Click("to-picture");
        g.Watch(1f);
        g.Click("take");
        g.Watch(1f);
        g.Click("frame-3");
        g.Click("use-frame");
        g.Picture("your-picture");
        g.Press(Key.Escape);
        g.Picture("welcome");
        g.Press(Key.Escape);
    }

    [Stop(20)]
    public static void OutfitShop(Guide g)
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

    [Stop(30)]
    public static void SideMenus(Guide g)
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
        g.Watch(1f);
        // The entry just saved is found by the name typed above, so the two texts must stay equal.
        g.Click("First day");
        g.Picture("looks-online");
        g.Click("Movements");
        g.Click("Star jumps");
        g.Picture("movements");
        g.Click("Friends");
        g.Picture("friends");
        g.Click("More");
        g.Click("Classmates");
        g.Click("Meet them");
        g.Watch(2f);
        g.Click("Kimi Nakano");
        g.Picture("meet-the-girls");
        g.Press(Key.Escape);
        g.Press(Key.Escape);
        Settings(g);

        // One entry is left out, because it leads back to the first screen, which has no menu.
        foreach (var door in MenuDoor.MoreMenuEntries.Where(static d => d.CanOpen(GameState.World) && d.Title != "Other games"))
        {
            g.Click("More");
            g.Click(door.Title);
            // The picture is named after the door's Screen, while the click above uses its Title.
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

        // Each door is paired with the page that holds it. The page is clicked again for every
        // door, so a pair doesn't depend on the one before.
        foreach (var (page, door) in (ReadOnlySpan<(string, string)>)[("Controls", "Keys and gamepad"), ("Game", "Messages"), ("Game", "Developer")])
        {
            g.Click(page);
            g.Click(door);
            // "Keys and gamepad" becomes "keys-and-gamepad".
            g.Picture(door.ToLowerInvariant().Replace(' ', '-'));
            // One Escape closes only the door's screen; the settings must stay open for the next
            // page click, and the Escape after the loop closes them.
            g.Press(Key.Escape);
        }

        g.Press(Key.Escape);
    }
}
