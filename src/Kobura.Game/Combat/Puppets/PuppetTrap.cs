/*
 * Waits until the player's own avatar is within 3.5 m and navigation is ready, then spawns one
 * puppet behind the trap, sends it after the player and destroys the trap's object, so a trap
 * works once.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Combat;

/// <summary>A place where a straw puppet appears when the player comes near.</summary>
public sealed class PuppetTrap : Component
{
    private const float WakeMetres = 3.5f, MetresBehindTrap = 4f;

    protected override void OnFrame(float seconds)
    {
        if (Avatar.Own(World)?.Object is { } player && Vector3.Distance(player.Transform.Position, Transform.Position) < WakeMetres && World.Get<Navigation>().IsReady)
        {
            var way = (Transform.Position - player.Transform.Position) with { Y = 0f };
            var place = Npc.Acts.FreeSpot(World, Transform.Position + (way.LengthSquared() > 0.01f ? Vector3.Normalize(way) * MetresBehindTrap : Vector3.Zero), 2f);
            // The small Z offset keeps the look direction from being zero when the player shares
            // the trap's X and Z.
            World.Spawn(PuppetTemplate.Name, place, Angles.Look(-way + new Vector3(0f, 0f, 0.001f))).Get<Puppet>()!.GoAfter(player);
            Object.Destroy();
        }
    }
}
