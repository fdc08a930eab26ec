/*
 * Builds the widgets of the welcome screen and arranges them as a column of cards. Most labels
 * start empty, because the other half of the class fills them once the server has answered.
 * Content must run before that, since it creates the loyalty card and puts the buttons into their
 * cards. The column sits in a scroll view beside a state widget, so that one can be hidden while
 * the other shows progress or failure.
 */
using Kobura.Engine;
using Kobura.Game.Economy;

namespace Kobura.Game.Accounts;

public sealed partial class WelcomeAIManager
{
    private readonly Label _greeting = new("", Roles.Heading) { Name = "greeting", Verbatim = true, Wrap = false, Grow = 1f };
    private readonly Button _edit = new("", null, Roles.Quiet, "pencil") { Name = "to-account", Tip = "Change your name", IsSecondary = true, Padding = 6f, MinHeight = 0f };
    private readonly Label _played = new("", Roles.Caption) { Name = "played" };
    private readonly FramedAvatar _avatar = new(104f) { Name = "avatar-picture" };
    /// <summary>
    /// Has no text of its own: OnBuilt puts the avatar picture inside it, so the picture itself
    /// becomes the button.
    /// </summary>
    private readonly Button _portrait = new("", null, Roles.Quiet) { Name = "portrait", Tip = "Your picture", IsSecondary = true, Padding = 0f };
    private readonly Button _picture = new("Your picture", null, Roles.Button, "camera") { Name = "to-picture", IsSecondary = true };
    private readonly Label _streak = new("", Roles.Heading) { Name = "streak" };
    private readonly Label _record = new("", Roles.Caption);
    private readonly Label _total = new("", Roles.Caption);
    private readonly Label _spins = new() { Name = "spins", Bold = true };
    private readonly Label _nextSpins = new("", Roles.Caption);
    private readonly Button _wheel = new("Spin") { Name = "to-wheel" };
    /// <summary>
    /// Needs the finished screen as its argument, which a field initializer can't pass, so it stays
    /// null until Content runs.
    /// </summary>
    private LoyaltyCard _loyalty = null!;
    private readonly Label _points = new() { Name = "points", Bold = true };
    private readonly Button _extras = new("Unlock") { Name = "to-extras" };
    private readonly Label _runes = new() { Name = "runes", Bold = true };
    private readonly Label _waitingRunes = new("", Roles.Caption) { Name = "waiting-runes" };
    private readonly Button _toRunes = new("") { Name = "to-runes" };
    private readonly Label _verified = new("", Roles.Heading) { Name = "verified" };
    private readonly Label _why = new("Verified players get into every room, and their votes count.", Roles.Caption) { TextSize = 14f };
    private readonly Label _howTo = new("", Roles.Caption) { TextSize = 14f };
    private readonly Label _email = new("", Roles.Caption) { TextSize = 14f };
    /// <summary>
    /// Left empty here; showing the verification progress clears it and adds a row for each
    /// condition.
    /// </summary>
    private readonly Row _steps = new() { Gap = 18f };
    private readonly Button _verify = new("Verify", null, Roles.Primary, "check") { Name = "verify" };
    private readonly ScrollView _content = new();
    private readonly Widget _state = new();

    protected override Widget Content()
    {
        _loyalty = new LoyaltyCard(this);
        var spins = Card(Currency.Spins.Icon, _spins, _nextSpins);
        // Children[0] is the row that Card makes inside its panel, so the button lands to the
        // right of the icon and the text column.
        spins.Children[0].Children.Add(_wheel);
        var points = Card(Currency.Points.Icon, _points, new Label("For special unlocks", Roles.Caption));
        points.Children[0].Children.Add(_extras);
        var runes = Card("gem", _runes, _waitingRunes);
        runes.Children[0].Children.Add(_toRunes);
        // The order counts here: the verification panel has to stay at the bottom, because a
        // request to show it is met by scrolling to the end.
        _content.Children.Add(new Column
        {
            Gap = 10f,
            Children =
            {
                new Row { Gap = 16f, Children = { _portrait, new Column { Gap = 4f, Grow = 1f, Children = { new Row { Children = { _greeting, _edit } }, _played, _picture } } } },
                new FirstWelcome(World),
                _loyalty,
                spins,
                points,
                Card("calendar", _streak, new Row { Gap = 18f, Children = { _record, _total } }),
                runes,
                new Panel
                {
                    Role = Roles.Card,
                    Padding = new Edges(16f, 12f),
                    Children = { new Column { Gap = 6f, Children = { _verified, _why, _howTo, _email, _steps, _verify } } },
                },
            },
        });
        // The state widget is a sibling of the scroll view, not a child, so it stays visible while
        // _content is hidden during loading.
        return new Widget { Children = { _content, _state } };
    }

    /// <summary>
    /// Returns a panel whose first child is a row of icon and text column. Content relies on that
    /// shape when it appends buttons through Children[0], so a wrapper added here would misplace
    /// them.
    /// </summary>
    private static Panel Card(string icon, params Widget[] lines)
    {
        var column = new Column { Gap = 2f, Grow = 1f };
        foreach (var line in lines)
        {
            column.Children.Add(line);
        }

        return new Panel { Role = Roles.Card, Padding = new Edges(16f, 10f), Children = { new Row { Gap = 14f, Children = { new Icon(icon, 28f), column } } } };
    }
}
