/*
 * Supplies the column at the bottom right and the cards that Show puts into it. A card starts at
 * opacity 0, so it stays unseen until OnFrame fades it in. OnFrame also sets the column's margin
 * anew each frame, with Edge added at the right and used alone at the bottom.
 */
using Kobura.Engine;

namespace Kobura.Game.Interface;

public sealed partial class NotificationCanvas
{
    private const float Edge = 24f;
    private readonly Column _column = new() { Name = "notifications", Anchor = Anchor.BottomRight, Gap = 10f, Across = Align.End };

    protected override Widget Build() => _column;

    private static Panel Card(string title, string text, bool isLarge, Action clicked) => new()
    {
        Name = title,
        Width = isLarge ? 420f : 320f,
        Padding = isLarge ? 22f : new Edges(18f, 14f),
        Opacity = 0f,
        Clicked = clicked,
        Children =
        {
            new Row
            {
                Gap = 14f,
                Across = Align.Start,
                Children =
                {
                    new Icon("bell", isLarge ? 32f : 24f),
                    new Column { Gap = 4f, Grow = 1f, Children = { new Label(title, Roles.Heading), new Label(text) } },
                },
            },
        },
    };
}
