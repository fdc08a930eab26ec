using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Npc;

/// <summary>Which mission the player has chosen, and what the server doesn't know yet of those that were won.</summary>
public sealed class Missions : Manager<Missions>
{
    /// <summary>Keeps what the server has yet to hear.</summary>
    private const string File = "missions-won";

    private const float TryAgain = 30f;

    [Listed]
    private static readonly KeptFiles Kept = new(File);

    private readonly HashSet<string> _untold = [];

    /// <summary>Begins as soon as the player comes to school; null for none.</summary>
    public Mission? Chosen { get; set; }

    public bool HasWon(int mission) =>
        _untold.Any(w => EarnedMark.WhatOf(w) == $"{mission}" && EarnedMark.IsOurs(w)) || AllStaticMemberVariable.HAS_ACCOMPLISHED_MISSION($"{mission}");

    public void Win(Mission mission)
    {
        if (!mission.IsWon)
        {
            string won = EarnedMark.Of($"{mission.Number}");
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
        string mission = EarnedMark.WhatOf(won);
        while (true)
        {
            if (EarnedMark.IsOurs(won))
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
