/*
 * Builds a dialog that shows how to solve one quest, picked from a list. Build puts the list above
 * a scrolling page and starts with the followed quest. A choice in the list leads to Show, which
 * empties the page and fills it anew with kind, description, giver, earlier quests, answers and
 * steps. Entry 0 of the list is the prompt, so the quest at position n in Quests is entry n + 1
 * throughout.
 */
using Kobura.Engine;
using Kobura.Game.Economy;
using Kobura.Stage.Interface;

namespace Kobura.Game.Story;

/// <summary>The solution of each quest. Players unlock this page in the shop of skills.</summary>
[Screen("solutions")]
public sealed class SolutionArchitect : Screen
{
    /// <summary>
    /// Keys are the part of a quest's questName before its first slash: "NightShift/x" gives "Night
    /// shift". Names with another beginning are shown as "Around the school".
    /// </summary>
    private static readonly Dictionary<string, string> Kinds = new()
    {
        ["MarvostsUtility"] = "Patrol",
        ["PhotographyClub"] = "Photography club",
        ["NightShift"] = "Night shift",
        ["ChitChat"] = "Favours",
        ["GetReady"] = "Getting ready",
    };

    private readonly ScrollView _page = new() { Name = "solution", Grow = 1f };
    private readonly DropDown _quests = new() { Name = "choose-quest" };

    public override ScreenKind Kind => ScreenKind.Dialog;

    private static IReadOnlyList<Quest> Quests => QuestManager.Instance.Quests;

    public static void OnClick_ShowArchitect(World world)
    {
        // The skill is checked here, before the screen opens; Build doesn't ask for it.
        if (Skill.Architect.IsOwned)
        {
            world.Interface.Open<SolutionArchitect>();
        }
        else
        {
            world.Interface.Notice("Unlock the Solution Architect to use it (Start menu > Skills)");
        }
    }

    protected override Widget Build()
    {
        _quests.Options = ["choose Quest", .. Quests.Select(static q => q.questNameDisplay)];
        // The prompt at index 0 becomes -1, for which ElementAtOrDefault gives null, so Show asks
        // for a choice.
        _quests.Changed = index => Show(Quests.ElementAtOrDefault(index - 1));
        var followed = QuestManager.Instance.Followed;
        // IndexOf gives -1 for a quest that isn't in the list, which selects the prompt.
        _quests.SetSilently(followed is null ? 0 : Quests.ToList().IndexOf(followed) + 1);
        Show(followed);
        return new Frame("Solution architect", Close, "map") { Width = 700f, Height = 560f, Body = { Children = { new Column { Gap = 16f, Children = { _quests, _page } } } } };
    }

    private void Show(Quest? quest)
    {
        _page.Children.Clear();
        if (quest is null)
        {
            _page.Children.Add(new Label("Please choose a quest"));
            return;
        }

        var text = new Column { Gap = 10f, Children = { Line("Kind", Kinds.GetValueOrDefault(quest.questName.Split('/')[0], "Around the school")), Line("About", quest.Description) } };
        if (quest.Giver.Length > 0)
        {
            text.Children.Add(Line("Who has it", quest.Giver));
        }

        // The order is that of Quests, not of PreviousQuests, and names without a quest in Quests
        // drop out.
        Quest[] before = [.. Quests.Where(q => quest.PreviousQuests.Contains(q.questName))];
        if (before.Length > 0)
        {
            var ways = new Column { Gap = 6f, Grow = 1f, Across = Align.Start };
            // Each button moves the list to its quest instead of calling Show, so that list and
            // page stay in step.
            ways.Children.Add(before.Select(q => new Button(q.questNameDisplay, () => _quests.Index = Quests.ToList().IndexOf(q) + 1, icon: "forward") { Name = "before" }));
            text.Children.Add(new Row { Gap = 12f, Across = Align.Start, Children = { new Label("Comes after", Roles.Caption) { Width = 110f }, ways } });
        }

        AddAnswers(text, "What to say", RightAnswers.ToBegin(quest), "  →  ");
        // Answers to a riddle are listed with commas; without a riddle they are a sequence, joined
        // by arrows.
        AddAnswers(text, "Best answer", RightAnswers.ToEnd(quest), quest.Riddle.Length > 0 ? ",  " : "  →  ");
        text.Children.Add(new Label("What to do", Roles.Heading) { Margin = new Edges(0f, 8f, 0f, 0f) });
        text.Children.Add(quest.Steps.Select(static (s, i) => new Row { Gap = 10f, Across = Align.Start, Children = { new Badge($"{i + 1}"), new Label(s) { Grow = 1f } } }));
        _page.Children.Add(text);
        _page.ScrollToTop();
    }

    /// <summary>
    /// Adds no row if there are no answers. Each answer goes through Speakers.Text first, so it
    /// reads as it does in the conversation, with the player's name filled in.
    /// </summary>
    private static void AddAnswers(Column text, string what, IReadOnlyList<string> answers, string between)
    {
        if (answers.Count > 0)
        {
            text.Children.Add(
                new Row
                {
                    Gap = 12f,
                    Across = Align.Start,
                    Children =
                    {
                        new Label(what, Roles.Caption) { Width = 110f },
                        new Label(string.Join(between, answers.Select(Speakers.Text))) { Name = what, Verbatim = true, Bold = true, Grow = 1f },
                    },
                });
        }
    }

    /// <summary>
    /// The caption is as wide as in the rows built elsewhere on this page, so the texts line up.
    /// </summary>
    private static Row Line(string what, string text) =>
        new() { Gap = 12f, Across = Align.Start, Children = { new Label(what, Roles.Caption) { Width = 110f }, new Label(text) { Grow = 1f } } };
}
