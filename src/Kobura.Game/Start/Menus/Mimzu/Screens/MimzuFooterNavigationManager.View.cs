/*
 * Builds the footer menu: avatar touch area, title and player card at the top left, and the button
 * row at the bottom. The buttons are kept in _buttons, through which OnFrame later sets their
 * width and selection.
 */
using Kobura.Engine;

namespace Kobura.Game.Start;

public sealed partial class MimzuFooterNavigationManager
{
    private readonly List<(FooterEntry Entry, Button Button)> _buttons = [];

    protected override Widget Build()
    {
        var footer = new Row { Gap = Gap };
        // Decided once, while building: an entry without a door that can be opened gets no button,
        // and the others share the room.
        foreach (var entry in FooterEntry.All.Where(e => e.Doors(World).Count > 0))
        {
            // The last entry leads into the game and therefore stands out; a new entry added after
            // it would take over this role.
            string role = entry == FooterEntry.All[^1] ? Roles.Primary : Roles.Tile;
            var button = new Button(entry.Title, () => Toggle(entry), role, entry.Icon)
            {
                Name = entry.Title, HasIconAbove = true, IconSize = 24f, Width = ButtonWidth, Padding = new Edges(4f, 8f),
            };
            // Covers the screens of the whole group. OnFrame expects to find a badge on every
            // button in _buttons, so none may go without.
            button.Children.Add(new DoorBadge(entry.Doors(World).Select(static d => d.Screen)) { Anchor = Anchor.TopRight });
            _buttons.Add((entry, button));
            footer.Children.Add(button);
        }

        footer.Children.Add(new Button("Quit", OnClick_Quit, Roles.Quiet, "exit") { Name = "Quit", HasIconAbove = true, IconSize = 24f, Width = QuitWidth, Padding = new Edges(4f, 8f) });
        return new Widget
        {
            Children =
            {
                new AvatarTouch(),
                new Column
                {
                    Anchor = Anchor.TopLeft,
                    Margin = new Edges(32f, 24f, 0f, 0f),
                    Width = 300f,
                    Gap = 14f,
                    Children = { new EditionTitle(72f), Card },
                },
                new Panel { Anchor = Anchor.BottomLeft, Margin = new Edges(Edge, 0f, 0f, Edge), Padding = Gap, Children = { footer } },
            },
        };
    }
}
