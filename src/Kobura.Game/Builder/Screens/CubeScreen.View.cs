using Kobura.Engine;
using Kobura.Game.Interface;

namespace Kobura.Game.Builder;

public sealed partial class CubeScreen
{
    private readonly CubeSight _sight = new();
    private readonly Label _count = new("", Roles.Caption) { Wrap = false };
    private readonly List<Button> _colors = [];

    protected override Widget Build()
    {
        for (int i = 1; i <= CubeGrid.Colors.Count; i++)
        {
            _colors.Add(Choice((byte)i, new ColorSpot(CubeGrid.Colors[i - 1]) { Width = 26f, Height = 26f }));
        }

        var none = Choice(0, new Icon("trash", 26f));
        none.Tip = "Take cubes away";
        _colors.Add(none);
        Mark();
        return new Widget
        {
            Children =
            {
                _sight,
                new Panel
                {
                    Role = Roles.Hud,
                    Anchor = Anchor.Bottom,
                    Margin = new Edges(0f, 0f, 0f, 16f),
                    Padding = new Edges(14f, 8f),
                    Children =
                    {
                        new Column
                        {
                            Gap = 6f,
                            Children =
                            {
                                new Row
                                {
                                    Gap = 12f,
                                    Across = Align.Center,
                                    Children =
                                    {
                                        new Label("Click to put a cube, click with the right button to take one away", Roles.Caption) { Wrap = false, Grow = 1f },
                                        _count,
                                        new Button("Things", OpenThings, Roles.Quiet, "flower") { Name = "things", Padding = 6f },
                                        new Button("", Close, Roles.Quiet, "close") { Name = "close", Tip = "Done", Padding = 6f, IsAside = true },
                                    },
                                },
                                new Row { Gap = 4f, Children = { _colors } },
                            },
                        },
                    },
                },
            },
        };
    }

    private void OpenThings()
    {
        Close();
        Interface.Open<BuilderScreen>();
    }

    private Button Choice(byte color, Widget shown) => new("", () => Choose(color), Roles.Tile)
    {
        Name = $"cube {color}",
        Data = color,
        Padding = 5f,
        Children = { shown },
    };

    private void Choose(byte color)
    {
        _chosen = color;
        Mark();
    }

    private void Mark() => _colors.ForEach(static b => b.Selected = _chosen.Equals(b.Data));
}
