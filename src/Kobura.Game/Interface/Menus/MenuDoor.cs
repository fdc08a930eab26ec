/*
 * Describes the entries that lead to screens and decides which of them the player gets. First and
 * Others keep them in the order they are written, and MoreMenu lists those of Others for which
 * IsOpen is true. The Screen text has to equal the name in a screen's Screen attribute: "news",
 * for example, leads to PatchNotesManager. An entry whose name the catalogue doesn't know is left
 * out without an error. As a record, a door is compared by its values, so two doors built apart
 * with the same values count as equal.
 */
using Kobura.Engine;
using Kobura.Game.Foundation;

namespace Kobura.Game.Interface;

/// <summary>A way from the start menu to a screen, by the screen's name. It shows only if the game has that screen.</summary>
public sealed record MenuDoor(string Screen, string Title, string Icon, string Caption = "")
{
    /// <summary>Those that stand in the start menu itself.</summary>
    public static readonly IReadOnlyList<MenuDoor> First =
    [
        new("journeys", "Places", "map"),
        new("looks", "Looks", "shirt"),
        new("movements", "Movements", "pose"),
        new("friends", "Friends", "people"),
        new("settings", "Settings", "settings"),
        new("more", "More", "menu"),
    ];

    /// <summary>Those behind "More".</summary>
    public static readonly IReadOnlyList<MenuDoor> Others =
    [
        new("welcome", "Welcome", "smile", "Your days of play, spins, missions and runes"),
        new("picture", "Your picture", "camera", "How others see you in lists and chats"),
        new("account", "Account", "person", "Your name and how the server knows you"),
        new("wheel", "Wheel of fortune", "wheel", "A spin for every day"),
        new("secrets", "Secrets", "key", "What there is to find, and how"),
        new("outfit-shop", "Outfit shop", "gift", "New clothes for your loyalty points"),
        new("girls", "The girls", "friendship", "Who they are, and what they wear"),
        new("backup", "Back-up", "cloud", "A copy of everything on your server"),
        new("story-slots", "Story progress", "book", "Moments of the story that you have kept"),
        new("clan-flags", "Clan flags", "flag", "The banners that clans can choose from"),
        new("news", "News and tips", "note", "What is new, and what is good to know"),
        new("language", "Language", "globe", "English, Deutsch, Español, 日本語"),
        new("privacy", "Privacy and terms", "shield", "What the game keeps, and how we play together"),
        new("places", "All places", "map", "For administrators") { IsForAdmins = true },
    ];

    /// <summary>
    /// False unless an entry sets it, so a new entry is open to everybody. It counts when two doors
    /// are compared.
    /// </summary>
    public bool IsForAdmins { get; init; }

    /// <summary>True if the player can go there.</summary>
    public bool IsOpen(World world) =>
        (!IsForAdmins || AllStaticMemberVariable.IS_ADMIN) && world.Catalogue.HasScreen(Screen);
}
