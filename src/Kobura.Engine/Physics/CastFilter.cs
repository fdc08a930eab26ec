using Jitter2.Collision;

namespace Kobura.Engine;

/// <summary>What a cast may meet. One is kept and filled anew, so that casts allocate nothing.</summary>
internal sealed class CastFilter
{
    public CastFilter()
    {
        Ray = Accepts;
        Sweep = Accepts;
        Near = Accepts;
        RayHit = static hit => hit.Lambda > 0f;
        SweepHit = static hit => hit.Lambda > 0f;
    }

    public int Layers { get; set; }

    public bool SeesTriggers { get; set; }

    /// <summary>A character that asks for itself: it and what it wears don't count.</summary>
    public CharacterBody? Asker { get; set; }

    /// <summary>Whose layers and exceptions decide, for the asker.</summary>
    public SolidFilter? Solids { get; set; }

    public DynamicTree.RayCastFilterPre Ray { get; }

    public DynamicTree.SweepCastFilterPre Sweep { get; }

    public DynamicTree.FindNearestFilterPre Near { get; }

    /// <summary>What a ray begins in isn't in its way.</summary>
    public DynamicTree.RayCastFilterPost RayHit { get; }

    public DynamicTree.SweepCastFilterPost SweepHit { get; }

    public bool Accepts(IDynamicTreeProxy proxy)
    {
        if (proxy is not IColliderShape { Owner: var c })
        {
            return false;
        }

        if (Asker is not null)
        {
            return c.Carrier != Asker && Solids!.Touches(Asker, c);
        }

        return (Layers & (1 << c.Object.Layer)) != 0 && (SeesTriggers || !c.IsTrigger);
    }
}
