/*
 * Lays out what the player sees of a party game on screen: a panel with time, title and hint, a
 * lobby button, and closed eyes with a count. All three start hidden. They are kept in fields so
 * that their texts and visibility can change after Build has put them together.
 */
using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Minigames;

public sealed partial class GameStatus
{
    private readonly Label _title = new("", Roles.Caption) { Wrap = false };
    private readonly Label _hint = new("", Roles.Heading) { Name = "game-hint", MaxWidth = 420f };
    private readonly Label _left = new("", Roles.Heading) { Name = "game-time", Wrap = false, Verbatim = true };
    private readonly Panel _panel = new() { Name = "game-status", Role = Roles.Hud, Anchor = Anchor.Top, Margin = 16f, Padding = new Edges(18f, 4f), Visible = false, IsAvoidedByNotices = true };

    /// <summary>
    /// Has the same anchor and margin as the panel, so the two would overlap if both were visible.
    /// </summary>
    private readonly Button _lobby = new("", null, Roles.Button, "dice") { Name = "lobby", Anchor = Anchor.Top, Margin = 16f, Visible = false };

    private readonly Widget _closedEyes = new() { Name = "closed-eyes", Role = GameTheme.ClosedEyesRole, Visible = false };
    private readonly Label _counted = new() { Name = "counted", TextSize = 130f, Bold = true, Wrap = false, Verbatim = true, TextAlign = Align.Center };

    protected override Widget Build()
    {
        _panel.Children.Add(new Row
        {
            Gap = 20f,
            Children = { new Icon("clock", 22f), _left, new Column { Gap = 0f, MinWidth = 150f, Children = { _title, _hint } } },
        });
        // Set here because a field initializer can't refer to an instance method.
        _lobby.Clicked = Choose;
        _closedEyes.Children.Add(new Column
        {
            Anchor = Anchor.Center,
            Across = Align.Center,
            Gap = 0f,
            Children =
            {
                new Row { Gap = 44f, Children = { new Icon("closed-eye", 120f), new Icon("closed-eye", 120f) } },
                _counted,
                new Label("No peeking!") { TextSize = 22f, Bold = true },
            },
        });
        return new Widget { Children = { _closedEyes, _panel, _lobby } };
    }
}
