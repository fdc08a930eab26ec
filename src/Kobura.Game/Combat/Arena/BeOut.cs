using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.Combat;

/// <summary>A player in the paint arena has run out of life, and says who did it.</summary>
[Deed("be out", Every = 3f)]
public sealed record BeOut(int Winner) : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (by.Avatar?.Object.Get<ArenaPlayer>() is not { IsIn: true } beaten)
        {
            return;
        }

        if (Avatar.Of(by.World, Winner) is { } winner && winner != by.Avatar)
        {
            winner.Object.Get<ArenaPlayer>()!.Beaten.Add(beaten);
        }

        if (Avatar.Own(by.World)?.Object.Get<ArenaPlayer>() is not { IsIn: true } own)
        {
            return;
        }

        bool isBeaten = !by.IsMe && Winner == own.Object.Get<Avatar>()!.Player;
        if (isBeaten && !beaten.WasHit)
        {
            // Or anybody could have the player catch their breath all the time.
            return;
        }

        if (!by.IsMe)
        {
            by.World.Interface.Notice(isBeaten ? $"You have beaten \"{by.Avatar.Name}\"" : $"\"{by.Avatar.Name}\" is out");
        }

        if (isBeaten)
        {
            beaten.WasHit = false;
            own.Wins++;
            own.Object.Get<Pause>()?.Begin();
            AudioManagerArchive.Instance.playAudioSucess();
            QuessaStatistics.Instance.postDuel(DoStats.PVP_KILL, by.Avatar.Name);
            by.World.Interface.Screen<ArenaBoard>()?.Won();
            if (own.Wins >= WinMatch.Wins)
            {
                by.World.Do(new WinMatch());
            }
        }
    }
}
