using Kobura.Game.Player;
using Kobura.Protocol.Looks;

namespace Kobura.Game.Multiplayer;

/// <summary>An avatar wears something else from now on. Its own player already sees it.</summary>
/// <param name="Look">The record of all that is worn, as text.</param>
[Deed(LookRecord.Change, Every = 1f, Stays = true)]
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
