/*
 * Lets the player solve chess riddles one after another by clicking a white piece and then its
 * target square. Progress is a solved count in a Lua variable, which also picks the current
 * riddle. Choose handles each click; a right move goes to Solve, which raises the count, and to
 * ShowMove, which keeps the finished position on the board for a moment.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Story.Riddles;

[Screen("chess-riddles")]
public sealed partial class QuestChessManager : Screen
{
    public const string Quest = "PhotographyClub/ChessRiddle";

    private const string SolvedCountVariable = "ChessRiddle/Solved";

    private const float WinningMoveSeconds = 1.8f;

    private string _selectedSquare = "";

    private ChessRiddle? _solvedBoard;

    public override ScreenKind Kind => ScreenKind.Dialog;

    private static int SolvedCount => (int)(DialogueManager.Instance.Lua[SolvedCountVariable] as double? ?? 0.0);

    /// <summary>
    /// Null once the count reaches the number of riddles, which means that all are solved.
    /// </summary>
    private static ChessRiddle? Riddle => ChessRiddle.All.ElementAtOrDefault(SolvedCount);

    public void Choose(string square)
    {
        _solvedBoard = null;
        if (Riddle is not { } riddle)
        {
            return;
        }

        bool isOwn = riddle.Pieces.Any(p => p.Square == square && p.IsWhite);
        // A click on a white piece selects it or replaces the selection, and a second click on the
        // same piece clears it. Only another square, with a piece selected, counts as a move.
        if (isOwn || _selectedSquare.Length == 0)
        {
            _selectedSquare = isOwn && _selectedSquare != square ? square : "";
            ShowBoard();
            return;
        }

        if ((_selectedSquare, square) == (riddle.FromSquare, riddle.ToSquare))
        {
            Solve(riddle);
            // Needs the riddle passed in, because Solve has already moved Riddle on to the next
            // one.
            StartRoutine(ShowMove(riddle));
        }
        else
        {
            AudioManagerArchive.Instance.playImpactReputationLost();
            MotionTextManager.Instance.instentiateTextWithMotion2D("This is wrong. Zezev will get furious if I leave it like this");
        }

        _selectedSquare = "";
        ShowBoard();
    }

    private IEnumerable<Wait> ShowMove(ChessRiddle riddle)
    {
        var won = _solvedBoard = riddle.AfterMove;
        yield return Wait.Seconds(WinningMoveSeconds);
        // Each AfterMove builds a new list of pieces, which record equality compares by reference.
        // So a click or a later solution during the wait makes this false, and the newer board
        // stays.
        if (_solvedBoard == won)
        {
            _solvedBoard = null;
            ShowBoard();
        }
    }

    private static void Solve(ChessRiddle riddle)
    {
        AudioManagerArchive.Instance.playAudioSucess();
        MotionTextManager.Instance.instentiateTextWithMotion2D(riddle.SolvedText);
        // Adding 1.0 makes the value a double, the type that SolvedCount casts it from.
        QuestManager.Instance.Remember(SolvedCountVariable, SolvedCount + 1.0);
        if (Riddle is null && QuestManager.Instance.getQuestState(Quest) != QuestState.success)
        {
            QuestManager.Instance.setQuestSate(Quest, QuestState.success);
            GameState.World.Interface.Notice("Quest 'Zezev's Riddle' accomplished", Roles.Success);
        }

        QuestManager.Instance.saveStoryModeProgress();
    }
}
