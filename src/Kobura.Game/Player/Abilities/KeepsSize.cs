/*
 * Gives the player's own avatar its remembered size when it starts, unless it already fits or the
 * house rules forbid it.
 */
using Kobura.Game.Multiplayer;
using Kobura.Stage;

namespace Kobura.Game.Player;

[PartOf(Home.OwnAvatar)]
public sealed class KeepsSize : AvatarPart
{
    protected override void OnStart()
    {
        if (OwnSize.Instance.Size is var size && size != Object.Get<Growing>()!.Size && World.Get<HouseRules>().WhyNot(Customs.Shortcuts) is null)
        {
            World.Do(new BeOfSize(size));
        }
    }
}
