using Kobura.Engine;
using Kobura.Game.Economy;
using Kobura.Game.Multiplayer;
using Kobura.Game.Places.Maps;
using Kobura.Game.Story.Photos;
using Kobura.Stage.Interface;

namespace Kobura.Game.Story;

public sealed partial class QuestLog
{
    private readonly ScrollView _page = new() { Grow = 1f };

    protected override Widget Build()
    {
        var quests = QuestManager.Instance;
        // Taken once when the log is built, so the number on the tab, its enabled state and the
        // list behind it agree.
        var done = quests.Quests.Where(q => quests.getQuestState(q.questName) == QuestState.success).ToArray();
        // Both buttons are made without an action, because each action needs the other button too.
        var (toDo, finished) = (new Button("To do", null, Roles.Quiet, "flag") { Name = "to-do" },
            new Button($"Done: {done.Length}", null, Roles.Quiet, "check") { Name = "done", Enabled = done.Length > 0 });
        toDo.Clicked = () => Show(toDo, finished, ToDo());
        finished.Clicked = () => Show(finished, toDo, done.Select(static q => Entry("check", q, q.DoneText)));
        Show(toDo, finished, ToDo());
        var frame = new Frame("Quests", Close, "flag")
        {
            Width = 620f,
            MaxHeight = 560f,
            Body = { Children = { new Column { Gap = 10f, Grow = 1f, Children = { new Row { Gap = 8f, Children = { toDo, finished } }, _page } } } },
        };
        if (Tale.Now.HasManyPlaces)
        {
            frame.ButtonRow.Children.Add(new Button("Archive", () => Interface.Open<FilesAndMore>(), icon: "folder") { Name = "archive" });
            frame.ButtonRow.Children.Add(new Button("Solutions", () => SolutionArchitect.OnClick_ShowArchitect(World), icon: "map") { Name = "solutions" });
        }

        return frame;
    }

    private void Show(Button tab, Button other, IEnumerable<Widget> entries)
    {
        (tab.Selected, other.Selected) = (true, false);
        _page.Children.Clear();
        _page.Children.Add(new Column { Gap = 10f, Children = { entries } });
        // Both pages share this view, so the scroll position of the last one has to be reset.
        _page.ScrollToTop();
    }

    private List<Widget> ToDo()
    {
        var quests = QuestManager.Instance;
        List<Widget> list = [.. quests.Active.Select(Card)];
        QuestHint[] offers = [.. quests.Offers];
        // Over is tested before idle, so a story that is over shows only its last message, without
        // the bus and the counts of sights and places.
        if (quests.IsOver)
        {
            list.Add(new BlankState("star", "All done", "Tokaze High has no quests left. Go and have some cake."));
        }
        else if (quests.IsIdle)
        {
            list.Add(new BlankState("flag", "All done", QuestHud.AllDoneText, World.Room is null ? "Take the bus" : "", () =>
            {
                Close();
                BusHalt.Board(World);
            }));
            var maps = Journey.AllOfEdition.ToArray();
            // Spots without a position, or on a map outside this edition, are left out, so they
            // don't raise the total.
            var sights = PhotoSpot.All.Where(s => s.At is not null && maps.Any(m => m.Scene == s.Scene)).ToArray();
            list.Add(Left("camera", "Sights photographed", sights.Count(static s => s.IsTaken), sights.Length));
            list.Add(Left("place", "Places found", maps.Sum(static m => m.SeenPlaceCount), maps.Sum(static m => m.TotalPlaceCount)));
            list.Add(new Label("Tokaze High has a whole week of stories for you: in the start menu, choose \"Quit\" and \"Other games\".", Roles.Caption)
            {
                Margin = new Edges(4f, 10f, 4f, 0f), TextAlign = Align.Center,
            });
        }

        if (QuestHud.IsDetour(quests.Visited))
        {
            // Inserted at index 0 to stand above the cards that are already in the list.
            list.Insert(0, new Button("Back to my quest", () =>
            {
                quests.EndVisit();
                Close();
            }, Roles.Primary, "back") { Name = "back-to-quest" });
        }

        if (offers.Length > 0)
        {
            list.Add(new Label("Who needs a hand", Roles.Heading) { Margin = new Edges(4f, 10f, 0f, 0f) });
            list.AddRange(offers.Select(Offer));
        }

        return list;
    }

    private static Row Left(string icon, string what, int done, int all) => new()
    {
        Gap = 8f,
        Across = Align.Center,
        Margin = new Edges(60f, 0f),
        Children = { new Icon(icon, 18f), new Label(what) { Grow = 1f }, new Label($"{done} / {all}") { Bold = true, Verbatim = true, Wrap = false } },
    };

    /// <summary>
    /// The offer being visited has a filled star, the others a person.
    /// </summary>
    private Panel Offer(QuestHint offer) => new()
    {
        Role = Roles.Card,
        Tip = "Show the way",
        Clicked = () =>
        {
            QuestManager.Instance.Visit(offer);
            Close();
        },
        Children = { new Row { Gap = 8f, Children = { new Icon(offer == QuestManager.Instance.Visited ? "star-full" : "person", 16f), new Label(offer.Text) { Grow = 1f } } } },
    };

    private Panel Card(Quest quest)
    {
        var hint = quest.Hint(DialogueManager.Instance.Lua.Scripts);
        var steps = new Column { Gap = 4f };
        // With the Architect skill all steps are listed and the current one is bold; without it,
        // only the current hint appears. A step equal to the description is dropped, because Entry
        // prints the description already. So a hint with that same text adds no row.
        foreach (string step in (Skill.Architect.IsOwned ? quest.Steps : [hint.Text]).Where(s => s != quest.Description))
        {
            steps.Children.Add(new Row { Gap = 8f, Children = { new Icon("forward", 16f), new Label(step) { Bold = step == hint.Text, Grow = 1f } } });
        }

        // The filled star marks the followed quest only while nothing is being visited; during a
        // visit, Offer gives the star to the visited offer instead.
        var card = Entry(
            quest == QuestManager.Instance.Followed && QuestManager.Instance.Visited is null ? "star-full" : "star",
            quest, quest.Description, steps, quest.Progress(DialogueManager.Instance.Lua.Scripts));
        card.Tip = "Show the way";
        card.Clicked = () =>
        {
            QuestManager.Instance.Followed = quest;
            Close();
        };
        return card;
    }

    /// <summary>
    /// Shared by both pages. Finished quests pass no next widget and no count, and they get no
    /// click action; Card adds the tip and the action to the panel it gets back.
    /// </summary>
    private static Panel Entry(string icon, Quest quest, string text, Widget? next = null, string count = "") => new()
    {
        Role = Roles.Card,
        Children =
        {
            new Row
            {
                Gap = 14f,
                Children =
                {
                    new Icon(icon, 26f),
                    new Column
                    {
                        Grow = 1f,
                        Gap = 4f,
                        Children =
                        {
                            new Row
                            {
                                Gap = 8f,
                                Children =
                                {
                                    new Label(quest.questNameDisplay, Roles.Heading) { Grow = 1f },
                                    new Label(count, Roles.Heading) { Verbatim = true, Wrap = false },
                                },
                            },
                            new Label(text),
                            next,
                        },
                    },
                },
            },
        },
    };
}
