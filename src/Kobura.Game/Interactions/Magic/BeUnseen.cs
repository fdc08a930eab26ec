using Kobura.Game.Multiplayer;

namespace Kobura.Game.Interactions;

/// <summary>A player can't be seen from now on, or can be again.</summary>
[Deed("be unseen", Stays = true, OutsideRange = true)]
public sealed record BeUnseen(bool On) : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (by.Avatar?.Object is { } who)
        {
            if (On)
            {
                Disguise.Unseen(who);
            }
            else if (who.Get<Disguise>() is { IsUnseen: true })
            {
                // Whoever was witched meanwhile stays an animal.
                Disguise.End(who);
            }
        }
    }
}
