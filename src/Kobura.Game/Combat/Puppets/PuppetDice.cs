using Kobura.Stage;

namespace Kobura.Game.Combat;

/// <summary>Chooses the life points of the puppets by lot. The row of coin throws goes on from one puppet to the next.</summary>
[PartOf(Home.Game)]
public sealed class PuppetDice : Manager<PuppetDice>
{
    private const string Coins = "1101100001000000011100111010110000111111011101001010100110100100";

    private const int ProtectionSetCount = 10;

    private int _nextCoin;
    private int _protectionSet;

    public bool Throw()
    {
        _nextCoin %= Coins.Length;
        return Coins[_nextCoin++] == '1';
    }

    public int NextProtectionSet() => _protectionSet = (_protectionSet % ProtectionSetCount) + 1;

    public (int[] Parts, int All) Draw()
    {
        const int LeastPartLife = 2;
        int[] parts = [.. PuppetPart.All.Select(p => LeastPartLife + (int)(Luck(p.Extra) * p.Times))];
        return (parts, ((EditionHas.PaintFights ? 100 : 50) + PuppetPart.All.Zip(parts).Where(static p => !p.First.IsProtection).Sum(static p => p.Second)) / 3);

        int Luck(int extra) => !Throw() ? 1 : Throw() ? 2 * (extra + LeastPartLife) : extra + LeastPartLife;
    }
}
