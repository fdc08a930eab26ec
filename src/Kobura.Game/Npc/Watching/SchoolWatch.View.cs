/*
 * Builds the three pages of SchoolWatch and keeps them up to date. Content makes the widgets, and
 * Refresh then writes the timetable, litter, news and chosen student into them, each second and
 * after the player's actions. The student list is only rebuilt when the students, the absent ones
 * or the chosen one differ from what _students, _absent and _shownChosen remember; otherwise its
 * need widgets are just shown anew.
 */
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Places;
using Kobura.Stage.Interface;

namespace Kobura.Game.Npc;

public sealed partial class SchoolWatch
{
    private const int MostLogLines = 14;

    private readonly Label _phase = new("", Roles.Heading) { Wrap = false, Grow = 1f };
    private readonly Label _litter = new("", Roles.Caption) { Wrap = false };
    private readonly ProgressBar _phaseProgress = new() { Name = "phase", Height = 6f };

    private readonly Label _watchedName = new("") { Name = "watched", Bold = true };
    private readonly Label _manners = new("", Roles.Caption) { Wrap = false };
    /// <summary>
    /// Bars and names run parallel to Needs.ShownNeeds: the same index means the same need in all
    /// three.
    /// </summary>
    private readonly ProgressBar[] _needBars = [.. Needs.ShownNeeds.Select(static _ => new ProgressBar { Height = 5f })];
    private readonly Label[] _needNames = [.. Needs.ShownNeeds.Select(static n => new Label(Needs.NameOf(n)) { TextSize = 12f, Wrap = false })];
    private readonly Panel _card = new() { Role = Roles.Card, Padding = new Edges(14f, 10f), Visible = false };
    private readonly ScrollList _studentList = new() { Name = "students", Grow = 1f, RowHeight = 48f, Gap = 2f };
    private readonly Column _log = new() { Gap = 4f };
    private readonly WrapRow _phases = new() { Gap = 10f };
    private readonly Toggle _faster = new("Time runs faster") { Name = "faster" };

    /// <summary>
    /// The order matches the names of the tabs, which choose a page by index. Only the first starts
    /// visible, as the first tab does.
    /// </summary>
    private readonly Column[] _pages = [new() { Gap = 8f, Grow = 1f }, new() { Gap = 10f, Grow = 1f, Visible = false }, new() { Gap = 10f, Grow = 1f, Visible = false }];

    protected override Widget Content()
    {
        // This runs for the player's own change; Refresh sets the toggle silently, so that showing
        // the speed doesn't also set it.
        _faster.Changed = on => FastTime.SetSpeed(World, on ? FastTime.WatchPanelSpeed : FastTime.UsualSpeed);
        FillStudents();
        FillDay();
        _pages[2].Children.Add(new ScrollView { Grow = 1f, Children = { _log } });
        return new Column
        {
            Gap = 10f,
            Grow = 1f,
            Children =
            {
                new Row { Gap = 10f, Across = Align.Center, Children = { _phase, _litter } },
                _phaseProgress,
                new Tabs(["Students", "The day", "News"], page => Array.ForEach(_pages, p => p.Visible = p == _pages[page])),
                _pages[0],
                _pages[1],
                _pages[2],
            },
        };
    }

    private void FillStudents()
    {
        var bars = new Column { Gap = 5f, Children = { new Row { Gap = 8f, Children = { _watchedName, _manners } } } };
        // Two bars share a row. With an odd number, an empty widget that grows takes the other
        // half, so that the last bar isn't twice as wide.
        for (int i = 0; i < _needBars.Length; i += 2)
        {
            bars.Children.Add(new Row { Gap = 18f, Children = { Bar(i), i + 1 < _needBars.Length ? Bar(i + 1) : new Widget { Grow = 1f } } });
        }

        _card.Children.Add(bars);

        var legend = new Label("Each bar is a need: the redder, the more urgent. Choose somebody to read which. You can help with food, drinks and a talk.", Roles.Caption)
        {
            Name = "legend", Visible = World.First<Timetable>() is not null,
        };
        _pages[0].Children.Set([_card, legend, _studentList]);
    }

    private void FillDay()
    {
        // What the page offers depends on who is in charge, which is remembered here so that
        // Refresh can tell when to fill the page again.
        var (isInCharge, isSchool) = (_wasInCharge = IsInCharge, World.First<Timetable>() is not null);
        // Refresh finds "faster", "passes" and "send-home" by name and counts on finding them, so
        // these names must stay the same in both places.
        _pages[1].Children.Set(
        [
            _phases,
            new Button("Fly a camera", Fly, icon: "camera") { Name = "free-camera" },
            new Toggle("Show what everybody needs", World.First<NeedTags>() is { IsOn: true }, on => World.First<NeedTags>()?.IsOn = on) { Name = "need-tags", Visible = isSchool },
            _faster,
            new Toggle("The day passes", SchoolClock.Instance.IsRunning, static on => SchoolClock.Instance.IsRunning = on) { Name = "passes", Visible = isInCharge },
            new Toggle("Nobody needs anything", World.First<Timetable>() is { HasPausedNeeds: true }, on => World.First<Timetable>()?.HasPausedNeeds = on)
            {
                Name = "ease", Visible = isInCharge && isSchool,
            },
            new Button("Send all home", SendHome) { Name = "send-home", Tip = "Until you come to school again" },
        ]);
    }

    /// <summary>
    /// Takes an index into the two arrays, not a need. RefreshChosen sets the tip on the bar's
    /// parent, so the bar has to be a direct child of this column.
    /// </summary>
    private Column Bar(int need) => new()
    {
        Gap = 2f,
        Grow = 1f,
        Children = { _needNames[need], _needBars[need] },
    };

    private void Refresh()
    {
        // Set first, so that a refresh after a click also starts a full second of waiting.
        _secondsUntilRefresh = RefreshSeconds;
        if (_wasInCharge != IsInCharge)
        {
            FillDay();
        }

        _faster.SetSilently(FastTime.IsOn(World));
        bool isMission = World.Interface.Screen<MissionPlay>() is { IsOn: true };
        // During a mission the player can't change the time or send students home.
        foreach (string name in (string[])["faster", "passes", "send-home"])
        {
            _pages[1].Find(name)!.Enabled = !isMission;
        }

        // Hidden only for a guest in a room; without a room the player may send students home too.
        // The deed itself is for masters only.
        _pages[1].Find("send-home")!.Visible = World.Room is not { IsMaster: false };
        var table = World.First<Timetable>();
        _phase.Text = table is not null ? Timetable.NameOf(table.Now) : "No school today";
        // Progress says nothing without a timetable or while a phase is forced, so the bar is
        // hidden in both cases.
        _phaseProgress.Visible = table is { PhaseOverride: null };
        _phaseProgress.Value = table?.PhaseProgress ?? 0f;
        // Unspilled manga is in neither number, while everything spilled is in the second.
        _litter.Text =
            $"Litter: {World.All<Litter>().Count(static l => l is { IsSpilled: false, IsManga: false })} · Spilled: {World.All<Litter>().Count(static l => l.IsSpilled)}";
        // The current phase is marked by its index, so a phase that comes twice a day is marked
        // only once.
        _phases.Children.Set(table?.Phases.Select((p, i) => new Label(Timetable.NameOf(p)) { Role = i == table.Index ? Roles.Badge : Roles.Caption, Wrap = false }) ?? []);
        RefreshStudents();
        RefreshChosen();
        _log.Children.Set(World.First<SchoolLog>()?.Lines.Take(MostLogLines).Select(static l => new Row
        {
            Gap = 8f,
            Children =
            {
                new Label(l.Time, Roles.Caption) { Verbatim = true, Wrap = false },
                new Label(l.Who) { Bold = true, TextSize = 13f, Wrap = false },
                new Label(l.Text) { TextSize = 13f, Wrap = false, Grow = 1f },
            },
        }) ?? []);
        // Covers both a world without a log and a log that is still empty.
        if (_log.Children.Count == 0)
        {
            _log.Children.Add(new Label("Nothing worth telling yet", Roles.Caption));
        }
    }

    private void RefreshStudents()
    {
        // Sorting by name gives a steady order; without it, the comparison below could see a
        // change where nobody came or left.
        Mind[] students = [.. World.All<Mind>().Where(static m => m.Nature == Nature.Student).OrderBy(static n => n.Object.Name, StringComparer.Ordinal)];
        // Only whoever is in charge gets rows for absent students, and so the means to call them.
        string[] absent = IsInCharge ? [.. (World.First<Residents>()?.AbsentStudents ?? []).Order(StringComparer.Ordinal)] : [];
        // The chosen student is compared too, because a row gets its selected mark only when it is
        // built.
        if (students.SequenceEqual(_students) && absent.SequenceEqual(_absent) && Chosen == _shownChosen)
        {
            foreach (var view in _studentList.Tree().OfType<INeedView>())
            {
                view.Show();
            }

            return;
        }

        (_students, _absent, _shownChosen) = (students, absent, Chosen);
        // Rows count through the students first and then the absent ones: with 20 students, row 22
        // is _absent[2]. The arrays must be set before this, as the rows read them.
        _studentList.MakeRow = i => i < _students.Length
            ? new StudentRow(_students[i], _students[i] == Chosen, side => Watch(_students[i], side))
            : new ListRow("plus", _absent[i - _students.Length], "", () => Call(_absent[i - _students.Length])) { Tip = "Let them come" };
        _studentList.Refresh(_students.Length + _absent.Length);
    }

    private void RefreshChosen()
    {
        // Null when nobody is watched or the person has no needs, and the card is hidden then.
        var needs = Chosen?.Object.Get<Needs>();
        _card.Visible = needs is not null;
        if (needs is not null)
        {
            _watchedName.Text = needs.Object.Name;
            // Needs were found through Chosen, so the camera exists here. A break comes before
            // strikes, and manners are shown only for somebody without strikes.
            _manners.Text = _camera!.IsWaitingOutside ? "They take a break. The camera waits outside."
                : needs.Strikes > 0
                ? $"Caught littering: {needs.Strikes}"
                : needs.Manners switch { Manners.Tidy => "Tidy", Manners.Careless => "Careless", _ => "Tidy now and then" };
            for (int i = 0; i < _needBars.Length; i++)
            {
                // The bar takes a share of one, so a need of 60 becomes 0.6.
                int need = needs[Needs.ShownNeeds[i]];
                (_needBars[i].Value, _needNames[i].Color) = (need / 100f, NeedBars.ColorOf(need).Shade(0.75f));
                _needBars[i].Parent!.Tip = Needs.Describe(need);
            }
        }
    }
}
