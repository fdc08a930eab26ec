namespace Kobura.Protocol.Economy;

/// <summary>
/// A rank of the wheel that turns after the player has read a tip. Depending on the edition, the player gets the loyalty points or the spins.
/// </summary>
public sealed record VideoPrize(int ChancePerThousand, int Loyalty, int Spins)
{
    public static IReadOnlyList<VideoPrize> Ranks { get; } =
        [new(1, 777, 99), new(10, 77, 33), new(70, 17, 4), new(220, 7, 3), new(200, 4, 2), new(410, 1, 1), new(89, 0, 0)];
}
