/*
 * Lays out the fight display: a wave panel at the top, a fighter panel at the bottom right and a
 * way sign. The fields keep the widgets whose content changes, and Build arranges them once. Both
 * panels and the boost rows start out hidden, so Build alone brings none of them into view.
 */
using Kobura.Engine;
using Kobura.Game.Story;

namespace Kobura.Game.Island;

public sealed partial class FightHud
{
    private readonly Label _difficulty = new("", Roles.Caption) { Name = "difficulty", Wrap = false };
    private readonly Label _left = new("") { Name = "monsters-left", Bold = true, Wrap = false };
    private readonly Panel _wave = new()
    {
        Name = "wave", Role = Roles.Hud, Anchor = Anchor.Top, Margin = new Edges(0f, 16f, 240f, 0f), Padding = new Edges(16f, 8f), Visible = false,
    };
    private readonly Panel _fight = new()
    {
        Name = "fighter", Role = Roles.Hud, Anchor = Anchor.BottomRight, Margin = new Edges(0f, 0f, 362f, 16f), Padding = new Edges(12f, 8f), Visible = false,
    };
    private readonly ProgressBar _life = new() { Name = "fighter-life", Grow = 1f, Height = 12f };
    private readonly Label _points = new("", Roles.Caption) { Verbatim = true, Wrap = false, Bold = true };
    private readonly ProgressBar _gauge = new() { Name = "gauge", Grow = 1f };
    private readonly Label _waiting = new("", Roles.Caption) { Name = "waiting", Verbatim = true };
    /// <summary>
    /// One entry for each of BoostLabels, in the same order, since Build pairs the two by index.
    /// The row is kept so that it can be shown or hidden as a whole, the label so that its text can
    /// change alone.
    /// </summary>
    private readonly (Row Row, Label Left)[] _boosts = [.. BoostLabels.Select(
        static _ => (new Row { Gap = 3f, Across = Align.Center, Visible = false }, new Label("", Roles.Caption) { Verbatim = true, Wrap = false }))];
    private readonly Label _ready = new("", Roles.Caption) { Name = "special-ready", Bold = true, Wrap = false, LeastTextScale = 0.8f };
    private readonly Label _sooner = new("", Roles.Caption) { Name = "special-sooner" };
    private readonly WaySign _way = new();
    /// <summary>
    /// Null until Build has run, so code that touches it must run later.
    /// </summary>
    private Button _callOne = null!;

    protected override Widget Build()
    {
        // The invasion is looked up at each press, so the button does nothing in a world without
        // one.
        _callOne = new Button("", () => World.First<Invasion>()?.CallOne(), Roles.HudButton, "plus") { Name = "call-one", Tip = "Call one more monster", Padding = 7f };
        _wave.Children.Add(new Row { Gap = 14f, Across = Align.Center, Children = { _left, _callOne, _difficulty } });
        var boosts = new Column { Gap = 2f };
        for (int i = 0; i < _boosts.Length; i++)
        {
            // The name grows to fill the row, which pushes the label of what is left to the right
            // end.
            _boosts[i].Row.Children.Add([new Icon(BoostLabels[i].Icon, 15f), new Label(BoostLabels[i].Name, Roles.Caption) { Grow = 1f, Wrap = false }, _boosts[i].Left]);
            boosts.Children.Add(_boosts[i].Row);
        }

        _fight.Children.Add(new Column
        {
            Gap = 6f,
            Width = 210f,
            Children =
            {
                boosts,
                new Row { Gap = 8f, Across = Align.Center, Children = { new Icon("heart", 16f), _life, _points } },
                new Row { Gap = 8f, Across = Align.Center, Children = { new Icon("bolt", 16f), _gauge } },
                _ready,
                _sooner,
                _waiting,
            },
        });
        return new Widget { Children = { _way, _wave, _fight } };
    }
}
