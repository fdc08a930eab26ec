using System.Security.Cryptography;
using Kobura.Protocol.Bag;

namespace Kobura.Server.Bag;

/// <summary>Rolls new gear.</summary>
internal static class GearDice
{
    private static readonly GearKind[] Lasting = [.. GearKind.All.Where(static k => k.Category != GearCategory.Heals)];

    public static GearKind Any() => Lasting[RandomNumberGenerator.GetInt32(Lasting.Length)];

    /// <summary>Somebody's first thing is one that goes with a shield.</summary>
    public static GearKind FirstWeapon() => GearKind.Find($"{GearCategory.Swords}/{RandomNumberGenerator.GetInt32(1, 4)}")!;

    /// <summary>Higher levels are better on average; a lucky roll can beat them. Level 0 is always plain.</summary>
    public static GearRoll Roll(GearKind kind, int level)
    {
        int most = level == 0 ? 0 : 4 + Math.Min(level, 20);
        return kind.IsWeapon
            ? new GearRoll(Up(most), Up(most), Up(most), Element(), Element(), Element(), Element())
            : new GearRoll(0, Up(most) / 2, Up(most) / 2, Element(), Element(), Element(), Element());

        int Element() => RandomNumberGenerator.GetInt32(5) == 0 ? Up(most) : 0;
    }

    private static int Up(int most) => Math.Min(RandomNumberGenerator.GetInt32(most + 1), RandomNumberGenerator.GetInt32(most + 1));
}
