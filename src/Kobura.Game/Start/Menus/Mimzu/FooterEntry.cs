/*
 * Defines the groups behind the footer buttons, with the names of the screens that belong to each.
 * Doors turns those names into the menu doors that can be opened at the moment and puts matching
 * FooterTabs in front. The position in All matters, since the footer treats the last entry
 * differently.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Start;

internal sealed record FooterEntry(string Title, string Icon, string[] Screens, string FirstScreen)
{
    /// <summary>From the left; the last one leads into the game.</summary>
    public static readonly IReadOnlyList<FooterEntry> All =
    [
        new("Chat", "chat", ["global-chat", "friends", "inbox", "clans", "friendship", "messages", "reports"], "friends"),
        new("You", "person", ["looks", "painting", "handmade", "outfit-shop", "movements", "pets", "picture", "account"], "looks"),
        new("Settings", "settings", ["settings", "keys", "backup", "privacy"], "settings"),
        new("Progress", "trophy", ["leaderboard", "welcome", "wheel", "runes", "skills", "secrets", "news"], "welcome"),
        new("Play", "play", ["mysteries", "journeys", "rooms", "worlds-lobby", "contests", "bag", "girls", "cards"], "mysteries"),
    ];

    /// <summary>
    /// Searched after the doors of the two menus, so a door found there under the same screen name
    /// wins.
    /// </summary>
    private static readonly MenuDoor[] ExtraDoors =
    [
        new("keys", "Keys", "hand"), new("messages", "Messages", "list"), new("bag", "Bag", "bag"),
        new("mysteries", "Mysteries", "search") { IsInEdition = static () => EditionHas.Mysteries },
    ];

    public IReadOnlyList<MenuDoor> Doors(World world)
    {
        var known = MenuDoor.StartMenuEntries.Concat(MenuDoor.MoreMenuEntries).Concat(ExtraDoors).ToList();
        // The order follows Screens, and a name without a known door is dropped by OfType.
        // FooterTabs are matched by Title, so a renamed entry loses its tabs unless their
        // EntryTitle changes too.
        return [.. Stage.Doors.All<FooterTab>().Where(t => t.EntryTitle == Title && t.IsInEdition()).Select(static t => t.Door)
            .Concat(Screens.Select(s => known.Find(d => d.Screen == s)).OfType<MenuDoor>()).Where(d => d.CanOpen(world))];
    }
}
