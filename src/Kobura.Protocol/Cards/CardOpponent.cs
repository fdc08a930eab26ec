/*
 * Loads the computer opponents from a text table and deals their hands. All reads the table once,
 * on first use, and keeps the order of its rows; Find searches it by key. Deal joins the
 * opponent's own card design, if one has the same key, with random designs of similar power. Its
 * random choices come from the given Dice, so the same seed gives the same hand.
 */
using Kobura.Protocol.Texts;

namespace Kobura.Protocol.Cards;

/// <param name="Level">The card level that the player needs.</param>
/// <param name="Power">Approximate power of each of the opponent's other four cards.</param>
/// <param name="Tries">Battles until the player must ask for a new challenge; 0 for no limit.</param>
public sealed record CardOpponent(string Key, string Difficulty, int Level, int Power, bool HasHiddenHand, bool HasManySurprises, int Tries, TimeSpan Wait)
{
    private static readonly Lazy<IReadOnlyList<CardOpponent>> Table = new(static () => [.. TextTable.Read("card-opponents", "server").Rows.Select(Read)]);

    /// <summary>All opponents, the weakest first.</summary>
    public static IReadOnlyList<CardOpponent> All => Table.Value;

    public string Name => Key.Replace('_', ' ');

    public bool IsTimed => Tries > 0;

    public static CardOpponent? Find(string key) => All.FirstOrDefault(o => o.Key == key);

    public List<TCG_JSONCard> Deal(Dice dice)
    {
        const int MostPowerDifference = 1;
        var own = CardDesign.Find(Key);
        // With a Power of 20, designs whose sides add up to 19, 20 or 21 qualify.
        var others = CardDesign.All.Where(c => c != own && Math.Abs(c.Power - Power) <= MostPowerDifference).ToList();
        var hand = own is null ? [] : new List<CardDesign> { own };
        while (hand.Count < CardBoard.HandSize)
        {
            // A drawn design leaves the list, so none comes twice. The list must hold enough of
            // them, as Next divides by its argument and can't take 0.
            int drawn = dice.Next(others.Count);
            hand.Insert(dice.Next(hand.Count + 1), others[drawn]);
            others.RemoveAt(drawn);
        }

        return [.. hand.Select(static c => c.ToCard())];
    }

    private static CardOpponent Read(TextLine line)
    {
        string[] terms = line[4].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // For "covered timed 3 60" the index is 1, so Tries is 3 and Wait is one hour. Without
        // "timed" both are 0.
        int timed = Array.IndexOf(terms, "timed");
        return new(line[0], line[1], line.Number(2), line.Number(3), terms.Contains("covered"), terms.Contains("full"),
            timed < 0 ? 0 : Number(1), TimeSpan.FromMinutes(timed < 0 ? 0 : Number(2)));

        // A missing word is null here and fails to parse, so "timed" needs both numbers behind it.
        int Number(int behind) => int.TryParse(terms.ElementAtOrDefault(timed + behind), out int number) ? number : throw line.Fault("needs tries and minutes");
    }
}
