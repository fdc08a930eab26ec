using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Game.Rides;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Multiplayer;

/// <summary>
/// Has nobody who is much taller or smaller stand over or under another player, whatever another game tells: they show beside them. The games of both keep
/// bodies apart by themselves.
/// </summary>
[PartOf(Home.Avatar)]
public sealed class StandsBeside : AvatarPart
{
    /// <summary>How many times as tall is much, and how high a body of the usual size is.</summary>
    private const float Much = 1.5f, High = 1.5f;

    // Metres from the middle of such a body to the hem of a skirt, about where two touch.
    private const float Side = 0.22f;

    protected override void OnLateFrame(float seconds) => Keep();

    /// <summary>Call it when something else has put the body somewhere.</summary>
    internal void Keep()
    {
        if (IsOwn)
        {
            return;
        }

        float size = Transform.WorldScale.Y;
        foreach (Avatar other in World.Live<Avatar>())
        {
            float others = other.Transform.WorldScale.Y;
            if (other.Object == Object || MathF.Max(size, others) < Much * MathF.Min(size, others))
            {
                continue;
            }

            var (up, way) = (Transform.Up, Transform.Position - other.Transform.Position);
            float above = Vector3.Dot(way, up);
            way -= above * up;
            float far = way.Length(), least = Side * (size + others);
            if (far < least && above < High * others && -above < High * size && !BelongsThere(other, far))
            {
                Transform.Position += (far > 0.01f ? way / far : other.Transform.Right) * (least - far);
            }
        }
    }

    /// <summary>
    /// Who rides, sits, or goes along with somebody is where that has put them, if nobody else has room there; and nobody gives way to whom the player doesn't see.
    /// </summary>
    private bool BelongsThere(Avatar other, float far) =>
        (far > Sitter.Lap && (Object.Get<Rider>()?.Carrier is not null || Object.Get<Companion>()?.Leader is not null
            || World.Live<Seat>().Any(s => ((Seat)s).Sitter == Object && Vector3.Distance(s.Transform.Position, Transform.Position) < 1f)))
        || Object.Get<Companion>()?.Leader == other || other.Object.Get<Companion>()?.Leader?.Object == Object
        || World.Get<HiddenPlayers>().Contains(other) || other.Object.Get<Disguise>() is { IsUnseen: true };
}
