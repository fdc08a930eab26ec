using Kobura.Game.Economy;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Player;
using Kobura.Protocol.Bag;

namespace Kobura.Game.Combat;

/// <summary>How hard somebody hits and what their gear keeps off.</summary>
[PartOf(Home.Avatar)]
public sealed class Fighter : AvatarPart
{
    private const int UsualSize = 120, SpecialSize = 170, LuckySize = 270;

    /// <summary>How often the gear's least and most damage count in a special blow, from the first on.</summary>
    private static readonly (int Least, int Most)[] Specials = [(2, 7), (1, 8), (3, 6), (1, 10)];

    /// <summary>By which a potion multiplies the damage; 1 without one.</summary>
    public int Potion { get; set; } = 1;

    /// <summary>The same for something found in a fight.</summary>
    public int Boost { get; set; } = 1;

    /// <summary>Each blow is a lucky one.</summary>
    public bool IsAlwaysLucky { get; set; }

    /// <summary>Nothing hurts.</summary>
    public bool IsInvulnerable { get; set; }

    private GearTotals Gear => Object.Get<Presence>()?.Gear ?? default;

    /// <summary>What the account adds to the gear.</summary>
    private BasicUser? Account => IsOwn ? AllStaticMemberVariable.basicUser : null;

    /// <summary>Rolls a blow with what is in the hand.</summary>
    /// <param name="special">0 for a usual one, else the number of a special one.</param>
    public Blow Strike(int special = 0)
    {
        var (least, most) = special == 0 ? (1, 1) : Specials[special - 1];
        long damage = Draw(least * Math.Max(1, Gear.Least), most * Math.Max(1, Gear.Most)) + (Account?.vw_base_damage_real() ?? 0);
        damage *= Potion * Boost;
        if (!IsAlwaysLucky && World.Random.Next(100) >= Gear.Chance + (Account?.vw_critical_chance_real() ?? 0))
        {
            return special == 0 ? new(damage, MotionTextManager.DoColor.Yellow, UsualSize) : new(damage, MotionTextManager.DoColor.Orange, SpecialSize);
        }

        long extra = Account?.vw_critical_damage_real() ?? 0;
        return new(damage + Gear.Critical + Draw(extra, 5 * extra), MotionTextManager.DoColor.Red, LuckySize);
    }

    protected override void OnStart() => Object.Get<Life>()?.Guards.Add(Weaken);

    /// <summary>Armour takes from each hit, but never all of it.</summary>
    private Hit Weaken(Hit hit) =>
        hit.Strength <= 0 ? hit
        : IsInvulnerable ? hit with { Strength = 0 }
        : hit with { Strength = Math.Max(1, hit.Strength - Gear.Armor - (Account?.vw_armorReal() ?? 0)) };

    private long Draw(long least, long most) => World.Random.NextInt64(least, most + 1);
}
