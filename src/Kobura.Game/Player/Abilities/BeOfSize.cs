using Kobura.Game.Multiplayer;

namespace Kobura.Game.Player;

/// <summary>Sets the size of an avatar, in percent of the usual size.</summary>
[Deed("be of size", Stays = true)]
public sealed record BeOfSize(int Size) : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (by.Avatar?.Object.Get<Growing>() is not { } body)
        {
            return;
        }

        if (by.IsMe)
        {
            body.Become(Size);
        }
        else
        {
            body.Object.Get<CalmBody>()?.Change("size", () => body.Become(Size));
        }
    }
}
