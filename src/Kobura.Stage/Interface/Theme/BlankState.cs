/*
 * Stacks an icon, a title, a text and perhaps a button in a centered column, with Failed as a
 * shortcut for content that can be tried again.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>Shown in place of content that is empty or couldn't be loaded.</summary>
public sealed class BlankState : Column
{
    public const string NoServerText = "The server can't be reached.";

    /// <summary>
    /// The button appears only if action has text; with an empty action, clicked is ignored.
    /// </summary>
    public BlankState(string icon, string title, string text, string action = "", Action? clicked = null)
    {
        Anchor = Engine.Anchor.Center;
        Gap = 6f;
        MaxWidth = 360f;
        Across = Align.Center;
        Children.Add(new Icon(icon, 48f) { Margin = new Edges(0f, 0f, 0f, 6f) });
        Children.Add(new Label(title, Roles.Heading) { TextAlign = Align.Center });
        Children.Add(new Label(text, Roles.Caption) { TextAlign = Align.Center, TextSize = 15f });
        if (action.Length > 0)
        {
            Children.Add(new Button(action, clicked) { Margin = new Edges(0f, 10f, 0f, 0f), Name = "action" });
        }
    }

    public static BlankState Failed(string text, Action again) => new("warning", "That did not work", text, "Try again", again);

    /// <summary>
    /// For a server that can't be reached. Use the other overload to give a different reason.
    /// </summary>
    public static BlankState Failed(Action again) => Failed(NoServerText, again);
}
