using Kobura.Game.Multiplayer;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;

namespace Kobura.Game.Interactions;

[Deed("be unseen", Stays = true, Custom = Customs.Magic)]
public sealed record BeUnseen(bool On) : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (by.Avatar is { Object: var who } avatar)
        {
            if (On)
            {
                AudioManagerArchive.Instance.PlayAt("STEALTH_ON", who.Transform.Position);
                ResourceContainer.Instance.Make("AISplatterItem", "getShockWaveSplatter", who.Transform.Position + (who.Transform.Forward * 0.5f));
                Onlookers.Tell(avatar, "can't be seen any more");
                Disguise.Unseen(who);
            }
            else if (who.Get<Disguise>() is { IsUnseen: true })
            {
                AudioManagerArchive.Instance.PlayAt("STEALTH_OFF", who.Transform.Position);
                Disguise.End(who);
                Onlookers.Tell(avatar, "can be seen again");
            }
        }
    }
}
