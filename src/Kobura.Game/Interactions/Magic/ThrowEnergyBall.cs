/*
 * Releases an energy ball from the doer's avatar, with a sound, if the direction has a plausible
 * length.
 */
using System.Numerics;
using Kobura.Game.Multiplayer;
using Kobura.Stage.Audio;

namespace Kobura.Game.Interactions;

[Deed("throw energy ball", PauseSeconds = 3f, Custom = Customs.Throws)]
public sealed record ThrowEnergyBall(Vector3 Way) : RoomDeed
{
    public override void Happen(Doer by)
    {
        // The limits apply to the squared length, so lengths from about 0.71 to 1.05 pass. Release
        // gets the direction as it is, not normalized.
        if (by.Avatar is { } avatar && Way.LengthSquared() is > 0.5f and < 1.1f)
        {
            AudioManagerArchive.Instance.PlayAt("Whoosh1", avatar.Transform.Position);
            avatar.Object.Get<EnergyBalls>()?.Release(Way);
        }
    }
}
