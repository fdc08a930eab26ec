/*
 * Resizes the doer's avatar through Growing, at once for the player's own and through CalmBody for
 * others; one without CalmBody keeps its size.
 */
using Kobura.Game.Multiplayer;

namespace Kobura.Game.Player;

/// <param name="Size">In percent of the usual size.</param>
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
