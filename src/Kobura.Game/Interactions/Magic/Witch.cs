using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;

namespace Kobura.Game.Interactions;

/// <summary>A spell turns another player into an animal for a while. The target's own game decides whether the spell works.</summary>
[Deed("witch", PauseSeconds = 8f, ReachMetres = Witching.ReachMetres, Custom = Customs.Magic)]
public sealed record Witch(int Other, string Pet) : RoomDeed
{
    public override Vector3? Where(World world) => Avatar.Of(world, Other)?.Transform.Position;

    public override void Happen(Doer by)
    {
        if (!by.IsMe && by.Avatar is { } witch && Avatar.Of(by.World, Other) is { } other)
        {
            if (other.IsOwn)
            {
                other.Object.Get<Witching>()?.BeWitched(witch, Pet);
            }
            else
            {
                Onlookers.Tell(witch, $"casts a spell on \"{other.Name}\"");
            }
        }
    }
}
