using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;

namespace Kobura.Game.Interactions;

/// <summary>Somebody turns another player into an animal for a while.</summary>
[Deed("witch", Every = 8f, Reach = Witching.Reach)]
public sealed record Witch(int Other, string Pet) : RoomDeed
{
    public override Vector3? Where(World world) => Avatar.Of(world, Other)?.Transform.Position;

    public override void Happen(Doer by)
    {
        if (Avatar.Of(by.World, Other) is { } other)
        {
            Witching.Change(other.Object, Pet);
        }
    }
}
