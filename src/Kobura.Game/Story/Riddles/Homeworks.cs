/*
 * Shows a homework sheet as a dialog with a drop-down for each question, and checks it when the
 * player hands it in. Show picks a sheet by name, Build turns its ask lines into rows and fills
 * _answers, and HandIn compares the chosen texts with that list. Only a fully right sheet sets the
 * sheet's variable, which then keeps Show from opening it again.
 */
using Kobura.Engine;
using Kobura.Protocol.Texts;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Story.Riddles;

[Screen("homework")]
public sealed class Homeworks : Screen
{
    /// <summary>
    /// First entry of each drop-down and the mark of an open question, so no real answer may have
    /// this text.
    /// </summary>
    private const string NoAnswer = "...";

    private static readonly Lazy<TextTable> Sheets = new(static () => TextTable.Read("homework", "quests"));

    private readonly List<(DropDown Answer, string Right)> _answers = [];
    private TextBlock _sheet = Sheets.Value.Blocks[0];

    public override ScreenKind Kind => ScreenKind.Dialog;

    /// <summary>
    /// Takes the second field of each ask line, which is the right answer. An unknown sheet name
    /// throws here, while Show ignores it.
    /// </summary>
    public static IEnumerable<string> Answers(string sheet) =>
        Sheets.Value.Blocks.First(b => b.Name == sheet).All("ask").Select(static a => a.Split('|', StringSplitOptions.TrimEntries)[1]);

    public static void Show(World world, string sheet)
    {
        if (Sheets.Value.Blocks.FirstOrDefault(b => b.Name == sheet) is { } known && !DialogueManager.Instance.Lua.IsTrue(known["variable"]))
        {
            world.Interface.Open<Homeworks>(s => s._sheet = known);
        }
    }

    public void HandIn()
    {
        if (_answers.Any(static a => a.Answer.Text == NoAnswer))
        {
            AudioManagerArchive.Instance.playAudioFail();
            World.Interface.Notice("Some answers are still missing", Roles.Failure);
            return;
        }

        if (_answers.Any(static a => a.Answer.Text != a.Right))
        {
            AudioManagerArchive.Instance.playAudioFail();
            World.Interface.Notice(_sheet["wrong"], Roles.Failure);
            return;
        }

        AudioManagerArchive.Instance.playAudioSucess();
        QuestManager.Instance.Remember(_sheet["variable"], true);
        QuestManager.Instance.Changed?.Invoke();
        QuestManager.Instance.saveStoryModeProgress();
        World.Interface.Notice(_sheet["done"], Roles.Success);
        Close();
    }

    protected override Widget Build()
    {
        var list = new Column { Gap = 10f };
        foreach (string ask in _sheet.All("ask"))
        {
            string[] parts = ask.Split('|', StringSplitOptions.TrimEntries);
            // Sorting moves the right answer, which comes first in the sheet, to a place that
            // depends only on its spelling. The name uses Count + 1 because the answer is added
            // just afterwards.
            var answer = new DropDown([NoAnswer, .. parts[1..].Order(StringComparer.Ordinal)]) { Name = $"answer-{_answers.Count + 1}", Width = 220f };
            _answers.Add((answer, parts[1]));
            list.Children.Add(new Row { Gap = 14f, Across = Align.Center, Children = { new Badge($"{_answers.Count}"), new Label(parts[0]) { Grow = 1f }, answer } });
        }

        return new Frame(_sheet["title"], Close, "book")
        {
            Width = 740f,
            MaxHeight = 620f,
            Body = { Children = { new ScrollView { Children = { list } } } },
            ButtonRow = { Children = { new Button("Hand in", HandIn, Roles.Primary, "check") { Name = "hand-in" } } },
        };
    }
}
