namespace Kobura.Protocol.Bag;

/// <summary>What everything that somebody holds and wears adds up to. Fights count with it.</summary>
/// <param name="Least">Damage of a hit at least.</param>
/// <param name="Most">Damage of a hit at most.</param>
/// <param name="Armor">What is kept off of a hit.</param>
/// <param name="Critical">What a lucky hit adds.</param>
/// <param name="Chance">Percent of hits that are lucky.</param>
/// <param name="Experience">Percent of experience that comes on top.</param>
public readonly record struct GearTotals(int Least, int Most, int Armor, int Critical, int Chance, int Experience, int Fire, int Electro, int Light, int Ice)
{
    /// <summary>Fire, electricity, light and ice together.</summary>
    public int Elements => Fire + Electro + Light + Ice;

    /// <param name="worn">Each thing with what was rolled for it.</param>
    public static GearTotals Of(IEnumerable<(GearKind Kind, GearRoll Roll)> worn)
    {
        GearTotals sum = default;
        foreach (var (kind, roll) in worn)
        {
            sum = new GearTotals(
                sum.Least + kind.Least + roll.Damage, sum.Most + kind.Most + roll.Damage, sum.Armor + kind.Armor, sum.Critical + kind.Critical + roll.Critical,
                sum.Chance + roll.Chance, sum.Experience + kind.Experience, sum.Fire + roll.Fire, sum.Electro + roll.Electro, sum.Light + roll.Light, sum.Ice + roll.Ice);
        }

        return sum;
    }
}
