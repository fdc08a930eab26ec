/*
 * Ends the match and begins the next. Each client whose own player is in the arena clears that
 * player's wins, makes a star above the winner and shows a notice; the winner's client also plays
 * a sound and cheers.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;

namespace Kobura.Game.Combat;

[Deed("win match", InTurn = true, PauseSeconds = 5f)]
public sealed record WinMatch : RoomDeed
{
    public const int NeededWins = 3;

    private const float StarHeightMetres = 1.5f;

    public override void Happen(Doer by)
    {
        if (by.Avatar is not { } winner || Avatar.Own(by.World)?.Object.Get<ArenaPlayer>() is not { IsIn: true } own)
        {
            return;
        }

        // Clears only the own count; those of other players follow through ArenaPlayer.Show.
        own.Wins = 0;
        ResourceContainer.Instance.Make("AISplatterItem", "getStarSplatter", winner.Transform.Position + (Vector3.UnitY * StarHeightMetres));
        by.World.Interface.Notice(by.IsMe ? "You have won the match. Congratulations!" : $"\"{winner.Name}\" has won the match. The next one begins",
            by.IsMe ? Roles.Success : Roles.Notice);
        if (by.IsMe)
        {
            AudioManagerArchive.Instance.Play("TCG_Game_Victory");
            own.Object.Get<ThirdPersonCharacter>()?.Cheer();
        }
    }
}
