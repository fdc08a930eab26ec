/*
 * Decides which colliders a cast can hit. One of the Ask methods must set the question before each
 * cast, since the answers stay in the fields: the first asks by layer, the second on behalf of a
 * character, and _caster tells Accepts which one applies.
 */
using Jitter2.Collision;

namespace Kobura.Engine;

/// <summary>One filter is reused for all casts, so that they allocate no memory.</summary>
internal sealed class CastFilter
{
    private CharacterBody? _caster;
    private SolidFilter? _solids;
    private int _layers;
    private bool _seesTriggers;
    private bool _seesOpen;
    private bool _seesPeople, _seesGivingWay;

    public CastFilter()
    {
        // The delegates are made once here, as a new one per cast would allocate.
        Ray = Accepts;
        Sweep = Accepts;
        RayHit = static hit => hit.Lambda > 0f;
        SweepHit = static hit => hit.Lambda > 0f;
    }

    public DynamicTree.RayCastFilterPre Ray { get; }

    public DynamicTree.SweepCastFilterPre Sweep { get; }

    /// <summary>Ignores shapes that contain the start of the ray.</summary>
    public DynamicTree.RayCastFilterPost RayHit { get; }

    public DynamicTree.SweepCastFilterPost SweepHit { get; }

    public void Ask(int layers, bool seesTriggers, bool seesOpen = true)
    {
        _caster = null;
        _layers = layers;
        _seesTriggers = seesTriggers;
        _seesOpen = seesOpen;
    }

    /// <summary>
    /// A character that is getting through people or blockers stops seeing them, even if the cast
    /// asks for them.
    /// </summary>
    public void Ask(CharacterBody asker, SolidFilter solids, bool seesPeople)
    {
        _seesPeople = seesPeople && !asker.GetsThroughPeople;
        _seesGivingWay = seesPeople && !asker.IsPassingBlockers;
        _caster = asker;
        _solids = solids;
    }

    public bool Accepts(IDynamicTreeProxy proxy)
    {
        if (proxy is not IColliderShape { Owner: var c })
        {
            return false;
        }

        // Layers and transparency play no part for a character; SolidFilter decides instead.
        if (_caster is not null)
        {
            return !c.IsTrigger && _solids!.Touches(_caster, c)
                && (c is CharacterBody other ? _seesPeople && !other.IsPassable : _seesGivingWay || !c.GivesWay);
        }

        // Each layer is one bit: layer 3 needs the bit 8.
        return (_layers & (1 << c.Object.Layer)) != 0 && (_seesTriggers || !c.IsTrigger) && (_seesOpen || !c.IsTransparent) && c is not CharacterBody { IsPassable: true };
    }
}
