using Kobura.Game.Multiplayer;
using Kobura.Stage;

namespace Kobura.Game.Player;

/// <summary>Gives the avatar its chosen size in each new map that allows other sizes.</summary>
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
