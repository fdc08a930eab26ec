using Kobura.Engine;
using Kobura.Game.Interface;

namespace Kobura.Game.Story;

public sealed partial class QuestHud
{
    private readonly Column _list = new() { Name = "quests", Anchor = Anchor.TopLeft, Margin = 16f, Gap = 8f };

    protected override Widget Build() => new Widget { Children = { _list } };

    private void Show(IEnumerable<Quest> quests)
    {
        var scripts = DialogueManager.Instance.Lua.Scripts;
        _list.Children.Set(quests.Select((quest, i) => new Panel
        {
            Width = 300f,
            Padding = new Edges(14f, 10f),
            Clicked = () => Interface.Open<QuestLog>(),
            Children =
            {
                new Column
                {
                    Gap = 2f,
                    Children =
                    {
                        new Row
                        {
                            Gap = 8f,
                            Across = Align.Center,
                            Children = { new Icon("flag", 18f), new Label(quest.questNameDisplay) { Bold = true, Grow = 1f, Wrap = false }, i == 0 ? new Badge(Controls.Hint(World.Input, "Quests")) : null },
                        },
                        new Label(quest.Hint(scripts)) { TextSize = 14f },
                    },
                },
            },
        }));
    }
}
