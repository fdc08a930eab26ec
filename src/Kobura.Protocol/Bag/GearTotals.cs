/*
 * Sums the fixed values of worn gear kinds and the rolled values of each piece; with nothing worn,
 * all totals are 0.
 */
namespace Kobura.Protocol.Bag;

/// <param name="Chance">Percent of hits that are lucky.</param>
public readonly record struct GearTotals(int Least, int Most, int Armor, int Critical, int Chance, int Experience, int Fire, int Electro, int Light, int Ice)
{
    public int Elements => Fire + Electro + Light + Ice;

    public static GearTotals Of(IEnumerable<(GearKind Kind, GearRoll Roll)> worn)
    {
        GearTotals sum = default;
        foreach (var (kind, roll) in worn)
        {
            // Rolled damage raises both ends of the range: a kind with 3 to 5 and a roll of 2 adds
            // 5 to 7.
            sum = new GearTotals(
                sum.Least + kind.LeastDamage + roll.Damage, sum.Most + kind.MostDamage + roll.Damage, sum.Armor + kind.Armor, sum.Critical + kind.Critical + roll.Critical,
                sum.Chance + roll.Chance, sum.Experience + kind.Experience, sum.Fire + roll.Fire, sum.Electro + roll.Electro, sum.Light + roll.Light, sum.Ice + roll.Ice);
        }

        return sum;
    }
}
