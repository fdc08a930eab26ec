/*
 * Builds the start menu with its column at the left: title, player card, play buttons and the list
 * of doors, plus a tip at the bottom right. Build makes one entry for each door that can be opened
 * and fits their heights into a fixed room, and Left arranges the column around them. The pairs in
 * _doors let OnFrame mark the open door and refresh the badges.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Start;

public sealed partial class SelIntro
{
    private readonly List<(MenuDoor Door, Button Entry)> _doors = [];
    private readonly Panel _tip = new() { Name = "tip-of-the-day", Anchor = Anchor.BottomRight, Margin = 24f, MaxWidth = 420f, Padding = new Edges(18f, 12f) };

    protected override Widget Build()
    {
        _tip.Children.Add(new Row { Gap = 12f, Children = { new Icon("star", 22f), new Label(Tips.Next()) { Grow = 1f } } });
        var entries = new Column { Gap = 0f };
        foreach (var door in MenuDoor.StartMenuEntries.Where(d => d.CanOpen(World)))
        {
            var entry = Entry(door.Title, door.Icon, () => SideMenu.Open(World, door));
            // OnFrame looks up this badge on each entry in _doors and relies on finding it.
            entry.Children.Add(new DoorBadge(door.Screen) { Anchor = Anchor.Right });
            _doors.Add((door, entry));
            entries.Children.Add(entry);
        }

        // All entries have to fit into the smallest window.
        const float AllEntriesHeight = 418f, EntryHeight = 41f, ReconnectButtonHeight = 40f;
        // Without a signed-in user the player card also shows its button to connect again, which
        // takes 40 from the 418.
        float room = AllStaticMemberVariable.basicUser is null ? AllEntriesHeight - ReconnectButtonHeight : AllEntriesHeight;
        foreach (var entry in entries.Children)
        {
            // Up to 10 entries keep the full 41, as 418 / 10 is 41.8; 11 entries get 38 each. With
            // the reconnect button 378 are left, so 10 entries get 37. Rounding down keeps the sum
            // within the room.
            entry.Height = MathF.Min(EntryHeight, MathF.Floor(room / entries.Children.Count));
        }

        // The last entry shares its row with Quit, so Quit takes no height of its own and the sum
        // from above still holds. At least one door has to be open, since an empty list has no
        // last element.
        var last = entries.Children[^1];
        var quit = Entry("Quit", "exit", OnClick_Quit);
        quit.Height = last.Height;
        (last.Grow, quit.Grow) = (1f, 1f);
        // Has to leave the column before it goes into the row, as a widget belongs in one place.
        last.Remove();
        entries.Children.Add(new Row { Gap = 0f, Children = { last, quit } });
        return new Widget { Children = { new AvatarTouch(), _tip, Left(entries) } };
    }

    /// <summary>
    /// With the story, "Story" is the primary button and "Free play" stands beside it as a plain
    /// one. Otherwise "Story" is hidden and "Play" takes the primary role. The smaller title in the
    /// story edition leaves more height for the rest.
    /// </summary>
    private Column Left(Column entries) => new()
    {
        Anchor = Anchor.Left,
        Margin = new Edges(48f, 0f, 0f, 0f),
        Width = Width - 48f,
        Gap = 12f,
        Children =
        {
            new EditionTitle(EditionHas.TokazeStory ? 48f : 72f) { Anchor = Anchor.TopLeft, Margin = new Edges(0f, 0f, 0f, EditionHas.TokazeStory ? 0f : 6f) },
            Card,
            new Row
            {
                Gap = 8f,
                Children =
                {
                    new Button("Story", OnClick_Story, Roles.Primary, "play")
                    {
                        Name = "Story", MinHeight = 60f, IconSize = 24f, Padding = new Edges(10f, 8f), Grow = 1f, Visible = EditionHas.TokazeStory,
                    },
                    EditionHas.TokazeStory
                        ? new Button("Free play", OnClick_Play) { Name = "Play", Tip = "Without the story", MinHeight = 60f, Padding = new Edges(10f, 8f) }
                        : new Button("Play", OnClick_Play, Roles.Primary, "play") { Name = "Play", MinHeight = 60f, IconSize = 24f, Grow = 1f },
                },
            },
            new Panel { Padding = 8f, Children = { entries } },
        },
    };

    private static Button Entry(string text, string icon, Action clicked) =>
        new(text, clicked, Roles.Quiet, icon) { Name = text, TextAlign = Align.Start, Height = 41f };
}
