/*
 * Shows one paper from the "papers" text table as a dialog. Show checks the name and opens the
 * screen with it; Build then looks the paper up again and lays out its lines.
 */
using Kobura.Engine;
using Kobura.Protocol.Texts;
using Kobura.Stage.Interface;

namespace Kobura.Game.Story;

[Screen("found-file")]
public sealed class FoundFiles : Screen
{
    private static readonly Lazy<TextTable> Papers = new(static () => TextTable.Read("papers", "quests"));

    /// <summary>
    /// The first paper is the default, so the table needs at least one block.
    /// </summary>
    private string _paper = Papers.Value.Blocks[0].Name;

    public override ScreenKind Kind => ScreenKind.Dialog;

    public static void Show(World world, string paper)
    {
        // An unknown name must stop here, because First in Build would throw.
        if (Papers.Value.Blocks.All(b => b.Name != paper))
        {
            world.Log.WarnOnce($"There is no paper \"{paper}\"");
            return;
        }

        world.Interface.Open<FoundFiles>(s => s._paper = paper);
    }

    protected override Widget Build()
    {
        var paper = Papers.Value.Blocks.First(b => b.Name == _paper);
        var lines = new Column { Gap = 10f };
        foreach (string line in paper.All("line"))
        {
            // "Name | Vuve" becomes a caption and a bold value; anything after a second bar isn't
            // shown.
            string[] halves = line.Split('|', StringSplitOptions.TrimEntries);
            lines.Children.Add(halves.Length == 1
                ? new Label(line)
                : new Row { Gap = 12f, Children = { new Label(halves[0], Roles.Caption) { Width = 170f }, new Label(halves[1]) { Bold = true, Grow = 1f } } });
        }

        return new Frame(paper["title"], Close, paper["icon"]) { Width = 560f, Body = { Children = { new Panel { Role = Roles.Card, Padding = 24f, Children = { lines } } } } };
    }
}
