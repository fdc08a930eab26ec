using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage.Audio;

namespace Kobura.Game.Interactions;

[Deed("throw friend", PauseSeconds = 3f)]
public sealed record ThrowFriend(int Other) : RoomDeed
{
    internal const float LeastFreeMetresAhead = 1.2f;

    public override void Happen(Doer by)
    {
        if (by.Avatar is not { } carrier || Avatar.Of(by.World, Other) is not { } friend || friend.Object.Get<Companion>()?.Leader != carrier)
        {
            return;
        }

        AudioManagerArchive.Instance.PlayAt("throwSound", carrier.Transform.Position);
        if (by.IsMe)
        {
            carrier.Object.Get<ThirdPersonCharacter>()?.setAnimationStateRAW("action/ThrowA", true);
        }

        friend.Object.Get<Carrying>()?.BeThrown(carrier, (carrier.Transform.Forward * 4f) + (Vector3.UnitY * 2.6f));
    }
}
