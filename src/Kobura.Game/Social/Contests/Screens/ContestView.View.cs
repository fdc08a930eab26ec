/*
 * Lays out the bar of the flight view, with the keys to fly by and buttons to take a picture or go
 * back, whose handlers are in the other half of the class.
 */
using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Social.Contests;

public sealed partial class ContestView
{
    /// <summary>
    /// Actions that share one word are grouped. Build asks for the hint of each action with the
    /// current input, so the names here have to match those known to Controls.
    /// </summary>
    private static readonly (string[] Actions, string Text)[] Keys =
    [
        (["WalkAhead", "WalkLeft", "WalkBack", "WalkRight"], "Fly"), (["Jump"], "Up"), (["Crawl"], "Down"), (["TurnView"], "Look around"),
    ];

    protected override Widget Build() => new Panel
    {
        Anchor = Anchor.Bottom,
        Margin = 20f,
        Padding = new Edges(18f, 12f),
        Children =
        {
            new Row
            {
                Gap = 18f,
                Across = Align.Center,
                Children =
                {
                    new KeyLegend(Keys.Select(k => (k.Actions.Select(a => Controls.Hint(World.Input, a)), k.Text))),
                    new Button("Take a picture", TakePicture, Roles.Button, "camera") { Name = "take-picture" },
                    new Button("Back to the contest", Close, Roles.Primary, "back") { Name = "end-flight" },
                },
            },
        },
    };
}
