/*
 * Builds the window in which a player joins and starts party games. The games of the world's field
 * each get a card with a switch and a start button, and below them stand the games and the arena
 * that are played elsewhere. The switches write straight to the field through TakePart, which
 * keeps the choice; the window holds no copy of it.
 */
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Minigames;

public sealed partial class GameChooser
{
    protected override Widget Build()
    {
        var games = new ScrollList { RowHeight = 92f, Gap = 10f, Grow = 1f };
        var field = World.First<GameField>();
        // Without a field the list is empty. The code below that uses field! runs once per game,
        // so it is reached only if there is a field.
        var all = field?.Games ?? [];
        games.Show(all, Row);
        // Starts switched on only if the player takes part in each listed game. With fewer than
        // two games it stays hidden, as it would add nothing to the card's own switch.
        var joinsAll = new Toggle("Join in all games", all.All(g => field!.TakesPart(g)), joins =>
        {
            foreach (var game in all)
            {
                field!.TakePart(game, joins);
            }

            // A card reads its state from the field while it is built, so the cards are built
            // again to show the new choice.
            games.Show(all, Row);
            Interface.Notice(joins ? "You join in all party games" : "You won't join any party game");
        })
        {
            Name = "join-all", Visible = all.Count > 1,
        };
        return new Frame("Party games", Close, "dice")
        {
            Width = 680f,
            MaxHeight = 620f,
            Body =
            {
                Children =
                {
                    new Column
                    {
                        Gap = 12f,
                        Children =
                        {
                            new Label(all.All(static g => g.FewestPlayers == 1)
                                ? "Whoever is in the room and joins in plays. Alone it works too."
                                : "Whoever is in the room and joins in plays.", Roles.Caption),
                            joinsAll,
                            games,
                            Elsewhere(all),
                        },
                    },
                },
            },
        };
    }

    private Column Elsewhere(IReadOnlyList<PartyGame> here)
    {
        // Games with an empty RoomPurpose have no room of their own, and those in the list above
        // need no second mention. The titles are translated one by one because they become part of
        // a longer text.
        var others = PartyGame.All.Where(g => g.RoomPurpose.Length > 0 && !here.Contains(g)).Select(static g => TranslationManager.Instance.Translate(g.Title)).ToArray();
        return new Column
        {
            Gap = 2f,
            Children =
            {
                others.Length == 0 ? null : new Label(
                    $"In rooms of their own (start menu, Rooms, Open a room, Kind of room): {string.Join(", ", others)}", Roles.Caption),
                World.First<ArenaField>() is null ? null : new Row
                {
                    Gap = 14f,
                    Children =
                    {
                        new Icon("paint", 32f),
                        new Label("The paint arena is across the street: who goes through its gate plays along.", Roles.Caption) { Grow = 1f, Wrap = true },
                        new Button("Show the way", ShowArena, Roles.Button, "place") { Name = "show-arena" },
                    },
                },
            },
        };
    }

    /// <summary>
    /// The switch looks up the field again at each change instead of keeping it. The game's number
    /// in the names tells the switches and buttons of different cards apart.
    /// </summary>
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
                    new Toggle("Join in", World.First<GameField>()?.TakesPart(game) ?? true, joins => World.First<GameField>()?.TakePart(game, joins))
                    {
                        Name = "join-" + game.Number, Tip = "Join when somebody starts it",
                    },
                    new Button("Start", () => Start(game), Roles.Primary, "play") { Name = "start-" + game.Number },
                },
            },
        },
    };
}
