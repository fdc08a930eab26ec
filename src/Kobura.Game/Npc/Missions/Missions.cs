using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;

namespace Kobura.Game.Npc;

/// <summary>Which mission the player has chosen, and what the server doesn't know yet of those that were won.</summary>
public sealed class Missions : Manager<Missions>
{
    private const float TryAgain = 30f;

    private readonly HashSet<int> _untold = [];

    /// <summary>Begins as soon as the player comes to school; null for none.</summary>
    public Mission? Chosen { get; set; }

    public void Win(Mission mission)
    {
        if (!mission.IsWon)
        {
            AllStaticMemberVariable.ACCOMPLISHED_MISSIONS = [.. AllStaticMemberVariable.ACCOMPLISHED_MISSIONS ?? [], $"{mission.Number}"];
            _untold.Add(mission.Number);
            StartRoutine(Tell(mission.Number));
        }
    }

    private IEnumerable<Wait> Tell(int mission)
    {
        while (_untold.Contains(mission))
        {
            var told = WebApi.Ask("postNewMissionScore", [new ExtraParam("mission_id", $"{mission}")]);
            yield return Wait.For(told);
            if (told.Result.Text is "OK" or "DUPLICATE")
            {
                _untold.Remove(mission);
                MotionTextManager.Instance.instentiateTextWithMotion2D("Your mission is kept with your account");
            }

            yield return Wait.RealSeconds(TryAgain);
        }
    }
}
