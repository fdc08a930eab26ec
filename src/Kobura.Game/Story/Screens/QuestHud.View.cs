using Kobura.Engine;
using Kobura.Game.Interface;

namespace Kobura.Game.Story;

public sealed partial class QuestHud
{
    private readonly Column _list = new() { Name = "quests", Gap = 8f };

    private readonly Panel _late = Remark("late", "moon", "Everybody has gone home. The pause menu brings the morning.");

    private readonly Panel _away = Remark("away", "school", "This goes on at school. Leave this place to get back there.");

    private readonly Label _metres = new() { Verbatim = true, Wrap = false, Bold = true, TextSize = 14f, Color = Color.White, Outline = Color.Black.WithAlpha(0.5f) };
    private readonly Column _mark = new() { Name = "way", Anchor = Anchor.Center, Across = Align.Center, Visible = false, IsPicture = true };

    protected override Widget Build()
    {
        _mark.Children.Add(new Panel { Role = Roles.Badge, Padding = 5f, Children = { new Icon("flag", 18f) } });
        _mark.Children.Add(_metres);
        return new Widget { Children = { _mark, new Column { Anchor = Anchor.TopLeft, Margin = 16f, Gap = 8f, Children = { _list, _late, _away } } } };
    }

    private static Panel Remark(string name, string icon, string text) => new()
    {
        Name = name,
        Width = 300f,
        Padding = new Edges(14f, 10f),
        Visible = false,
        Children = { new Row { Gap = 8f, Across = Align.Center, Children = { new Icon(icon, 18f), new Label(text) { TextSize = 14f, Grow = 1f } } } },
    };

    private void Show(IReadOnlyList<(string Title, string Count, string Text)> cards) =>
        _list.Children.Set(cards.Select((card, i) => new Panel
        {
            Role = Roles.Hud,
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
                            Children = { new Icon("flag", 18f), new Label(card.Title) { Bold = true, Grow = 1f, Wrap = false, Smallest = 0.8f }, new Label(card.Count) { Bold = true, Verbatim = true, Wrap = false }, i == 0 ? new Badge(Controls.Hint(World.Input, "Quests")) : null },
                        },
                        new Label(card.Text) { TextSize = 14f },
                    },
                },
            },
        }));
}
