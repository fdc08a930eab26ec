using Kobura.Engine;
using Kobura.Game.Interface;

namespace Kobura.Game.Minigames;

public sealed partial class GameChooser
{
    protected override Widget Build()
    {
        var games = new ScrollList { RowHeight = 92f, Gap = 10f };
        var all = World.First<GameField>()?.Games ?? [];
        games.Show(all, Row);
        return new Frame("Party games", Close, "dice")
        {
            Width = 680f,
            MaxHeight = 620f,
            Body = { Children = { new Column { Gap = 12f, Children = { new Label(all.All(static g => g.FewestPlayers == 1) ? "Whoever is in the room and joins in plays. Alone it works too." : "Whoever is in the room and joins in plays.", Roles.Caption), games } } } },
        };
    }

    private Panel Row(PartyGame game) => new()
    {
        Role = Roles.Card,
        Padding = new Edges(16f, 10f),
        Children =
        {
            new Row
            {
                Gap = 14f,
                Children =
                {
                    new Icon(game.Icon, 32f),
                    new Column { Gap = 2f, Grow = 1f, Children = { new Label(game.Title) { Bold = true, Wrap = false }, new Label(game.About, Roles.Caption) { Width = 312f } } },
                    new Toggle("", World.First<GameField>()?.TakesPart(game) ?? true, joins => World.First<GameField>()?.TakePart(game, joins)) { Name = "join-" + game.Number, Tip = "Join when somebody starts it" },
                    new Button("Start", () => Start(game), Roles.Primary, "play") { Name = "start-" + game.Number },
                },
            },
        },
    };
}
