/*
 * Lists the doors of the "More" menu under headings, with those for administrators and moderators
 * in a block of their own at the end. Content filters by CanOpen, splits the doors by who they are
 * for, and turns each into a row that opens its screen.
 */
using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Start;

[Screen("more")]
[MenuDoor("More", "menu", Order = 60, IsInStartMenu = true)]
public sealed class MoreMenu : SideMenu
{
    /// <summary>
    /// Sets the order of the groups as well as their titles. A door whose group is absent here
    /// would not be listed, unless it is for administrators or moderators.
    /// </summary>
    private static readonly (MenuGroup Group, string Title)[] Headings =
    [
        (MenuGroup.You, "You"), (MenuGroup.Made, "What you make"), (MenuGroup.Others, "Others"), (MenuGroup.Prizes, "Points and prizes"), (MenuGroup.Game, "The game"),
    ];

    protected override string Title => "More";

    protected override string Icon => "menu";

    protected override Widget Content()
    {
        var column = new Column { Gap = 6f };
        // True holds the doors for administrators and moderators. A lookup gives an empty sequence
        // for an absent key, so neither side needs a null check.
        var doors = MenuDoor.MoreMenuEntries.Where(d => d.CanOpen(World)).ToLookup(static d => d.IsForAdmins || d.IsForModerators);
        foreach (var (group, title) in Headings)
        {
            // Groups without an open door get no heading.
            if (doors[false].Where(d => d.Group == group).ToArray() is { Length: > 0 } those)
            {
                column.Children.Add(new Label(title, Roles.Heading) { Margin = new Edges(0f, column.Children.Count > 0 ? 14f : 0f, 0f, 2f) });
                column.Children.Add(those.Select(Row));
            }
        }

        if (doors[true].Any())
        {
            column.Children.Add(new Label("For who looks after this server. If you play alone, that's you.", Roles.Caption) { Margin = new Edges(0f, 14f, 0f, 2f) });
            column.Children.Add(doors[true].Select(Row));
        }

        return new ScrollView { Children = { column } };

        Widget Row(MenuDoor door) => new ListRow(door.Icon, door.Title, door.Caption, () => Open(World, door, this), new Icon("forward", 18f)) { MinHeight = 60f };
    }
}
