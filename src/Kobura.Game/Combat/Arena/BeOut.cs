/*
 * Handles the report of a beaten player on the clients in the room. The sender and those whose own
 * player isn't in the arena do nothing; other participants see a notice, and only the winner's
 * client counts the win.
 */
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.Combat;

/// <summary>Reports that a player in the paint arena has run out of life.</summary>
[Deed("be out", PauseSeconds = 3f)]
public sealed record BeOut(int Winner) : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (by.IsMe || by.Avatar is not { } beaten || Avatar.Own(by.World) is not { } own || !ArenaPlayer.AreBothIn(own.Object, beaten.Object))
        {
            return;
        }

        if (Winner != own.PlayerNumber)
        {
            by.World.Interface.Notice($"\"{beaten.Name}\" is out");
            return;
        }

        by.World.Interface.Notice($"You have beaten \"{beaten.Name}\"");
        own.Object.Get<Pause>()?.Begin();
        AudioManagerArchive.Instance.playAudioSucess();
        QuessaStatistics.Instance.postDuel(DoStats.PVP_KILL, beaten.Name);
        by.World.Interface.Screen<ArenaBoard>()?.AddWin();
        // Adds before comparing, so the third win ends the match when NeededWins is 3.
        if (++own.Object.Get<ArenaPlayer>()!.Wins >= WinMatch.NeededWins)
        {
            by.World.Do(new WinMatch());
        }
    }
}
