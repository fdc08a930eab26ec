/*
 * Builds the rune menu, whose pages show tasks, signs and the colours of the tag. Content sets up
 * the fixed frame once, and ShowPage then swaps what stands below the tabs. The lists, the tag and
 * the picker are fields that are used again on each visit to a page, while the panels around them
 * are made anew. TaskRow and SignTile make the entries, and their buttons lead to Take and Wear.
 */
using Kobura.Engine;
using Kobura.Game.SmallAvatars;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Economy;

public sealed partial class RuneMenu
{
    private readonly Tabs _tabs = new(["Tasks", "Signs", "Colours"]);
    private readonly Label _total = new() { Name = "total", Bold = true };
    private readonly ScrollList _tasks = new() { Name = "tasks", Grow = 1f, RowHeight = 74f, Gap = 8f };
    private readonly ScrollList _signs = new() { Name = "signs", Grow = 1f, RowHeight = 82f, CellWidth = 82f, Gap = 8f };
    private readonly Label _tag = new() { Name = "tag", Rich = true, Bold = true, Verbatim = true, TextSize = 20f, TextAlign = Align.Center };
    private readonly Tabs _parts = new(["Sign", "Name", "Clan"]);
    private readonly ColorPicker _picker = new() { Name = "color" };
    private readonly Column _pages = new() { Gap = 12f };
    private readonly Widget _state = new();
    private readonly Column _page = new() { Gap = 12f, Grow = 1f };

    protected override Widget Content()
    {
        // Equal growth shares the width evenly among the tabs, in the upper row as well as in the
        // row of tag parts.
        foreach (var tab in _tabs.Children.Concat(_parts.Children))
        {
            tab.Grow = 1f;
        }

        _pages.Children.Add(_tabs);
        _pages.Children.Add(_page);
        return new Widget { Children = { _pages, _state } };
    }

    /// <summary>
    /// Page 0 shows the tasks and page 1 the signs; any other number falls through to the colours.
    /// </summary>
    private void ShowPage(int page)
    {
        _page.Children.Clear();
        Widget[] parts = page switch
        {
            0 => [new Column { Gap = 2f, Children = { _total, new Label("Each task that you finish gives you a rune to take here.", Roles.Caption) } }, _tasks],
            1 => [Tag(), _signs],
            _ => [Tag(), _parts, _picker],
        };
        foreach (var part in parts)
        {
            _page.Children.Add(part);
        }

        // Runs for every page, even one without the picker, so that the picker already holds
        // ChosenColor when the colour page appears.
        _picker.SetSilently(Color.FromHex(ChosenColor));
    }

    /// <summary>The tag's colours are made for dark backgrounds, so the panel is dark.</summary>
    private Panel Tag()
    {
        // Two pages share the one label. Clearing _page lets go of the old panel only, which still
        // holds the label, so it is taken out there before a new panel gets it.
        _tag.Parent?.Children.Remove(_tag);
        return new Panel { Role = Roles.Tip, Padding = new Edges(16f, 12f), Children = { _tag } };
    }

    /// <summary>The number of quests is negative once a script has changed the story.</summary>
    private static string TextOf(RuneTask task) =>
        task.Code == "RUNE_STORY" && SaveGame.Instance.getStorymodeAccomplishedQuests() < 0 ? "You used Lua! Reset Your Story Mode Progress" : task.Text;

    private Panel TaskRow(RuneTask task)
    {
        // The end of the row has three forms: a tick once the rune is owned, a Take button when
        // the task is done but the rune isn't taken, and otherwise the count, such as 3/10.
        Widget end = task.IsOwned ? new Icon("check", 24f) : new Label($"{task.Done}/{task.Amount}", Roles.Caption);
        if (task.IsDone && !task.IsOwned)
        {
            var take = new Button("Take", null, Roles.Primary) { Name = "take-" + task.Code };
            take.Clicked = () => Take(task, take);
            end = take;
        }

        return new Panel
        {
            Role = Roles.Card,
            Padding = new Edges(14f, 8f),
            Children =
            {
                new Row
                {
                    // An unfinished task also gets a bar. The cast to float matters: 3 of 10 gives
                    // 0.3, where whole numbers would give 0.
                    Gap = 14f,
                    Children =
                    {
                        new Icon("gem", 26f),
                        new Column { Gap = 6f, Grow = 1f, Children = { new Label(TextOf(task)), task.IsDone ? null : new ProgressBar { Value = (float)task.Done / task.Amount } } },
                        end,
                    },
                },
            },
        };
    }

    private Button SignTile(Sign sign)
    {
        bool goesByLevel = EditionHas.SmallFigures;
        // A sign opens at exactly its number of stars. With Stars = 5, level 5 opens it and level
        // 4 doesn't; in editions without small figures the total of runes is compared instead. The
        // tip and the small icon below follow the same choice.
        bool isOpen = (goesByLevel ? Figure.Level : Runes.Total) >= sign.Stars;
        var tile = new Button("", null, Roles.Tile)
        {
            Name = $"sign-{sign.ID}",
            Selected = sign.ID == Runes.SelectedSign,
            Enabled = isOpen,
            Tip = isOpen ? "" : goesByLevel ? $"Needs level {sign.Stars}" : $"Needs {sign.Stars} runes",
            Children =
            {
                new Column
                {
                    // Sign 0 shows the "close" icon in place of its Symbol. Only a locked tile has
                    // the second line with the stars it needs.
                    Gap = 2f,
                    Anchor = Anchor.Center,
                    Across = Align.Center,
                    Children =
                    {
                        new Icon(sign.ID == 0 ? "close" : sign.Symbol, 30f),
                        isOpen ? null : new Label($"<icon={(goesByLevel ? "trophy" : "gem")}> {sign.Stars}", Roles.Caption) { Rich = true },
                    },
                },
            },
        };
        tile.Clicked = () => Wear(sign, tile);
        return tile;
    }
}
