using Kobura.Engine;
using Kobura.Game.Interface;

namespace Kobura.Tour;

/// <summary>The tour's way. A new screen gets its stop here.</summary>
internal static class Steps
{
    public static readonly Action<Guide>[] All =
    [
        static g => g.Picture("selection"),
        static g => g.Click("play-qz"),
        static g => g.Picture("loading"),
        static g => { g.Click("agree"); g.Picture("connecting"); },
        StartMenu,
        OwnPicture,
        SideMenus,
        School,
    ];

    private static void StartMenu(Guide g)
    {
        g.Until(static () => Kobura.Game.Foundation.GameState.World.Interface.Screen<SelIntro>() is not null, "the start menu");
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
        g.Press(Key.Escape);
        g.Picture("welcome");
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
        g.Click("Settings");
        g.Picture("settings");
        foreach (string menu in (string[])["The girls", "Back-up", "Story progress", "Clan flags", "News and tips", "Privacy and terms"])
        {
            g.Click("More");
            g.Click(menu);
            g.Picture(menu.ToLowerInvariant().Replace(' ', '-'));
            g.Press(Key.Escape);
            g.Press(Key.Escape);
        }
    }

    private static void School(Guide g)
    {
        g.Click("Play");
        g.Until(static () => Kobura.Game.Foundation.GameState.World.Find("MainCamera") is not null, "the school");
        g.Picture("school");
        g.WalkAhead(6f);
        g.Picture("school-walk");
        g.Press(Key.V);
        g.Picture("first-person");
        g.Press(Key.V);
        g.Press(Key.Escape);
        g.Click("Night");
        g.Click("continue");
        g.Press(Key.F);
        g.Picture("school-night");
        g.Press(Key.Escape);
        g.Picture("pause");
        g.Click("leave");
        StartMenu(g);
    }
}
