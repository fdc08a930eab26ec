using Kobura.Game.Foundation;
using Kobura.Game.Multiplayer;

namespace Kobura.Game.Economy.Bag;

/// <summary>A player has other gear in the hands now; everybody asks the server which.</summary>
[Deed("show gear", Stays = true)]
public sealed record ShowGear : RoomDeed
{
    public override void Happen(Doer by) =>
        by.Avatar?.Object.Get<GearInHands>()?.Ask(by.IsMe ? AllStaticMemberVariable.MP_PLAYERS_USER_NAME : by.Player?.Name ?? "");
}
