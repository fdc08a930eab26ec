using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Story;

namespace Kobura.Game.Island;

public sealed partial class FightHud
{
    private readonly Label _difficulty = new("", Roles.Caption) { Name = "difficulty", Wrap = false };
    private readonly Label _left = new("") { Name = "monsters-left", Bold = true, Wrap = false };
    private readonly Label _sent = new("", Roles.Caption) { Verbatim = true, Wrap = false };
    // Left of the middle: the clock with the place and the hearts grows towards it.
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
    private readonly Label _waiting = new("", Roles.Text) { Name = "waiting", Bold = true, Verbatim = true, Wrap = false };
    private readonly (Row Row, Label Left)[] _boosts = [.. Working.Select(
        static _ => (new Row { Gap = 3f, Across = Align.Center, Visible = false }, new Label("", Roles.Caption) { Verbatim = true, Wrap = false }))];
    private readonly Label _moves = new("", Roles.Caption) { Wrap = false, Smallest = 0.8f };
    private readonly WaySign _way = new();
    private Button[] _potions = [];
    private (char Letter, Button Button)[] _skills = [];
    private Button _special = null!, _forget = null!, _auto = null!;

    protected override Widget Build()
    {
        _potions = [.. Swordplay.Potions.Select(p => Small("potion-" + p.Name, p.Icon, p.Title, () => Fighter?.Drink(p)))];
        _skills =
        [
            .. FightSkill.All.Select(
                s => (s.Letter,
                    new Button(s.Name, () => Choose(s.Letter), Roles.HudButton)
                    {
                        Name = "skill-" + s.Letter, Tip = s.Tells, Padding = 6f, TextSize = 13f, Height = 32f,
                    })),
        ];
        _special = Small("special", "bolt", "Special blow", () => Fighter?.StrikeSpecially());
        _forget = Small("forget-skills", "undo", "Choose the skills anew", Forget);
        _auto = Small("auto", "refresh", "Fight by yourself", () => Fighter?.Object.Get<AutoFight>()?.Toggle());
        _wave.Children.Add(new Row
        {
            Gap = 14f,
            Across = Align.Center,
            Children = { _difficulty, _left, _sent, Small("call-one", "plus", "Call one monster", () => World.First<Invasion>()?.CallOne()) },
        });
        var boosts = new Row { Gap = 10f };
        for (int i = 0; i < _boosts.Length; i++)
        {
            _boosts[i].Row.Children.Add([new Icon(Working[i].Icon, 15f), _boosts[i].Left]);
            boosts.Children.Add(_boosts[i].Row);
        }

        var skills = new Grid { Columns = 3, Gap = 4f };
        skills.Children.Add(_skills.Select(static s => s.Button));
        var special = new Row { Gap = 4f, Across = Align.Center, Children = { _waiting, _forget, _gauge, _special } };
        var potions = new Row { Gap = 4f, Across = Align.Center };
        potions.Children.Add(_potions);
        potions.Children.Add([new Widget { Grow = 1f }, _auto]);
        _fight.Children.Add(
            new Column
            {
                Gap = 6f,
                Width = 330f,
                Children =
                {
                    boosts, new Row { Gap = 8f, Across = Align.Center, Children = { new Icon("heart", 16f), _life, _points } }, _moves, skills, special,
                    potions,
                },
            });
        return new Widget { Children = { _way, _wave, _fight } };
    }

    private static Button Small(string name, string icon, string tip, Action pressed) => new("", pressed, Roles.HudButton, icon) { Name = name, Tip = tip, Padding = 7f };
}
