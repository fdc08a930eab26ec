/*
 * Collects the screens marked with MenuDoorAttribute by reflection, once, and offers them as
 * sorted entries of the start menu and of the "More" menu. A class needs a ScreenAttribute as
 * well, whose name opens the screen. CanOpen checks rights, edition and catalogue at each call, so
 * an entry in the lists isn't necessarily one that the player can open.
 */
using System.Reflection;
using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>An entry of a menu that opens a screen. <see cref="MenuDoorAttribute"/> adds one.</summary>
public sealed record MenuDoor(string Screen, string Title, string Icon, string Caption = "")
{
    /// <summary>
    /// Must stay above the two lists, since static fields are set in the order of the text. Equal
    /// Order values are sorted by screen name.
    /// </summary>
    private static readonly ILookup<bool, MenuDoor> Marked = GameCode.Marked<MenuDoorAttribute>().Cast<Type>()
        .Select(static t => (Screen: t.GetCustomAttribute<ScreenAttribute>(false), Door: t.GetCustomAttribute<MenuDoorAttribute>(false), IsPage: !t.IsSubclassOf(typeof(SideMenu))))
        .Where(static s => s.Screen is not null && s.Door is not null)
        .OrderBy(static s => s.Door!.Order).ThenBy(static s => s.Screen!.Name, StringComparer.Ordinal)
        .ToLookup(static s => s.Door!.IsInStartMenu, static s => new MenuDoor(s.Screen!.Name, s.Door!.Title, s.Door.Icon, s.Door.Caption)
        {
            IsForAdmins = s.Door.IsForAdmins, IsForModerators = s.Door.IsForModerators, IsPage = s.IsPage, Group = s.Door.Group,
            IsInEdition = () => !s.Door.IsForTallAvatars || !EditionHas.SmallFigures,
        });

    public static IReadOnlyList<MenuDoor> StartMenuEntries { get; } = [.. Marked[true]];

    public static IReadOnlyList<MenuDoor> MoreMenuEntries { get; } = [.. Marked[false]];

    /// <summary>
    /// Throws if no entry behind "More" has this screen.
    /// </summary>
    public static MenuDoor FindMoreMenuEntry(string screen) => MoreMenuEntries.First(d => d.Screen == screen);

    /// <summary>Whether the screen covers the menu instead of opening beside it.</summary>
    public bool IsPage { get; private init; }

    public MenuGroup Group { get; private init; } = MenuGroup.Game;

    public bool IsForAdmins { get; init; }

    public bool IsForModerators { get; init; }

    public Func<bool> IsInEdition { get; init; } = static () => true;

    /// <summary>
    /// Admins also pass the check for moderators.
    /// </summary>
    public bool CanOpen(World world) =>
        (!IsForAdmins || AllStaticMemberVariable.IS_ADMIN) && (!IsForModerators || AllStaticMemberVariable.IS_ADMIN || AllStaticMemberVariable.IS_MOD)
        && IsInEdition() && world.Catalogue.HasScreen(Screen);
}
