using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Npc;

/// <summary>Which mission the player has chosen, and what the server doesn't know yet of those that were won.</summary>
public sealed class Missions : Manager<Missions>
{
    /// <summary>Keeps what the server has yet to hear: "account:mission", the account left out where it wasn't known.</summary>
    private const string File = "missions-won";

    private const float TryAgain = 30f;

    [Listed]
    private static readonly KeptFiles Kept = new(File);

    private readonly HashSet<string> _untold = [];

    /// <summary>What is won belongs to it; who logs in with another one gets nothing of that.</summary>
    private static string Account => AllStaticMemberVariable.basicUser is { accountNumber: > 0 and var number } ? $"{number}:" : "";

    /// <summary>Begins as soon as the player comes to school; null for none.</summary>
    public Mission? Chosen { get; set; }

    public bool HasWon(int mission) => _untold.Contains($"{Account}{mission}") || _untold.Contains($"{mission}") || AllStaticMemberVariable.HAS_ACCOMPLISHED_MISSION($"{mission}");

    public void Win(Mission mission)
    {
        if (!mission.IsWon)
        {
            string won = $"{Account}{mission.Number}";
            _untold.Add(won);
            Keep();
            StartRoutine(Tell(won));
        }
    }

    protected override void OnWake()
    {
        base.OnWake();
        foreach (string won in GameState.Storage.ReadText(File)?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [])
        {
            _untold.Add(won);
            StartRoutine(Tell(won));
        }
    }

    private IEnumerable<Wait> Tell(string won)
    {
        string mission = won[(won.IndexOf(':', StringComparison.Ordinal) + 1)..];
        while (true)
        {
            if (won == mission || won == Account + mission)
            {
                var told = WebApi.Ask("postNewMissionScore", [new ExtraParam("mission_id", mission)]);
                yield return Wait.For(told);
                if (told.Result.Text is "OK" or "DUPLICATE")
                {
                    break;
                }
            }

            yield return Wait.RealSeconds(TryAgain);
        }

        AllStaticMemberVariable.ACCOMPLISHED_MISSIONS = [.. AllStaticMemberVariable.ACCOMPLISHED_MISSIONS ?? [], mission];
        _untold.Remove(won);
        Keep();
        MotionTextManager.Instance.instentiateTextWithMotion2D("Your mission is kept with your account");
    }

    private void Keep() => GameState.Storage.TryWriteText(File, string.Join(' ', _untold));
}
