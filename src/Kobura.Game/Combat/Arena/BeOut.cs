using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;

namespace Kobura.Game.Combat;

/// <summary>A player in the paint arena has run out of life, and says who did it.</summary>
[Deed("be out", Every = 3f)]
public sealed record BeOut(int Winner) : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (by.Avatar?.Object.Get<ArenaPlayer>() is not { IsIn: true } || Avatar.Own(by.World)?.Object.Get<ArenaPlayer>() is not { IsIn: true } own)
        {
            return;
        }

        if (!by.IsMe)
        {
            by.World.Interface.Notice($"\"{by.Avatar.Name}\" is out");
        }

        if (!by.IsMe && Winner == own.Object.Get<Avatar>()!.Player)
        {
            own.Wins++;
            AudioManagerArchive.Instance.playAudioSucess();
            QuessaStatistics.Instance.postStat(DoStats.PVP_KILL);
        }
    }
}
