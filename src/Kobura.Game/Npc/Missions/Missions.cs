/*
 * Holds the mission chosen for the next visit to school and records which missions are won. Win
 * puts a request into the Outbox unless the mission already counts as won; when the server accepts
 * it, Kept adds the number to the account's list.
 */
using Kobura.Game.Accounts;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Npc;

public sealed class Missions : Manager<Missions>
{
    private const string WonRequest = "postNewMissionScore";

    [Listed]
    private static readonly OutboxAnswer Kept = new(WonRequest, static (_, told, reply) =>
    {
        // DUPLICATE means that the server already has this win, so it counts as kept too.
        if (reply.Text is "OK" or "DUPLICATE")
        {
            AllStaticMemberVariable.ACCOMPLISHED_MISSIONS = [.. AllStaticMemberVariable.ACCOMPLISHED_MISSIONS ?? [], told["mission_id"]];
            MotionTextManager.Instance.instentiateTextWithMotion2D("Your mission is kept with your account");
        }
    });

    /// <summary>The mission that begins when the player comes to school; null for none.</summary>
    public Mission? Chosen { get; set; }

    /// <summary>
    /// Looks into the Outbox as well, so a win counts before the server has answered and isn't sent
    /// twice.
    /// </summary>
    public static bool HasWon(int mission) => Outbox.Instance.Contains(WonRequest, $"{mission}") || AllStaticMemberVariable.HAS_ACCOMPLISHED_MISSION($"{mission}");

    public static void Win(Mission mission)
    {
        if (!mission.IsWon)
        {
            Send($"{mission.Number}");
        }
    }

    /// <summary>
    /// The key must stay the one that Kept reads from the request.
    /// </summary>
    internal static void Send(string mission) => Outbox.Instance.Send(WonRequest, new ExtraParam("mission_id", mission));
}
