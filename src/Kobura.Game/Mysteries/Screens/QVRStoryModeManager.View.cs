/*
 * Builds the menu in which the player chooses a story day and starts it. Content lays out the
 * lasting widgets once, while ShowDays fills them from Book.Progress, with a button for each day
 * and a star for each of its quests. MainButtonDay decides which day is marked and named on the
 * main button. When _chosenDay is 0, that button offers to start over instead.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Protocol.Mysteries;
using Kobura.Stage;
using Kobura.Stage.Interface;
using static Kobura.Protocol.Mysteries.JSONSolvedQuests;

namespace Kobura.Game.Mysteries;

public sealed partial class QVRStoryModeManager
{
    private static readonly Color Solved = Color.FromHex("#3DBB5E"), Unsolved = Color.FromHex("#D9CFD6");

    private readonly Column _days = new() { Gap = 8f };
    private readonly ScrollView _list = new() { Grow = 1f };
    private readonly Label _total = new("", Roles.Caption) { Name = "total", Verbatim = true, Wrap = false };
    private readonly Label _again = new("All is solved. To play a day again, choose it above.", Roles.Caption) { Name = "choose-again" };
    private readonly Button _refresh = new("", null, Roles.Quiet, "refresh") { Name = "refresh-days", Tip = "Ask the server again", Padding = 8f };
    private readonly Button _begin = new("", null, Roles.Primary, "play") { Name = "begin-day", Grow = 1f };

    protected override Widget Content()
    {
        // A field initialiser cannot refer to an instance method, so the button gets its handler
        // here.
        _refresh.Clicked = Ask;
        _list.Children.Add(_days);
        Refresh();
        return new Column
        {
            Gap = 12f,
            Children =
            {
                new Row { Gap = 8f, Across = Align.Center, Children = { new Icon("trophy", 18f), _total, new Widget { Grow = 1f }, _refresh } },
                _list,
                _again,
                new Row
                {
                    Gap = 10f,
                    Children =
                    {
                        _begin,
                        new Button("", () => Open(World, QVR_AI_NPC_Manager.Entrance, this), icon: QVR_AI_NPC_Manager.Entrance.Icon)
                        {
                            Name = "story-clothes", Tip = QVR_AI_NPC_Manager.Entrance.Title, Visible = AllStaticMemberVariable.IS_ADMIN,
                        },
                    },
                },
            },
        };
    }

    /// <summary>
    /// Can be called again after each change: the day buttons are thrown away and rebuilt, while
    /// the labels and the main button stay and only get new values.
    /// </summary>
    private void ShowDays()
    {
        var told = Book.Progress;
        _total.Text = told.totalAccomplishments;
        _days.Children.Clear();
        // GroupBy keeps the order in which the day numbers first appear. Only the first entry of a
        // day supplies its title and picture.
        foreach (var day in told.jsonQuestParent.GroupBy(static p => p.day_number))
        {
            _days.Children.Add(Day(day.First(), told.jsonSolvedQuests.Where(q => q.day_number == day.Key)));
        }

        // Zero is free to mean that no day is left, because the prologue, which is day 0, starts
        // from its own button and never goes through Choose.
        bool isOver = _chosenDay == 0;
        _again.Visible = isOver;
        _begin.Text = isOver ? "Start Over?" : string.Create(CultureInfo.InvariantCulture, $"Play {Name(MainButtonDay)}");
        // The handler is replaced together with the text, so that a press does what the button
        // says.
        _begin.Clicked = isOver ? StartOver : Begin;
    }

    /// <summary>
    /// Gives the day's name in the language of the interface, or the name as written when no
    /// language is set. An unknown day starts from an empty name instead of failing.
    /// </summary>
    private string Name(int day)
    {
        string name = StoryText.Days.FirstOrDefault(d => d.Number == day)?.Name ?? "";
        return Interface.Language?.Invoke(name) ?? name;
    }

    /// <summary>
    /// A day is open up to and including Book.LastOpenDay. If that is 3, days 0 to 3 can be
    /// pressed, while day 4 is disabled and shows a lock and a hint in place of its picture and
    /// title.
    /// </summary>
    private Button Day(JSONQuestParent day, IEnumerable<JSONSolvedQuest> quests)
    {
        bool isPrologue = day.day_number == 0, isOpen = day.day_number <= Book.LastOpenDay;
        return new Button
        {
            Name = "day-" + day.day_number,
            Role = Roles.Item,
            Padding = new Edges(12f, 10f),
            Enabled = isOpen,
            Selected = day.day_number == MainButtonDay,
            Clicked = isPrologue ? PlayPrologue : () => Choose(day.day_number),
            Children =
            {
                new Row
                {
                    // The texture is looked up for open days only. The prologue passes null where
                    // other days have their row of stars.
                    Gap = 12f,
                    Across = Align.Center,
                    Children =
                    {
                        isOpen
                            ? new PlaceImage(World.Catalogue.Asset<Texture>(day.sprite)) { Width = 66f, Height = 50f, Fit = Fit.Cover, Radius = 8f }
                            : new Widget { Width = 66f, Height = 50f, Children = { new Icon("lock", 28f) { Anchor = Anchor.Center } } },
                        new Column
                        {
                            Gap = 2f,
                            Grow = 1f,
                            Children =
                            {
                                new Label(day.chapter, Roles.Caption) { Wrap = false },
                                new Label(isOpen ? day.chapter_name_sub : "Solve the day before first", Roles.Heading),
                                isPrologue ? null : Marks(quests),
                            },
                        },
                    },
                },
            },
        };
    }

    /// <summary>
    /// Puts a label before a star whenever the kind of quest changes. Two mandatory quests and an
    /// optional one give star, star, "Optional", star. The mandatory ones must come first and each
    /// kind must stay together, because a change to anything but Optional is labelled "Afterwards".
    /// </summary>
    private static Row Marks(IEnumerable<JSONSolvedQuest> quests)
    {
        var marks = new Row { Gap = 5f, Across = Align.Center };
        string kind = QVRJSONStoryQuest.Mandatory;
        foreach (var quest in quests)
        {
            if (quest.quest_type != kind)
            {
                kind = quest.quest_type;
                marks.Children.Add(new Label(kind == QVRJSONStoryQuest.Optional ? "Optional" : "Afterwards", Roles.Caption) { Wrap = false, Margin = new Edges(6f, 0f, 0f, 0f) });
            }

            // A bid other than 0 marks the quest as solved.
            marks.Children.Add(new Icon("star-full", 17f)
            {
                Name = $"mark-{quest.day_number}-{quest.quest_segment_name}", Color = quest.bid != 0 ? Solved : Unsolved, Tip = quest.quest_title,
            });
        }

        return marks;
    }
}
