/*
 * Shows a page with a list of people to greet and a card with the answer of the one chosen. A tap
 * on a row runs Greet, which puts that person's next fitting line on the card and then tells the
 * owner of the page through the callback.
 */
using Kobura.Engine;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Npc;

internal sealed class MeetPage : Column
{
    private readonly Dictionary<string, int> _greetingCounts = [];
    private readonly Label _line = new("Choose somebody to say hello.") { Name = "line", MostLines = 3 };
    private readonly Action<SchoolPerson> _greeted;

    public MeetPage(Action<SchoolPerson> greeted)
    {
        _greeted = greeted;
        Gap = 12f;
        var list = new ScrollList { Grow = 1f, RowHeight = 60f };
        Children.Add(new Panel { Role = Roles.Card, MinHeight = 92f, Children = { _line } });
        Children.Add(list);
        list.Show(SchoolPeople.Girls, girl => new ListRow("", girl.Name, $"{girl.Class} · {TranslationManager.Instance.Translate(girl.Hobby)}", () => Greet(girl)));
    }

    private void Greet(SchoolPerson girl)
    {
        int turn = _greetingCounts.GetValueOrDefault(girl.Key);
        _greetingCounts[girl.Key] = turn + 1;
        var scripts = DialogueManager.Instance.Lua.Scripts;
        string[] lines = [.. girl.Lines.Where(l => l.Holds(scripts)).Select(static l => l.Text)];
        _line.Text = lines[turn % lines.Length];
        _greeted(girl);
    }
}
