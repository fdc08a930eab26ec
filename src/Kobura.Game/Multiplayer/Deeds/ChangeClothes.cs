using Kobura.Game.Player;
using Kobura.Protocol.Looks;

namespace Kobura.Game.Multiplayer;

/// <param name="Look">The record of all worn clothes, as text.</param>
[Deed(LookRecord.ClothesDeed, PauseSeconds = 1f, Stays = true)]
public sealed record ChangeClothes(string Look) : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (by is { IsMe: false, Avatar: { } avatar })
        {
            avatar.Object.Get<SharedLook>()?.Show(Look);
        }
    }
}
