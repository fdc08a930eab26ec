/*
 * Builds the widget tree of a screen with one message and two buttons. The frame receives the same
 * ContinueAtHome action as the "Try again" button, so both lead to one path, while "Start menu"
 * calls Leave.
 */
using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Places.Story;

public sealed partial class RetryScreen
{
    protected override Widget Build() => new Frame("That was a long day", ContinueAtHome)
    {
        Width = 460f,
        Body =
        {
            Children =
            {
                new Column
                {
                    Children = { new Label("Sit down for a moment. The school will still be there tomorrow, and everything that you have done counts.") },
                },
            },
        },
        ButtonRow = { Children = { new Button("Start menu", Leave), new Button("Try again", ContinueAtHome, Roles.Primary) { Name = "again" } } },
    };
}
