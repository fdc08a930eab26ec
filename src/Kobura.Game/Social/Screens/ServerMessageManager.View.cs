/*
 * Builds the widgets of the inbox: a row with the buttons for writing and for marking all as read,
 * and below it the list of letters, which shares its space with a state widget. Entry makes the
 * row for one letter, and clicking the row leads to Read.
 */
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Protocol.Social;
using Kobura.Stage;

namespace Kobura.Game.Social;

public sealed partial class ServerMessageManager
{
    private readonly Button _seeAll = new("All read", null, Roles.Quiet, "check") { Name = "see-all", Visible = false };
    private readonly ScrollList _list = new() { Name = "letters", RowHeight = PlayerListing.RowHeight };
    private readonly Widget _state = new();

    protected override Widget Content() => new Column
    {
        Gap = 14f,
        Children =
        {
            new Row { Gap = 10f, Children = { new Button("Write to somebody", Search, Roles.Button, "pencil") { Name = "write", Grow = 1f }, _seeAll } },
            new Widget { Grow = 1f, Children = { _list, _state } },
        },
    };

    private Button Entry(Letter letter)
    {
        // Gathers the widgets of each LetterAnswer made for this kind of letter; the array is
        // empty if there is none.
        Widget[] answers = [.. Doors.All<LetterAnswer>().Where(a => a.Kind == letter.Kind).SelectMany(a => a.Make(this, letter))];
        // Answers take the place of the badge and the age, so a letter that has answers shows
        // neither.
        var end = answers.Length > 0 ? answers : (Widget[])
        [
            new Column
            {
                Gap = 2f,
                Across = Align.End,
                Children = { letter.IsSeen ? null : new Badge("New"), new Label(Ago.Of(letter.Sent), Roles.Caption) { Wrap = false, TextSize = 12f } },
            },
        ];
        // Only messages are shown as verbatim rich text; other kinds keep the label's defaults.
        bool isMessage = letter.Kind == Letter.Message;
        return letter.From is { } from
            ? new PlayerListing(from, new Label(letter.Text) { Verbatim = isMessage, Rich = isMessage }, () => Read(letter), end)
            : new Button("", () => Read(letter), Roles.Item)
            {
                Name = letter.Text,
                Padding = new Edges(8f, 4f),
                Children =
                {
                    new Row
                    {
                        // Letters without a sender get a bell, and at most two lines of text to
                        // suit the list's fixed row height.
                        Gap = 10f,
                        Children =
                        {
                            new Icon("bell", 24f) { Margin = new Edges(14f, 0f) }, new Label(letter.Text) { Grow = 1f, MostLines = 2, TextSize = 14f }, end,
                        },
                    },
                },
            };
    }
}
