using Kobura.Protocol.Bag;
using Kobura.Stage.Interface;

namespace Kobura.Game.Combat;

/// <param name="Damage">Damage that the account adds to each blow.</param>
/// <param name="Chance">Percent of lucky blows that the account adds to those of the gear.</param>
/// <param name="Critical">Least extra damage that the account adds to a lucky blow. The most is five times as much.</param>
public sealed record Might(GearTotals Gear, long Damage = 0, int Chance = 0, long Critical = 0)
{
    private const long MostBoughtDamage = 5000, MostBoostFactor = 9;

    private const int UsualNumberSize = 120, SpecialNumberSize = 170, LuckyNumberSize = 270;

    private static readonly (int Least, int Most)[] SpecialFactors = [(2, 7), (1, 8), (3, 6), (1, 10)];

    public int BoostFactor { get; init; } = 1;

    public static long MostDamageOf(GearTotals gear) => (((SpecialFactors[^1].Most * (long)Math.Max(1, gear.Most)) + MostBoughtDamage) * MostBoostFactor) + gear.Critical + (5 * MostBoughtDamage);

    public Blow Strike(Random random, int special = 0)
    {
        var (least, most) = special == 0 ? (1, 1) : SpecialFactors[special - 1];
        long damage = (Draw(least * Math.Max(1, Gear.Least), most * Math.Max(1, Gear.Most)) + Damage) * BoostFactor;
        if (random.Next(100) >= Gear.Chance + Chance)
        {
            return special == 0 ? new(damage, MotionTextManager.DoColor.Yellow, UsualNumberSize) : new(damage, MotionTextManager.DoColor.Orange, SpecialNumberSize);
        }

        return new(damage + Gear.Critical + Draw(Critical, 5 * Critical), MotionTextManager.DoColor.Red, LuckyNumberSize);

        long Draw(long from, long to) => random.NextInt64(from, to + 1);
    }
}
