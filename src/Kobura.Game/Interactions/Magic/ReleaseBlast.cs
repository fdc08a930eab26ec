/*
 * Rolls a blast wave from a point in a level direction. Happen checks the direction and, for other
 * players, that their EnergyBlast has gathered enough, before it plays the effects and starts the
 * wave.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;

namespace Kobura.Game.Interactions;

[Deed("release blast", PauseSeconds = 10f, ReachMetres = 2f, Custom = Customs.Blasts)]
public sealed record ReleaseBlast(Vector3 From, Vector3 Way, int Power) : RoomDeed
{
    public override Vector3? Where(World world) => From;

    public override void Happen(Doer by)
    {
        var way = Way with { Y = 0f };
        // The length is measured after Y is removed, so steep directions fail: (0.6, -0.8, 0)
        // leaves 0.6 and passes, (0.3, 0.95, 0) leaves 0.3 and doesn't.
        if (by.Avatar is not { } avatar || way.Length() is not (> 0.5f and < 1.1f) || (!by.IsMe && avatar.Object.Get<EnergyBlast>() is not { HasGatheredEnough: true }))
        {
            return;
        }

        AudioManagerArchive.Instance.PlayAt("music/EnergyBlast/EnergyBlast_Bomb", From);
        ResourceContainer.Instance.Make("AISplatterItem", "getShockWaveSplatter", From + (Vector3.UnitY * 0.3f));
        BlastWave.Roll(avatar.Object, From, Vector3.Normalize(way), Power);
    }
}
