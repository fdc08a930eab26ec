/*
 * Builds the quest display: cards and notes in the top left corner, and the way sign. Build puts
 * the lasting widgets in place, with the notes hidden at first. Show makes new cards from the
 * given texts each time and swaps them into the list; only the opacity is carried over from the
 * old ones. The first card is special: it holds the two status labels and, during a visit, the
 * button back.
 */
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage.Interface;

namespace Kobura.Game.Story;

public sealed partial class QuestHud
{
    private const string NightText = "Whom you look for is at home in pyjamas, as everybody is at night. The pause menu brings the morning.";
    private const string NightTextForGuests = "Whom you look for is at home in pyjamas, as everybody is at night. The host of this room can bring the morning.";

    private readonly Column _list = new() { Name = "quests", Gap = 8f };

    private readonly Panel _late = Note("late", "moon", NightText);

    private readonly Panel _lateForGuests = Note("late-for-guests", "moon", NightTextForGuests);

    private readonly Panel _away = Note("away", "school", "This goes on at school. Leave this place and choose the school town.");

    /// <summary>
    /// A single label that moves into the first card whenever Show builds new ones, so its
    /// visibility outlives the cards.
    /// </summary>
    private readonly Label _onTheWay = new("Still on the way there: the flag shows where.", Roles.Caption) { Name = "on-the-way", Visible = false };

    private readonly Label _untilDawn = new($"Wait until {SchoolClock.Format(SchoolClock.Dawn)}", Roles.Caption) { Name = "until-dawn", Visible = false };

    private readonly WaySign _sign = new();

    /// <summary>
    /// The cards now in the list. Show uses the title to find a card's predecessor, and the label
    /// gives access to the text without a rebuild.
    /// </summary>
    private (Panel Card, string Title, Label Text)[] _cards = [];

    private readonly Column _corner = new() { Anchor = Anchor.TopLeft, Margin = 16f, Gap = 8f };

    protected override Widget Build()
    {
        _corner.Children.Add([_list, _late, _lateForGuests, _away]);
        return new() { Children = { _sign, _corner } };
    }

    private static Panel Note(string name, string icon, string text) => new()
    {
        Name = name,
        Width = 300f,
        Padding = new Edges(14f, 10f),
        Visible = false,
        Children = { new Row { Gap = 8f, Across = Align.Center, Children = { new Icon(icon, 18f), new Label(text) { TextSize = 14f, Grow = 1f } } } },
    };

    private void Show(IReadOnlyList<(string Title, string Count, string Text)> cards, bool isVisit)
    {
        var before = _cards;
        // Spread into an array, so that each card is made just once; a lazy query would make new
        // ones whenever it is read.
        _cards = [.. cards.Select((card, i) =>
        {
            var text = new Label(card.Text) { TextSize = 14f };
            var shown = Card(card.Title, card.Count, text, i == 0, i == 0 && isVisit);
            // A title that was already shown keeps its opacity, so its card doesn't become
            // transparent at each rebuild; a new title starts at 0. If nothing matches, the
            // default tuple has a null Card, which also gives 0.
            shown.Opacity = before.FirstOrDefault(c => c.Title == card.Title).Card?.Opacity ?? 0f;
            return (shown, card.Title, text);
        })];
        _list.Children.Set(_cards.Select(static c => c.Card));
    }

    /// <summary>
    /// The key badges for "Quests" appear in one place at most: beside the title of the first card
    /// or, on a visit with _showsPad set, beside the button that ends the visit. On an edition map
    /// the title has none, and a click on the card doesn't open the log.
    /// </summary>
    private Panel Card(string title, string count, Label text, bool isFirst, bool isVisit) => new()
    {
        Role = Roles.Hud,
        Width = 300f,
        Padding = new Edges(14f, 10f),
        Clicked = IsEditionMap ? null : () => Interface.Open<QuestLog>(),
        Children =
        {
            new Column
            {
                Gap = 2f,
                Children =
                {
                    new Row
                    {
                        Gap = 8f,
                        Across = Align.Center,
                        Children =
                        {
                            new Icon("flag", 18f),
                            new Label(title) { Bold = true, Grow = 1f },
                            new Label(count) { Bold = true, Verbatim = true, Wrap = false },
                            isFirst && !IsEditionMap && !(isVisit && _showsPad) ? Controls.KeyBadges(World.Input, "Quests") : [],
                        },
                    },
                    text,
                    isFirst ? _onTheWay : null,
                    isFirst ? _untilDawn : null,
                    isVisit ? new Row
                    {
                        Gap = 8f,
                        Across = Align.Center,
                        Children =
                        {
                            new Button("Back to my quest", QuestManager.Instance.EndVisit, Roles.Quiet, "back")
                            {
                                Name = "end-visit", Grow = 1f, MinHeight = 30f, Padding = new Edges(8f, 3f), IconSize = 16f,
                            },
                            _showsPad ? Controls.KeyBadges(World.Input, "Quests") : [],
                        },
                    } : null,
                },
            },
        },
    };
}
