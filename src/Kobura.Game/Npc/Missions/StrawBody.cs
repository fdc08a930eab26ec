/*
 * Makes a creature burst when its single point of life runs out. OnWake ties FallApart to the Life
 * component; destroying the object also lowers the creep count that MissionPlay watches.
 */
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Stage.Audio;

namespace Kobura.Game.Npc;

public sealed class StrawBody : Component
{
    protected override void OnWake()
    {
        var life = Object.GetOrAdd<Life>();
        life.Most = 1;
        life.RanOut += _ => FallApart();
    }

    /// <summary>
    /// Sound and effects are made at the creature's position before it is destroyed.
    /// </summary>
    public void FallApart()
    {
        AudioManagerArchive.Instance.PlayAt("Whoosh1", Transform.Position);
        World.Spawn("Splatter Items/CONFETTI_SMALL", Transform.Position + (Transform.Up * 0.4f));
        World.Spawn("Splatter Items/SMOKE_SPLATTER", Transform.Position + (Transform.Up * 0.2f)).Destroy(2f);
        Object.Destroy();
    }
}
