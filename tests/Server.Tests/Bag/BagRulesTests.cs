/*
 * Checks the bag rules without a server, using bags and moves written as short strings. Read turns
 * such a string into items, Move answers with either a refusal or the new items, and Fault judges
 * a whole bag. The cases also pin down the shapes: a row has six cells, a sword covers two rows,
 * and big weapons reach at least three rows down.
 */
using Kobura.Protocol.Bag;
using Xunit;

namespace Kobura.ServerTests.Bag;

public sealed class BagRulesTests
{
    /// <summary>
    /// Seven rows of six cells give cells 0 to 41. A sword at 30 also covers 36 and fits, while one
    /// at 36 would need 42.
    /// </summary>
    private readonly BagRules _rules = new(rows: 7);

    /// <summary>Things are written as "id kind place cell", moves and results as "id place cell".</summary>
    [Theory]
    [InlineData("1 Swords/1 Bag 0", "1 Bag 30", "1 Bag 30")]
    [InlineData("1 Swords/1 Bag 0", "1 Bag 36", "There is no room for that")]
    [InlineData("1 BigSwords/1 Bag 0", "1 Bag 6", "1 Bag 6")]
    [InlineData("1 BigSwords/1 Bag 0, 2 Rings/1 Bag 18", "1 Bag 6", "There is no room for that")]
    [InlineData("1 Rings/1 Bag 3", "1 Hand 0", "\"Curtain ring\" doesn't belong there")]
    [InlineData("1 BigSwords/1 Bag 0, 2 Shields/1 OtherHand 0", "1 Hand 0", "A big weapon needs both hands")]
    [InlineData("1 BigSwords/1 Bag 0, 2 Shields/1 OtherHand 0", "1 OtherHand 0", "A big weapon needs both hands")]
    [InlineData("1 BigSwords/1 Hand 0, 2 Shields/1 Bag 0", "2 OtherHand 0", "A big weapon needs both hands")]
    [InlineData("1 Swords/1 Bag 4, 2 Axes/1 Hand 0", "1 Hand 0", "1 Hand 0, 2 Bag 4")]
    [InlineData("1 Swords/1 Bag 4, 2 BigAxes/1 Hand 0, 3 Rings/1 Bag 16", "1 Hand 0", "1 Hand 0, 2 Bag 0, 3 Bag 16")]
    [InlineData("1 Swords/1 Hand 0, 2 Axes/1 OtherHand 0", "2 Hand 0", "1 OtherHand 0, 2 Hand 0")]
    [InlineData("1 Swords/1 Hand 0, 2 Shields/1 OtherHand 0", "1 OtherHand 0", "1 OtherHand 0, 2 Bag 0")]
    [InlineData("1 Rings/1 Ring1 0, 2 Rings/2 Ring2 0", "1 Ring2 0", "1 Ring2 0, 2 Ring1 0")]
    [InlineData("1 Gems/1 New 0", "1 Gem 0", "1 Gem 0")]
    [InlineData("1 Gems/1 Bag 0", "1 New 0", "\"Glass marble\" doesn't belong there")]
    public void Things_go_where_they_fit_and_make_room(string before, string move, string after)
    {
        // In the swap with a ring at cell 16, the big axe can't take the sword's old cell 4, as it
        // would cover 4, 10 and 16. It goes to cell 0 instead.
        var items = Read(before);
        string[] words = move.Split(' ');
        var done = _rules.Move(items, long.Parse(words[0]), Enum.Parse<BagPlace>(words[1]), int.Parse(words[2]));
        Assert.Equal(after, done.Refusal ?? string.Join(", ", done.Items.OrderBy(static i => i.Id).Select(static i => $"{i.Id} {i.Place} {i.Cell}")));
        // This holds after a refusal too: the items that come back must still form a valid bag.
        Assert.Null(_rules.Fault(done.Items));
    }

    /// <summary>
    /// Cell 2147483647 is the largest int, so adding a row to find the sword's lower cell would
    /// overflow.
    /// </summary>
    [Theory]
    [InlineData("1 Rings/1 Bag 0, 1 Rings/1 Bag 1")]
    [InlineData("1 Swords/1 Bag 0, 2 Rings/1 Bag 6")]
    [InlineData("1 Rings/1 Bag 42")]
    [InlineData("1 Rings/1 Bag -1")]
    [InlineData("1 Swords/1 Bag 2147483647")]
    [InlineData("1 Swords/1 Hand 0, 2 Swords/2 Hand 0")]
    [InlineData("1 Shields/1 Hand 0")]
    [InlineData("1 BigAxes/1 Hand 0, 2 Swords/1 OtherHand 0")]
    public void Forged_bags_have_a_fault(string items) => Assert.NotNull(_rules.Fault(Read(items)));

    [Fact]
    public void Nothing_moves_if_no_cell_is_free()
    {
        // Forty-two rings, one in each cell, leave no place for anything that has to leave a hand.
        var full = Enumerable.Range(0, 42).Select(static i => new BagItem(100 + i, GearKind.Find("Rings/1")!, BagPlace.Bag, i)).ToList();
        BagItem[] items =
        [
            .. full, new(1, GearKind.Find("Swords/1")!, BagPlace.Hand, 0), new(2, GearKind.Find("Swords/2")!, BagPlace.New, 0),
            new(3, GearKind.Find("Shields/1")!, BagPlace.OtherHand, 0), new(4, GearKind.Find("BigSwords/1")!, BagPlace.New, 0),
        ];
        Assert.Equal(("There is no room for that", items), (_rules.Move(items, 2, BagPlace.Hand).Refusal, _rules.Move(items, 2, BagPlace.Hand).Items));

        // The shield blocks the second hand, and that reason is given rather than the lack of
        // room.
        Assert.Equal("A big weapon needs both hands", _rules.Move(items, 4, BagPlace.Hand).Refusal);
    }

    /// <summary>
    /// Expects well-formed text: an unknown place or a number that can't be parsed throws.
    /// </summary>
    private static List<BagItem> Read(string items) => [.. items.Split(", ").Select(static text =>
    {
        string[] words = text.Split(' ');
        return new BagItem(long.Parse(words[0]), GearKind.Find(words[1])!, Enum.Parse<BagPlace>(words[2]), int.Parse(words[3]));
    })];
}
