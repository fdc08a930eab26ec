/*
 * Makes the doer's avatar throw a shoe along the given direction and tells onlookers; without an
 * avatar nothing happens.
 */
using System.Numerics;
using Kobura.Game.Multiplayer;

namespace Kobura.Game.Interactions;

[Deed("throw shoe", PauseSeconds = 1f, Custom = Customs.Throws)]
public sealed record ThrowShoe(Vector3 Way) : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (by.Avatar is { } avatar)
        {
            avatar.Object.Get<ShoeThrowing>()?.Throw(Way);
            Onlookers.Tell(avatar, "throws a shoe");
        }
    }
}
