using System.Numerics;
using Kobura.Game.Multiplayer;

namespace Kobura.Game.Interactions;

/// <summary>An old shoe flies, to everybody's joy.</summary>
[Deed("throw shoe", Every = 1f, OutsideRange = true)]
public sealed record ThrowShoe(Vector3 Way) : RoomDeed
{
    public override void Happen(Doer by) => by.Avatar?.Object.Get<ShoeThrowing>()?.Throw(Way);
}
