/*
 * Carries out one player's finishing move on a puppet as a deed in the room. Find looks up the
 * puppet, and Where gives its place. Happen starts the puppet's movement with BeginEnd and the
 * avatar's with Finales.Show.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;

namespace Kobura.Game.Combat;

/// <param name="Puppet">Number of the networked object. Outside rooms it is 0, which means the nearest puppet.</param>
[Deed("end puppet", PauseSeconds = 1f, ReachMetres = ReachMetres, InTurn = true)]
public sealed record EndPuppet(int Puppet, int Move) : RoomDeed
{
    public const float ReachMetres = 3f;

    public override Vector3? Where(World world) => Find(world)?.Transform.Position;

    public override void Happen(Doer by)
    {
        // Move counts from 1 and becomes an index below, so a number outside the list is dropped
        // without a message.
        if (Find(by.World) is not { } puppet || by.Avatar is not { } avatar || Move < 1 || Move > FinishingMove.All.Count)
        {
            return;
        }

        // The first deed wins: BeginEnd makes IsEnding true, so a later one stops here and only
        // its own player is told.
        if (puppet.IsEnding || puppet.Left <= 0)
        {
            if (by.IsMe)
            {
                by.World.Interface.Notice("Somebody was faster");
            }

            return;
        }

        var move = FinishingMove.All[Move - 1];
        puppet.BeginEnd(move.PuppetMovement, FinishingMove.SecondsOf(move.PuppetMovement), avatar.Object);
        avatar.Object.Get<Finales>()?.Show(move, puppet);
    }

    private Puppet? Find(World world) => Puppet > 0
        ? world.First<RoomWorld>()?.Find(Puppet)?.Object.Get<Puppet>()
        : Kobura.Game.Player.Avatar.Own(world) is { } own ? world.All<Puppet>().MinBy(p => Vector3.DistanceSquared(p.Transform.Position, own.Transform.Position)) : null;
}
