/*
 * Draws the board of the chess riddle dialog, with the progress and the task beside it. ShowBoard
 * rebuilds the rows from the solved count, the selected square and the board just won, so changes
 * to these appear only when it runs. Each square passes its name to Choose, which updates that
 * state and calls ShowBoard to show the result of a move or selection.
 */
using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Story.Riddles;

public sealed partial class QuestChessManager
{
    private const float SquareSize = 56f;
    private const string Columns = "ABCDEFGH";

    private static readonly Color Light = Color.FromHex("#F6E7C8"), Dark = Color.FromHex("#B98552"), Chosen = Color.FromHex("#8CC152");

    private readonly Column _board = new() { Name = "board", Gap = 0f };
    private readonly Label _progress = new() { Name = "progress", Bold = true };
    private readonly Label _task = new() { Name = "task" };

    protected override Widget Build()
    {
        ShowBoard();
        return new Frame("Zezev's Riddle", Close, "flag")
        {
            Width = 760f,
            Body = { Children = { new Row { Gap = 26f, Across = Align.Start, Children = { _board, new Column { Grow = 1f, Gap = 12f, Children = { _progress, _task } } } } } },
        };
    }

    private void ShowBoard()
    {
        _progress.Text = $"Progress {SolvedCount}/{ChessRiddle.All.Count}";
        _task.Text = Riddle is null ? "I am done here" : "White moves, and the game is over. Click the piece, then the square where it goes.";
        // The position just won comes first, then the current riddle; when all are solved, the
        // last one stays in its final position. That fallback needs at least one riddle in the
        // table.
        var shown = _solvedBoard ?? Riddle ?? ChessRiddle.All[^1].AfterMove;
        // Rows run from 8 at the top (8 - 0) down to 1 (8 - 7).
        _board.Children.Set(Enumerable.Range(0, 8).Select(r => Line(shown, 8 - r)).Append(Letters()));
    }

    private Row Line(ChessRiddle riddle, int row)
    {
        var line = new Row { Gap = 0f, Children = { Name($"{row}", 22f, SquareSize) } };
        for (int column = 0; column < 8; column++)
        {
            string square = $"{Columns[column]}{row}";
            // On an empty square FirstOrDefault gives a default tuple, whose Square is null; the
            // child list below tests for that.
            var piece = riddle.Pieces.FirstOrDefault(p => p.Square == square);
            // A1 has column 0 and row 1, an odd sum, so it is dark; H1 gives 7 + 1 = 8 and is
            // light. The selected square and the target of a won move override this.
            line.Children.Add(new Square
            {
                Name = square,
                Width = SquareSize,
                Height = SquareSize,
                Color = square == _selectedSquare || square == _solvedBoard?.ToSquare ? Chosen : (column + row) % 2 == 0 ? Light : Dark,
                Clicked = () => Choose(square),
                Children = { piece.Square is null ? null : Piece(piece.Kind, piece.IsWhite) },
            });
        }

        return line;
    }

    /// <summary>
    /// Two icons share one centre: the one behind is larger, 46 against 40, and shows as a rim in a
    /// contrasting colour.
    /// </summary>
    private static Widget Piece(char kind, bool isWhite) => new()
    {
        Anchor = Anchor.Center,
        Children =
        {
            new Icon("chess-" + kind, 46f) { Anchor = Anchor.Center, Color = isWhite ? Color.FromHex("#4A3A2C") : Color.FromHex("#F6E7C8").WithAlpha(0.8f) },
            new Icon("chess-" + kind, 40f) { Anchor = Anchor.Center, Color = isWhite ? Color.White : Color.FromHex("#2D2C3A") },
        },
    };

    private static Row Letters()
    {
        // The empty cell is as wide as the row numbers, so that each letter stands under its
        // column.
        var row = new Row { Gap = 0f, Children = { Name("", 22f, 20f) } };
        row.Children.Add(Columns.Select(static c => Name($"{c}", SquareSize, 20f)));
        return row;
    }

    private static Widget Name(string text, float width, float height) =>
        new() { Width = width, Height = height, Children = { new Label(text, Roles.Caption) { Verbatim = true, Wrap = false, Anchor = Anchor.Center } } };

    private sealed class Square : Widget
    {
        public Color Color { get; init; }

        protected override void Paint(Painter painter, Style style) => painter.Fill(Area, IsHovered ? Color.Lerp(Color, Color.White, 0.25f) : Color, 0f);
    }
}
