using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Story.Riddles;

/// <summary>Zezev's chess riddles.</summary>
[Screen("chess-riddles")]
public sealed partial class QuestChessManager : Screen
{
    public const string Quest = "PhotographyClub/ChessRiddle";

    private const string Solved = "ChessRiddle/Solved";

    private const float Triumph = 1.8f;

    private string _piece = "";

    private ChessRiddle? _won;

    public override ScreenKind Kind => ScreenKind.Dialog;

    private static int Done => (int)(DialogueManager.Instance.Lua[Solved] as double? ?? 0.0);

    /// <summary>Null after the last riddle.</summary>
    private static ChessRiddle? Riddle => ChessRiddle.All.ElementAtOrDefault(Done);

    public void Choose(string square)
    {
        _won = null;
        if (Riddle is not { } riddle)
        {
            return;
        }

        bool isOwn = riddle.Pieces.Any(p => p.Square == square && p.IsWhite);
        if (isOwn || _piece.Length == 0)
        {
            _piece = isOwn && _piece != square ? square : "";
            ShowBoard();
            return;
        }

        if ((_piece, square) == (riddle.Piece, riddle.Target))
        {
            Solve(riddle);
            StartRoutine(ShowMove(riddle));
        }
        else
        {
            AudioManagerArchive.Instance.playImpactReputationLost();
            MotionTextManager.Instance.instentiateTextWithMotion2D("This is wrong. Zezev will get furious if I leave it like this");
        }

        _piece = "";
        ShowBoard();
    }

    private IEnumerable<Wait> ShowMove(ChessRiddle riddle)
    {
        var won = _won = riddle.Played;
        yield return Wait.Seconds(Triumph);
        if (_won == won)
        {
            _won = null;
            ShowBoard();
        }
    }

    private static void Solve(ChessRiddle riddle)
    {
        AudioManagerArchive.Instance.playAudioSucess();
        MotionTextManager.Instance.instentiateTextWithMotion2D(riddle.Said);
        QuestManager.Instance.Remember(Solved, Done + 1.0);
        if (Riddle is null && QuestManager.Instance.getQuestState(Quest) != QuestState.success)
        {
            QuestManager.Instance.setQuestSate(Quest, QuestState.success);
            GameState.World.Interface.Notice("Quest 'Zezev's Riddle' accomplished", Roles.Success);
        }

        QuestManager.Instance.saveStoryModeProgress();
    }
}
