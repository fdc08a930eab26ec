/*
 * Picks gear and its values at random. Next sees to it that a player has a weapon first and then a
 * shield, before anything lasting can come; Roll turns a level into the range from which the
 * values are drawn.
 */
using System.Security.Cryptography;
using Kobura.Protocol.Bag;

namespace Kobura.Server.Bag;

internal static class GearDice
{
    private static readonly GearKind[] Lasting = [.. GearKind.All.Where(static k => k.Category is not (GearCategory.Heals or GearCategory.Keys))];

    public static GearKind Next(IEnumerable<GearKind?> owned) =>
        !owned.Any(static k => k?.IsWeapon == true) ? Simple(GearCategory.Swords)
        : !owned.Any(static k => k?.Category == GearCategory.Shields) ? Simple(GearCategory.Shields)
        : Lasting[RandomNumberGenerator.GetInt32(Lasting.Length)];

    /// <summary>
    /// The upper bound is exclusive, so the number is 1, 2 or 3.
    /// </summary>
    private static GearKind Simple(GearCategory category) => GearKind.Find($"{category}/{RandomNumberGenerator.GetInt32(1, 4)}")!;

    public static GearRoll Roll(GearKind kind, int level)
    {
        // Level 6 gives 4 + 6 = 10 at most and 10 / 5 = 2 at least, unless HighestValue is lower.
        // Level 0 gives only zeros.
        int most = level == 0 ? 0 : Math.Min(4 + level, GearRoll.HighestValue);
        int least = most / 5;
        return kind.IsWeapon
            ? new GearRoll(Up(), Up(), Up(), Element(), Element(), Element(), Element())
            : new GearRoll(0, Up() / 2, Up() / 2, Element(), Element(), Element(), Element());

        // On average one element in five gets a value.
        int Element() => RandomNumberGenerator.GetInt32(5) == 0 ? Up() : 0;
        // The lower of two draws, which makes high values rarer.
        int Up() => Math.Min(RandomNumberGenerator.GetInt32(least, most + 1), RandomNumberGenerator.GetInt32(least, most + 1));
    }
}
