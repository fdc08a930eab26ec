using Kobura.Game.Multiplayer;
using Kobura.Protocol.Economy;
using Kobura.Stage;

namespace Kobura.Game.Economy;

[Deed(PresenceRules.Deed, PauseSeconds = 1f, Stays = true)]
public sealed record ShowPresence : RoomDeed
{
    public override void Happen(Doer by) => by.Avatar?.Object.Get<Presence>()?.Ask(by.IsMe ? AllStaticMemberVariable.MP_PLAYERS_USER_NAME : by.Player?.Name ?? "");
}
