/*
 * Puts a carried thing down where another player's game says it was released, and passes on its
 * speed. Only the present holder can do so.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Multiplayer;

/// <summary>What somebody carried falls or flies from there.</summary>
[Deed("let go", Reach = 3f)]
public sealed record LetGo(string Name, Vector3 At, Vector3 Speed) : RoomDeed
{
    private const float Fastest = 20f;

    public override Vector3? Where(World world) => At;

    public override void Happen(Doer by)
    {
        if (!by.IsMe && by.Avatar?.Object is { } who && by.World.First<RoomThings>()?.Find(Name) is { } thing && Claims.HolderOf(thing) == who)
        {
            Claims.Leave(thing, who);
            Engagements.Of(who).Lose(thing);
            thing.Transform.Position = At;
            // A speed of 20 or more becomes zero: at 25 the thing just drops.
            thing.Get<RigidBody>()?.Velocity = Speed.Length() < Fastest ? Speed : default;
        }
    }
}
