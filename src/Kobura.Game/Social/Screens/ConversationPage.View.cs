/*
 * Shows the letters exchanged with one player as bubbles in a scrolling view, above a state label
 * and the input row. Content puts _letters into the view, and Show refills it from a list.
 */
using Kobura.Engine;
using Kobura.Protocol.Social;

namespace Kobura.Game.Social;

public sealed partial class ConversationPage
{
    private readonly TextField _text = new("Write something") { Name = "message", Grow = 1f, MostLetters = 400 };
    private readonly Button _send = new("", null, Roles.Primary, "play") { Name = "send", Tip = "Send", Padding = 10f, Width = 48f };
    private readonly Label _state = new("", Roles.Caption) { Name = "state", TextAlign = Align.Center };
    private readonly Column _letters = new() { Gap = 8f, Padding = new Edges(4f, 2f) };
    private readonly ScrollView _view = new() { Name = "letters", Grow = 1f };

    protected override Widget Content()
    {
        _view.Children.Add(_letters);
        return new Column { Gap = 10f, Children = { _view, _state, new Row { Gap = 10f, Children = { _text, _send } } } };
    }

    private void Show(List<Letter> letters)
    {
        // Turned round, so the first letter of the list stands at the bottom, where the view then
        // scrolls. AsEnumerable is needed because the list's own Reverse works in place and
        // returns nothing.
        _letters.Children.Set(letters.AsEnumerable().Reverse().Select(Bubble));
        _view.ScrollToEnd();
    }

    private Row Bubble(Letter letter)
    {
        // Letters not from the other player count as own, also one without a sender.
        bool isOwn = letter.From?.Id != _player.Id;
        return new Row
        {
            Along = isOwn ? Align.End : Align.Start,
            Children =
            {
                new Panel
                {
                    Role = isOwn ? Roles.Card : Roles.Panel,
                    Padding = new Edges(14f, 8f),
                    MaxWidth = 330f,
                    Tip = Ago.Of(letter.Sent),
                    Children = { new Label(letter.Text) { Rich = true, Verbatim = true } },
                },
            },
        };
    }
}
