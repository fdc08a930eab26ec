using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Foundation;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Game.Things.Gear;
using Kobura.Protocol.Bag;

namespace Kobura.Game.Economy.Bag;

/// <summary>
/// Puts into an avatar's hands what its player has there in the bag. The server tells what that is, so nobody shows what they
/// don't own.
/// </summary>
[PartOf(Home.Avatar)]
public sealed class GearInHands : AvatarPart
{
    /// <summary>Lets somebody hold these; null for nothing.</summary>
    public static void Hold(SceneObject? who, GearKind? hand, GearKind? otherHand)
    {
        if (who?.GetOrAdd<Equipment>() is { } equipment)
        {
            equipment.Put("RightHand", hand is null ? null : who.World.Spawn(GearThings.TemplateOf(hand)));
            equipment.Put("LeftHand", otherHand is null ? null : who.World.Spawn(GearThings.TemplateOf(otherHand)));
        }
    }

    /// <summary>Asks the server what a player holds, and shows it.</summary>
    internal void Ask(string player) => WebApi.Ask(this, "getGearInHands", [new("user_name", player)], reply =>
    {
        if (reply.IsOk)
        {
            Hold(Object, GearKind.Find(reply[1]), GearKind.Find(reply[2]));
        }
    });

    protected override void OnStart()
    {
        if (IsOwn && AllStaticMemberVariable.BUILD_VW_or_YH_or_QVR_or_QEV)
        {
            World.Do(new ShowGear());
        }
    }
}
