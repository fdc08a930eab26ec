using Kobura.Game.Multiplayer;
using Kobura.Protocol.Economy;
using Kobura.Stage;

namespace Kobura.Game.Economy;

/// <summary>A player has arrived or changed their visible data. Every player's game then loads the data from the server.</summary>
[Deed(PresenceRules.Deed, PauseSeconds = 1f, Stays = true)]
public sealed record ShowPresence : RoomDeed
{
    public override void Happen(Doer by) => by.Avatar?.Object.Get<Presence>()?.Ask(by.IsMe ? AllStaticMemberVariable.MP_PLAYERS_USER_NAME : by.Player?.Name ?? "");
}
