/*
 * Works out a person's blows from their gear through Might, and adds a guard to their Life that
 * lets armor weaken hits. The account and boosts count only for this game's own player; for others
 * they are null and add nothing.
 */
using Kobura.Game.Economy;
using Kobura.Game.Island;
using Kobura.Game.Player;
using Kobura.Protocol.Bag;
using Kobura.Stage;

namespace Kobura.Game.Combat;

/// <summary>A person's gear strengthens their own blows, and weakens the hits against them.</summary>
[PartOf(Home.Avatar)]
public sealed class Fighter : AvatarPart
{
    private GearTotals Gear => Object.Get<Presence>()?.Gear ?? default;

    private BasicUser? Account => IsOwn ? AllStaticMemberVariable.basicUser : null;

    private Boosts? Boosts => IsOwn ? World.Get<Boosts>() : null;

    public long MostDamage => Might.MostDamageOf(Gear);

    /// <param name="special">Number of a special blow; 0 for a usual one.</param>
    public Blow Strike(int special = 0) =>
        new Might(Gear, Account?.vw_base_damage_real()
            ?? 0, Boosts?.IsOn(Boost.Critical) == true ? 100 : Account?.vw_critical_chance_real() ?? 0, Account?.vw_critical_damage_real() ?? 0)
        {
            BoostFactor = Boosts?.BlowFactor ?? 1,
        }.Strike(World.Random, special);

    protected override void OnStart() => Object.Get<Life>()?.Guards.Add(Weaken);

    /// <summary>
    /// A hit of 0 stays 0 instead of being raised to 1. Others lose the armor but keep at least 1:
    /// strength 10 against armor 4 leaves 6, against armor 12 leaves 1.
    /// </summary>
    private Hit Weaken(Hit hit) => hit.Strength <= 0 ? hit : hit with { Strength = Math.Max(1, hit.Strength - Gear.Armor - (Account?.vw_armorReal() ?? 0)) };
}
