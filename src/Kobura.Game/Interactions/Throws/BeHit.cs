/*
 * Plays out a hit on the doer's avatar: stars and a punch sound, a notice for the hit player, and
 * a line for onlookers. The prank travels as its key and is looked up here; an unknown key shows
 * nothing.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Combat;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;

namespace Kobura.Game.Interactions;

/// <param name="Thrower">Number of the thrower; 0 for none.</param>
[Deed("be hit", PauseSeconds = 0.3f)]
public sealed record BeHit(string Prank, int Thrower) : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (by.Avatar is not { } avatar || Doors.All<Prank>().FirstOrDefault(p => p.Key == Prank) is not { } prank)
        {
            return;
        }

        var chest = avatar.Transform.Position + Vector3.UnitY;
        ResourceContainer.Instance.Make("AISplatterItem", "getStarSplatter", chest);
        AudioManagerArchive.Instance.PlayAt("Soft_Punch_2", chest);
        // Thrower 0 or an empty name gives no notice.
        if (by.IsMe && Avatar.Of(by.World, Thrower) is { Name: { Length: > 0 } name })
        {
            by.World.Interface.Notice($"\"{name}\" {prank.Felt}");
        }

        Onlookers.Tell(avatar, prank.Told);

        // Counts only in the thrower's own game and not for hitting oneself; TryTake comes last,
        // so other hits don't reach it.
        if (!by.IsMe && Thrower == by.World.Room?.Me?.Number && prank.Against == Immune.Throw && by.World.Get<FetchPace>().TryTake())
        {
            QuessaStatistics.Instance.postStat(DoStats.ENERGY_HIT);
        }
    }
}
