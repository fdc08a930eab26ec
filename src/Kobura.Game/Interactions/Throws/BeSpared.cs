/*
 * Shows a ring at the doer's avatar and tells onlookers that the hit had no effect, with words
 * that depend on IsNew; without an avatar nothing happens.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Stage.Saves;

namespace Kobura.Game.Interactions;

/// <summary>Reports that a player was hit without any effect.</summary>
[Deed("be spared", PauseSeconds = 0.5f)]
public sealed record BeSpared(bool IsNew) : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (by.Avatar is { } avatar)
        {
            ResourceContainer.Instance.Make("AISplatterItem", "getRingSplatter", avatar.Transform.Position + (Vector3.UnitY * 0.8f));
            Onlookers.Tell(avatar, IsNew ? "is new here, and protected from that" : "is protected");
        }
    }
}
