using Kobura.Engine;
using Kobura.Game.Interface;

namespace Kobura.Game.Npc;

public sealed partial class SchoolWatch
{
    private const int LogLines = 5;

    private static readonly string[] NeedNames = ["Hunger", "Thirst", "Toilet", "Company", "Wisdom", "Lonely", "Tired", "Unwell", "Bored", "Special"];

    private readonly Label _phase = new("", Roles.Heading) { Wrap = false, Grow = 1f };
    private readonly Label _litter = new("", Roles.Caption) { Wrap = false };
    private readonly Label _who = new("Choose somebody to see the day with them.") { Name = "watched", Bold = true };
    private readonly Label _manners = new("", Roles.Caption);
    private readonly ProgressBar[] _needs = [.. NeedNames.Select(static _ => new ProgressBar { Grow = 1f })];
    private readonly Column _bars = new() { Gap = 5f, Visible = false };
    private readonly ScrollList _list = new() { Name = "students", Grow = 1f, RowHeight = 46f };
    private readonly Column _log = new() { Gap = 2f };

    protected override Widget Content()
    {
        for (int i = 0; i < _needs.Length; i += 2)
        {
            _bars.Children.Add(new Row { Gap = 14f, Children = { Bar(i), Bar(i + 1) } });
        }

        return new Column
        {
            Gap = 10f,
            Grow = 1f,
            Children =
            {
                new Row { Gap = 10f, Across = Align.Center, Children = { _phase, _litter } },
                new Panel { Role = Roles.Card, Padding = new Edges(14f, 10f), Children = { new Column { Gap = 5f, Children = { _who, _manners, _bars } } } },
                _list,
                _log,
                new Row
                {
                    Gap = 10f,
                    Across = Align.Center,
                    Children =
                    {
                        new Toggle("Nobody needs anything", World.First<Timetable>() is { HasEase: true }, on => World.First<Timetable>()?.HasEase = on) { Grow = 1f },
                        new Button("Send all home", SendHome) { Name = "send-home", Tip = "Until you come to school again" },
                    },
                },
            },
        };
    }

    private Row Bar(int need) => new()
    {
        Gap = 8f,
        Grow = 1f,
        Across = Align.Center,
        Children = { new Label(NeedNames[need]) { TextSize = 13f, Width = 66f, Wrap = false }, _needs[need] },
    };

    private void ShowStudents() => _list.Show(_students, who => new ListRow("eye", who.Object.Name, "", () => Watch(who)));

    private void Refresh()
    {
        _phase.Text = World.First<Timetable>() is { } table ? Timetable.NameOf(table.Now) : "No school today";
        _litter.Text = $"Litter: {World.All<Litter>().Count(static l => !l.IsSpilled)} · Spilled: {World.All<Litter>().Count(static l => l.IsSpilled)}";
        _bars.Visible = _manners.Visible = Chosen is not null;
        if (Chosen is { } who && who.Object.Get<Needs>() is { } needs)
        {
            _who.Text = who.Object.Name;
            _manners.Text = $"{needs.Manners switch { Manners.Tidy => "Tidy", Manners.Careless => "Careless", _ => "Tidy now and then" }}";
            _manners.Text = needs.Strikes > 0 ? $"Caught littering: {needs.Strikes}" : _manners.Text;
            for (int i = 0; i < _needs.Length; i++)
            {
                _needs[i].Value = needs[(Need)i] / 100f;
            }
        }

        _log.Children.Set(World.First<SchoolLog>()?.Lines.Take(LogLines).Select(static l => new Row
        {
            Gap = 8f,
            Children =
            {
                new Label(l.Time, Roles.Caption) { Verbatim = true, Wrap = false },
                new Label(l.Who.Split(' ')[0]) { Verbatim = true, Bold = true, TextSize = 13f, Wrap = false },
                new Label(l.Text) { TextSize = 13f, Wrap = false, Grow = 1f },
            },
        }) ?? []);
    }
}
