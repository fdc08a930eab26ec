/*
 * Builds the controls with which the player picks the body parts that keep their pose while the
 * others walk. Each switch adds its part to _parts or removes it; TryIt makes a pose of the chosen
 * parts and passes it to Walk, where null brings back normal walking.
 */
using Kobura.Engine;

namespace Kobura.Game.Poses;

public sealed partial class WalkMenu
{
    protected override Widget Above()
    {
        var parts = new Column { Gap = 2f };
        // Gives rows of parts 0 to 3, 4 to 7, 8 to 10, and everything from 11 on. A part appended
        // to WalkPart.All joins the last row.
        foreach (var some in new[] { WalkPart.All.Take(4), WalkPart.All.Skip(4).Take(4), WalkPart.All.Skip(8).Take(3), WalkPart.All.Skip(11) })
        {
            parts.Children.Add(new Row { Gap = 2f, Children = { some.Select(Switch) } });
        }

        return new Column
        {
            Gap = 8f,
            Children =
            {
                new Label("These parts stay as you shaped them, the others walk:", Roles.Caption),
                new Panel { Role = Roles.TabBar, Children = { parts } },
                new Row
                {
                    Gap = 8f,
                    Children =
                    {
                        new Button(WalkLikeIt, TryIt, Roles.Button, "run") { Name = "walk", Grow = 1f },
                        new Button("Walk normally", () => Walk(null), Roles.Quiet) { Name = "walk-normally" },
                    },
                },
            },
        };
    }

    private Button Switch(WalkPart part)
    {
        var button = new Button(part.Name, null, Roles.Tab) { Name = part.Name, Selected = _parts.Contains(part), Grow = 1f, Padding = new Edges(2f, 6f) };
        // Add succeeds only for a new part, which selects the button. Otherwise Remove succeeds
        // and its negated result deselects it.
        button.Clicked = () => button.Selected = _parts.Add(part) || !_parts.Remove(part);
        return button;
    }

    private void TryIt()
    {
        if (Editor.IsStill)
        {
            Walk(PoseOfChosenParts());
        }
        else
        {
            Interface.Notice("Shape a pose in the pose editor first", Roles.Failure);
        }
    }
}
