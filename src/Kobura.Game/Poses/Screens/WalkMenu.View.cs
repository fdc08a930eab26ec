using Kobura.Engine;
using Kobura.Game.Interface;

namespace Kobura.Game.Poses;

public sealed partial class WalkMenu
{
    protected override Widget Above()
    {
        var parts = new Row { Gap = 2f };
        foreach (var part in WalkPart.All)
        {
            var button = new Button(part.Text, null, Roles.Tab) { Name = part.Text, Selected = true, Grow = 1f, Padding = new Edges(6f, 8f) };
            button.Clicked = () => button.Selected = _parts.Add(part) || !_parts.Remove(part);
            parts.Children.Add(button);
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

    private void TryIt()
    {
        if (Shaped() is { } pose)
        {
            Walk(pose);
        }
        else
        {
            Interface.Notice("Shape a pose in the pose editor first", Roles.Failure);
        }
    }
}
