using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Stage.Audio;

namespace Kobura.Game.Interactions;

/// <param name="At">Time of the spell on the clock that all players share.</param>
[Deed("cast ice", PauseSeconds = 3f, ReachMetres = FarthestRunMetres, Stays = true, Custom = Customs.Throws)]
public sealed record CastIce(Vector3 From, Vector3 Way, double At) : RoomDeed
{
    // The games of players who join late also check how far the caster is from the ice. By then the caster may have run this far.
    private const float FarthestRunMetres = 30f;

    private const double NewPathSeconds = 1.5;

    public override Vector3? Where(World world) => From;

    public override void Happen(Doer by)
    {
        double gone = Math.Max(0, by.World.Get<RoomDeeds>().Now - At);
        if (by.Avatar is not { } avatar || gone > Ice.MeltSeconds || (Way with { Y = 0f }).LengthSquared() is not (> 0.5f and < 1.1f))
        {
            return;
        }

        Ice.Lay(avatar.Object, From, Way with { Y = 0f }, Ice.MeltSeconds - (float)gone);
        if (gone < NewPathSeconds)
        {
            AudioManagerArchive.Instance.PlayAt("CAST_ICE", From);
            Onlookers.Tell(avatar, "has laid a path of ice");
        }
    }
}
