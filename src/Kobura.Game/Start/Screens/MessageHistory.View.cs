/*
 * Builds the message history: a search field above the list, and buttons to copy, clear and report
 * in the frame's button row. Content puts these together, and Entry turns one message into a row
 * that opens it through Read when pressed.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Start;

public sealed partial class MessageHistory
{
    private readonly TextField _search = new("Search") { Name = "search", MostLetters = 100 };
    private readonly ScrollList _list = new() { Name = "messages", RowHeight = 52f };
    private readonly Widget _state = new();
    private readonly Button _copy = new("Copy", null, Roles.Button, "copy") { Name = "copy", Grow = 1f, Tip = "Copies what is listed, for a report" };
    private readonly Button _clear = new("Clear", null, Roles.Button, "trash") { Name = "clear", Grow = 1f };

    protected override Widget Content()
    {
        Frame.ButtonRow.Children.Add(_copy);
        Frame.ButtonRow.Children.Add(_clear);
        // Adds one button for each kind of report that is available when the content is built.
        // Clicked is set after construction because the handler passes the button itself to Send.
        Frame.ButtonRow.Children.Add(Doors.All<MessageReport>().Where(static r => r.IsAvailable()).Select(r =>
        {
            var report = new Button("", null, Roles.Button, "flag") { Name = "report", Tip = r.Text };
            report.Clicked = () => r.Send(this, report);
            return report;
        }));
        // The list and the state widget share one parent, which takes the height left under the
        // search field.
        return new Column { Gap = 14f, Children = { _search, new Widget { Grow = 1f, Children = { _list, _state } } } };
    }

    /// <summary>
    /// Limits itself to two lines because the list's rows have a fixed height of 52: the sender and
    /// one line of text or, if the sender is empty, no sender label and two lines of text.
    /// </summary>
    private Button Entry(Message message) => new("", () => Read(message), Roles.Item)
    {
        Name = "message",
        Children =
        {
            new Row
            {
                Gap = 12f,
                Children =
                {
                    new Column
                    {
                        Gap = 0f,
                        Grow = 1f,
                        Children =
                        {
                            message.Sender.Length > 0 ? new Label(message.Sender, Roles.Caption) { Verbatim = true, Bold = true, Wrap = false } : null,
                            new Label(message.Text) { MostLines = message.Sender.Length > 0 ? 1 : 2, LeastTextScale = 0.8f },
                        },
                    },
                    new Label(message.LocalTime.ToString("HH:mm:ss"), Roles.Caption) { Verbatim = true, Wrap = false },
                },
            },
        },
    };
}
