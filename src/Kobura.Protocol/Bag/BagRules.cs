/*
 * Decides where things may lie in a bag and what a move changes. Cells count row by row, six to a
 * row, so cell 8 is row 1, column 2, and a bigger thing reaches straight down from its topmost
 * cell. Fault checks a whole list, while Move builds a new list and leaves the given one as it is.
 */
namespace Kobura.Protocol.Bag;

public sealed class BagRules(int rows)
{
    public const int Columns = 6;

    private const string NoRoom = "There is no room for that";
    private const string BothHands = "A big weapon needs both hands";

    public int Rows { get; } = rows;

    public int Cells => Rows * Columns;

    /// <summary>Why these things can't be a player's bag; null if they can.</summary>
    public string? Fault(IReadOnlyList<BagItem> items)
    {
        var taken = new HashSet<int>();
        var places = new HashSet<BagPlace>();
        var ids = new HashSet<long>();
        foreach (var item in items)
        {
            // Add returns false for a cell or place already taken, which is how overlaps show. New
            // takes any number of things.
            bool isRight = item.Place switch
            {
                BagPlace.New => true,
                BagPlace.Bag => IsInside(item.Kind, item.Cell) && Enumerable.Range(0, item.Kind.Cells).All(i => taken.Add(item.Cell + (i * Columns))),
                _ => item.Kind.Fits(item.Place) && places.Add(item.Place),
            };
            if (!isRight || !ids.Add(item.Id))
            {
                return $"\"{item.Kind.Name}\" can't be there";
            }
        }

        return items.Any(static i => i.Place == BagPlace.Hand && i.Kind.IsTwoHanded) && places.Contains(BagPlace.OtherHand) ? BothHands : null;
    }

    /// <summary>
    /// The id must be in the list, or First throws. A thing taken out first can't block itself, so
    /// it may slide onto cells that it covered before.
    /// </summary>
    public BagMove Move(IReadOnlyList<BagItem> items, long id, BagPlace place, int cell = 0)
    {
        var item = items.First(i => i.Id == id);
        if (!item.Kind.Fits(place) || place == BagPlace.New)
        {
            return new(items, place == BagPlace.OtherHand && item.Kind.IsTwoHanded ? BothHands : $"\"{item.Kind.Name}\" doesn't belong there");
        }

        var others = items.Where(i => i.Id != id).ToList();
        if (place == BagPlace.Bag)
        {
            return IsFree(others, item.Kind, cell) ? Done(others, item with { Place = place, Cell = cell }) : new(items, NoRoom);
        }

        var old = others.Find(i => i.Place == place);
        others = [.. others.Where(i => i != old), item with { Place = place, Cell = 0 }];
        // The check runs without the old thing, so only the new one can cause a fault. The old one
        // then has to find a place, or the whole move is refused.
        return Fault(others) is { } fault ? new(items, fault)
            : old is null ? new(others, null)
            : MakeRoom(others, old, item) is { } moved ? Done(others, moved)
            : new(items, NoRoom);
    }

    public int? FirstFree(IReadOnlyList<BagItem> items, GearKind kind)
    {
        for (int cell = 0; cell < Cells; cell++)
        {
            if (IsFree(items, kind, cell))
            {
                return cell;
            }
        }

        return null;
    }

    public static bool Covers(GearKind kind, int at, int cell) => cell >= at && cell < at + (kind.Cells * Columns) && (cell - at) % Columns == 0;

    /// <summary>
    /// Two things meet only in the same column and with crossing rows: three cells from 2 cover 2,
    /// 8 and 14, so they overlap a thing at 14 but not one at 20.
    /// </summary>
    public static bool Overlap(GearKind one, int at, GearKind other, int there) =>
        at % Columns == there % Columns && at / Columns < (there / Columns) + other.Cells && there / Columns < (at / Columns) + one.Cells;

    public bool IsFree(IReadOnlyList<BagItem> items, GearKind kind, int cell) =>
        IsInside(kind, cell) && !items.Any(i => i.Place == BagPlace.Bag && Overlap(i.Kind, i.Cell, kind, cell));

    private static BagMove Done(List<BagItem> others, BagItem moved) => new([.. others, moved], null);

    /// <summary>
    /// The lowest cell must fit, too: with 4 rows, a thing of two cells can start at 17 at most,
    /// covering 17 and 23.
    /// </summary>
    private bool IsInside(GearKind kind, int cell) => cell >= 0 && cell < Cells - ((kind.Cells - 1) * Columns);

    /// <summary>
    /// Here "by" is the moved thing as it was before, so its former place is free: worn things swap
    /// if they can, otherwise the old one tries the vacated cell, then the first free one.
    /// </summary>
    private BagItem? MakeRoom(List<BagItem> others, BagItem old, BagItem by)
    {
        if (by.IsEquipped && old.Kind.Fits(by.Place))
        {
            return old with { Place = by.Place };
        }

        int? cell = by.Place == BagPlace.Bag && IsFree(others, old.Kind, by.Cell) ? by.Cell : FirstFree(others, old.Kind);
        return cell is { } free ? old with { Place = BagPlace.Bag, Cell = free } : null;
    }
}
