/*
 * Lays out the menu of gifts, with the player's level and needs above a scrolling list of one card
 * for each gift. Content builds the tree, and NeedRow the two rows for friendship and fun. Widgets
 * whose content depends on the player are kept in fields and start empty, so that they can be
 * filled later without building the tree again.
 */
using Kobura.Engine;
using Kobura.Protocol.SmallAvatars;

namespace Kobura.Game.SmallAvatars;

public sealed partial class GiftsMenu
{
    private readonly Label _level = new("", Roles.Heading) { Name = "level", Grow = 1f },
        _experience = new("", Roles.Caption) { Name = "experience", Verbatim = true }, _bonus = new("", Roles.Caption) { Name = "bonus" },
        _quests = new("", Roles.Caption) { Name = "quests" };
    private readonly ProgressBar _bar = new() { Height = 10f }, _friendship = new() { Name = "friendship", Height = 12f, Grow = 1f },
        _fun = new() { Name = "fun", Height = 12f, Grow = 1f };
    private readonly Button _heart = new("", null, Roles.Primary, "heart") { Name = "heart", Tip = "A heart fills friendship", Padding = new Edges(10f, 4f) };
    /// <summary>
    /// Starts hidden and without an action; it needs both before it is of use.
    /// </summary>
    private readonly Button _collect = new("Collect", null, Roles.Primary, "gift") { Name = "collect", Visible = false };
    private readonly WrapRow _stock = new() { Gap = 12f };
    /// <summary>
    /// Pairs a gift with the clock label on its card. Content appends to this list, so running it
    /// twice on one menu would leave the labels of the old cards in it.
    /// </summary>
    private readonly List<(GiftKind Gift, Label Left)> _clocks = [];

    protected override Widget Content()
    {
        var gifts = new Column { Gap = 6f };
        foreach (var gift in GiftKind.All)
        {
            var left = new Label("", Roles.Text) { Name = "clock-" + gift.Key, Verbatim = true, Bold = true };
            _clocks.Add((gift, left));
            var text = new Column { Gap = 0f, Grow = 1f, Children = { new Label(gift.Title) } };
            // A gift whose Gives matches the name of no stock shows its title alone.
            if (StockKind.All.FirstOrDefault(k => k.Name == gift.Gives) is { } stock)
            {
                text.Children.Add(new Label(stock.Description, Roles.Caption));
            }

            gifts.Children.Add(new Panel
            {
                Role = Roles.Card,
                Padding = new Edges(12f, 6f),
                Children = { new Row { Gap = 10f, Children = { new Icon(gift.Icon, 24f), text, left } } },
            });
        }

        // The gifts sit in a scroll view that takes the remaining height, so the bars and buttons
        // above them stay in sight.
        return new Column
        {
            Gap = 10f,
            Children =
            {
                new Row { Children = { _level, _experience } },
                _bar,
                new Label("Gifts bring the experience that lifts your level. Monsters leave gold and chests; drinks, soap and the like help against them.", Roles.Caption),
                _bonus,
                _quests,
                NeedRow("Friendship", _friendship, _heart),
                NeedRow("Fun", _fun, new Icon("people", 22f) { Tip = "Meet others in rooms" }),
                _stock,
                _collect,
                new ScrollView { Grow = 1f, Children = { gifts } },
            },
        };
    }

    private static Row NeedRow(string name, ProgressBar bar, Widget filledBy)
    {
        // The name and the holder of filledBy have fixed widths, so both bars start and end at the
        // same places although the heart button and the icon differ in size.
        filledBy.Anchor = Anchor.Right;
        return new() { Gap = 10f, Across = Align.Center, Children = { new Label(name) { Width = 110f, Wrap = false }, bar, new Widget { Width = 64f, Children = { filledBy } } } };
    }
}
