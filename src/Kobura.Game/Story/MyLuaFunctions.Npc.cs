/*
 * Lets conversations make characters follow the player, stop or sit down. The methods ending in
 * Logic take the character itself, while AIShouldStopFollowPlayer finds it by name first.
 * Characters or components that aren't there are passed over without an error.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage.Models;

namespace Kobura.Game.Story;

public sealed partial class MyLuaFunctions
{
    /// <summary>
    /// Compared with squared distances, so the reach is about 3.16 m.
    /// </summary>
    private const float MostChairMetresSquared = 10f;

    public void AIShouldFollowPlayerLogic(SceneObject curTmpNPC)
    {
        if (Player is { } player)
        {
            curTmpNPC.Get<Mind>()?.ComeAlong(player);
        }
    }

    public void AIShouldStopFollowPlayerLogic(SceneObject curTmpNPC) => curTmpNPC.Get<Mind>()?.StayHere();

    public void AIShouldStopFollowPlayer(string curAI)
    {
        if (World.Find(curAI) is { } npc)
        {
            AIShouldStopFollowPlayerLogic(npc);
        }
    }

    /// <summary>
    /// Also false when no chair is free.
    /// </summary>
    public bool IsNextChairCloseEnoughLogic(SceneObject curNPC) => FindClosestChair(curNPC) is { } chair && DistanceSquared(curNPC, chair) <= MostChairMetresSquared;

    public void AIShouldSitDownLogic(SceneObject curTmpNPC)
    {
        // Stops for somebody who can't sit or is seated already.
        if (curTmpNPC.Get<Sitter>() is not { IsSeated: false } sitter)
        {
            return;
        }

        if (!IsNextChairCloseEnoughLogic(curTmpNPC))
        {
            SpeechBubbles.Say(curTmpNPC, "There is no free chair near me.");
            return;
        }

        // Following ends before sitting down, so the character isn't told to do both. The check
        // above has found a chair, which the next line relies on.
        AIShouldStopFollowPlayerLogic(curTmpNPC);
        sitter.SitDown(FindClosestChair(curTmpNPC)!);
    }

    /// <summary>Companions count as "FOLLOWING" even before they have arrived on a new map.</summary>
    public bool IsCurrentPlayerInState(string curPlayer, string curState) =>
        World.Find(curPlayer) is { } who ? curState == (Engagements.Of(who).Does(Favours.Follows) ? "FOLLOWING" : "NORMAL")
        : curState == "FOLLOWING" && Companions.Instance.Names.Contains(curPlayer);

    /// <summary>
    /// Gives null if each seat is taken or a saddle. Squared distances give the same nearest chair
    /// as real ones.
    /// </summary>
    public Seat? FindClosestChair(SceneObject curNPC) => World.All<Seat>().Where(static s => s is { IsFree: true, IsSaddle: false }).MinBy(s => DistanceSquared(curNPC, s));

    private static float DistanceSquared(SceneObject npc, Seat chair) => Vector3.DistanceSquared(npc.Transform.Position, chair.Transform.Position);
}
