using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Npc;

/// <summary>Which mission the player has chosen, and what the server doesn't know yet of those that were won.</summary>
public sealed class Missions : Manager<Missions>
{
    /// <summary>Keeps the numbers that the server has yet to hear.</summary>
    private const string File = "missions-won";

    private const float TryAgain = 30f;

    [Listed]
    private static readonly KeptFiles Kept = new(File);

    private readonly HashSet<string> _untold = [];

    /// <summary>Begins as soon as the player comes to school; null for none.</summary>
    public Mission? Chosen { get; set; }

    public bool HasWon(int mission) => _untold.Contains($"{mission}") || AllStaticMemberVariable.HAS_ACCOMPLISHED_MISSION($"{mission}");

    public void Win(Mission mission)
    {
        if (!mission.IsWon)
        {
            _untold.Add($"{mission.Number}");
            Keep();
            StartRoutine(Tell($"{mission.Number}"));
        }
    }

    protected override void OnWake()
    {
        base.OnWake();
        foreach (string mission in GameState.Storage.ReadText(File)?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [])
        {
            _untold.Add(mission);
            StartRoutine(Tell(mission));
        }
    }

    private IEnumerable<Wait> Tell(string mission)
    {
        while (true)
        {
            var told = WebApi.Ask("postNewMissionScore", [new ExtraParam("mission_id", mission)]);
            yield return Wait.For(told);
            if (told.Result.Text is "OK" or "DUPLICATE")
            {
                break;
            }

            yield return Wait.RealSeconds(TryAgain);
        }

        AllStaticMemberVariable.ACCOMPLISHED_MISSIONS = [.. AllStaticMemberVariable.ACCOMPLISHED_MISSIONS ?? [], mission];
        _untold.Remove(mission);
        Keep();
        MotionTextManager.Instance.instentiateTextWithMotion2D("Your mission is kept with your account");
    }

    private void Keep() => GameState.Storage.TryWriteText(File, string.Join(' ', _untold));
}
