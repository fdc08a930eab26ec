using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage.Models;

namespace Kobura.Game.Story;

// What a girl does for the player: follow, stay, sit down.
public sealed partial class MyLuaFunctions
{
    /// <summary>As a squared distance.</summary>
    private const float CloseEnough = 10f;

    /// <summary>She follows the player, from a chair too.</summary>
    public void AIShouldFollowPlayerLogic(SceneObject curTmpNPC)
    {
        if (Player is { } player)
        {
            curTmpNPC.Get<Mind>()?.ComeAlong(player);
        }
    }

    public void AIShouldStopFollowPlayerLogic(SceneObject curTmpNPC) => curTmpNPC.Get<Mind>()?.StayHere();

    /// <summary>The same by her name.</summary>
    public void AIShouldStopFollowPlayer(string curAI)
    {
        if (World.Find(curAI) is { } npc)
        {
            AIShouldStopFollowPlayerLogic(npc);
        }
    }

    public bool IsNextChairCloseEnoughLogic(SceneObject curNPC) => FindClosestChair(curNPC) is { } chair && DistanceSquared(curNPC, chair) <= CloseEnough;

    /// <summary>She walks to the nearest free chair and sits down there, or says that there is none.</summary>
    public void AIShouldSitDownLogic(SceneObject curTmpNPC)
    {
        if (curTmpNPC.Get<Sitter>() is not { IsSeated: false } sitter)
        {
            return;
        }

        if (!IsNextChairCloseEnoughLogic(curTmpNPC))
        {
            SpeechBubbles.Say(curTmpNPC, "There is no free chair near me.");
            return;
        }

        AIShouldStopFollowPlayerLogic(curTmpNPC);
        sitter.SitDown(FindClosestChair(curTmpNPC)!);
    }

    /// <summary>The person of that name follows ("FOLLOWING"), or is there and does not ("NORMAL"). Through a door followers arrive a little later.</summary>
    public bool IsCurrentPlayerInState(string curPlayer, string curState) =>
        World.Find(curPlayer) is { } who ? curState == (Engagements.Of(who).Does(Favours.Follows) ? "FOLLOWING" : "NORMAL")
        : curState == "FOLLOWING" && Companions.Instance.Names.Contains(curPlayer);

    /// <summary>The nearest free chair.</summary>
    public Seat? FindClosestChair(SceneObject curNPC) => World.All<Seat>().Where(static s => s is { IsFree: true, IsSaddle: false }).MinBy(s => DistanceSquared(curNPC, s));

    private static float DistanceSquared(SceneObject npc, Seat chair) => Vector3.DistanceSquared(npc.Transform.Position, chair.Transform.Position);
}
