/*
 * Draws the bag, the places for worn things, the strip of new things and the bin, and turns
 * pointer and keys into requests. The owner passes the state through Show and Mark; the board
 * changes neither items nor mark itself but reports through Moved, Thrown, Chosen and Used.
 * Rectangles are worked out from Area and _scrolled on demand, so painting, hit tests and keyboard
 * steps agree. While a thing is carried, Paint finds its target anew each time and asks the rules
 * whether to show it as good or refused.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.Bag;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Economy.Bag;

internal sealed class BagBoard : Widget
{
    /// <summary>
    /// 274 - 16 = 258. At the measured size the bag starts 268 units from the board's left edge,
    /// which leaves 10 between.
    /// </summary>
    public const float ButtonsWidth = WornWidth - (4f * CellGap);

    private const float Cell = 42f, CellGap = 4f, Pitch = Cell + CellGap;

    private const float ScrollBarWidth = 10f, NewStripHeight = 54f, WornWidth = 274f;

    private const float ShownRows = 7f;

    private const float ScrollEdge = 30f, ScrollUnitsPerSecond = 360f;

    private const int MostShownNew = 9;

    private static readonly Color Good = Color.FromHex("#BFE8CF"), Bad = Color.FromHex("#F6C0C0"),
        Marked = Color.FromHex("#DC4A86"), Strong = Color.FromHex("#E2574C"), Lucky = Color.FromHex("#F0A92E");

    /// <summary>
    /// Indexed by a roll's rarity, so rarities must stay within 0 to 7.
    /// </summary>
    private static readonly Color[] Rarities =
    [
        Color.FromHex("#D9CFD6"), Color.FromHex("#9AD3A8"), Color.FromHex("#7FC4E8"), Color.FromHex("#7D9BEA"),
        Color.FromHex("#A98AE6"), Color.FromHex("#E58ACB"), Color.FromHex("#F0A24E"), Color.FromHex("#F2C230"),
    ];

    // Positions and lengths count in cells.
    private static readonly (BagPlace Place, Vector2 At, int Cells, string Icon, string For)[] Slots =
    [
        (BagPlace.Hand, new(0f, 0f), 3, "sword", "Place for a weapon"), (BagPlace.OtherHand, new(1f, 0f), 2, "shield", "Place for a shield or a second weapon"),
        (BagPlace.Amulet, new(2f, 0f), 1, "medal", "Place for an amulet"),
        (BagPlace.Ring1, new(2f, 1f), 1, "coin", "Place for a ring"), (BagPlace.Ring2, new(2f, 2f), 1, "coin", "Place for a ring"),
        (BagPlace.Book, new(0f, 3f), 1, "book", "Place for a book"), (BagPlace.Gem, new(1f, 3f), 1, "gem", "Place for a gem"),
        (BagPlace.Flower, new(2f, 3f), 1, "flower", "Place for a flower"), (BagPlace.Artefact, new(0f, 4f), 1, "trophy", "Place for a toy or an old treasure"),
    ];

    private Color Free => Ink.WithAlpha(0.07f);

    /// <summary>
    /// Kept by item id and not renewed, so an id has to keep its kind as long as the board lives.
    /// </summary>
    private readonly Dictionary<long, PictureSource> _pictures = [];
    private BagRules _rules = new(0);
    private IReadOnlyList<BagItem> _items = [];
    private IReadOnlyDictionary<long, GearRoll> _rolls = new Dictionary<long, GearRoll>();
    private BagItem? _marked, _carried;
    private Vector2 _pointer, _grabOffset;
    private float _scrolled;

    /// <summary>Called with the dropped thing, its new place and its new cell.</summary>
    public Action<BagItem, BagPlace, int>? Moved { get; set; }

    public Action<BagItem>? Thrown { get; set; }

    /// <summary>
    /// Called with null for a press on an empty spot. The mark moves when the owner answers with
    /// Mark.
    /// </summary>
    public Action<BagItem?>? Chosen { get; set; }

    public Action? Used { get; set; }

    public bool IsCarrying => _carried is not null;

    public override bool CanFocus => _items.Count > 0;

    /// <summary>
    /// A marked thing in the bag can be partly scrolled away, so its area is cut to the visible
    /// bag. Without a mark or a visible area the whole board counts.
    /// </summary>
    protected override Rect FocusArea => _marked is not { } item || AreaOf(item) is not { } area ? Area : item.Place == BagPlace.Bag ? area.Intersection(Bag) : area;

    protected override bool TakesPointer => true;

    protected override bool KeepsDrag => true;

    private float Top => Area.Y + NewStripHeight + 10f;

    private Rect Bag => new(Area.Right - ScrollBarWidth - (BagRules.Columns * Pitch) + CellGap, Top, (BagRules.Columns * Pitch) - CellGap, (ShownRows * Pitch) - CellGap);

    /// <summary>
    /// Two cells wide, in the row of the artefact's place and to the right of it.
    /// </summary>
    private Rect Bin => new(Area.X + Pitch, Top + (4f * Pitch), Cell + Pitch, Cell);

    /// <summary>
    /// With 10 rows it is (10 - 7) * 46 = 138; with 7 or fewer it is 0 and the bag doesn't scroll.
    /// </summary>
    private float MostScrolled => MathF.Max(0f, (_rules.Rows - ShownRows) * Pitch);

    /// <summary>
    /// Rolls must hold an entry for each item's id, as painting looks it up without a check. Mark,
    /// scroll position and a carried thing stay as they are.
    /// </summary>
    public void Show(BagRules rules, IReadOnlyList<BagItem> items, IReadOnlyDictionary<long, GearRoll> rolls)
    {
        (_rules, _items, _rolls) = (rules, items, rolls);
        Repaint();
    }

    public void Mark(BagItem? item)
    {
        _marked = item;
        Repaint();
    }

    /// <summary>
    /// The last match wins, as later things in the bag are painted over earlier ones. Cells that
    /// are scrolled out of the bag keep an area, so the pointer must also be inside the bag.
    /// </summary>
    public BagItem? ItemAt(Vector2 at) =>
        _items.LastOrDefault(i => AreaOf(i) is { } area && area.Contains(at) && (i.Place != BagPlace.Bag || Bag.Contains(at)));

    public string PlaceTextAt(Vector2 at) => Slots.FirstOrDefault(s => SlotArea(s.Place).Contains(at)).For ?? "";

    protected override Vector2 MeasureContent(Vector2 room) => new(WornWidth + (BagRules.Columns * Pitch), NewStripHeight + 10f + (ShownRows * Pitch));

    protected override void OnPointerDown(Vector2 at)
    {
        var item = ItemAt(at);
        Chosen?.Invoke(item);
        if (item is not null)
        {
            AudioManagerArchive.Instance.Play("Bag_02", 0.5f);
            // A worn place can be larger than its thing: 120 units down in the weapon's place is
            // cut to 88 for a thing of two cells. The pointer is stored here as well, because a
            // release without a drag needs it for DropPlace.
            var held = at - new Vector2(AreaOf(item)!.Value.X, AreaOf(item)!.Value.Y);
            (_carried, _pointer, _grabOffset) = (item, at, Vector2.Min(held, CarriedSize(item)));
        }
    }

    protected override void OnPointerDrag(Vector2 at, Vector2 by)
    {
        _pointer = at;
        Repaint();
    }

    protected override void OnPointerUp(Vector2 at)
    {
        if (_carried is not { } item)
        {
            return;
        }

        // Cleared before the callbacks, so that they already see IsCarrying as false.
        _carried = null;
        Repaint();
        if (Bin.Contains(at))
        {
            Thrown?.Invoke(item);
        }
        else if (DropPlace(item) is { } target && (target.Place, target.Cell) != (item.Place, item.Cell))
        {
            Moved?.Invoke(item, target.Place, target.Cell);
        }
    }

    protected override bool OnScroll(Vector2 by)
    {
        float before = _scrolled;
        _scrolled = Math.Clamp(_scrolled - by.Y, 0f, MostScrolled);
        Repaint();
        // False at either end, where clamping gives back the same value; the scroll then had no
        // effect here.
        return _scrolled != before;
    }

    protected override void OnFocus(bool on)
    {
        // Keyboard players need a starting point, while a focus that isn't shown leaves the choice
        // empty.
        if (on && Interface!.ShowsFocus && _marked is null)
        {
            Chosen?.Invoke(InOrder().FirstOrDefault());
        }
    }

    protected override bool OnKey(KeyPress key)
    {
        if (key.Key is Key.Enter or Key.KeypadEnter && _marked is not null)
        {
            Used?.Invoke();
            return true;
        }

        var way = key.Key switch
        {
            Key.Right => Vector2.UnitX,
            Key.Left => -Vector2.UnitX,
            Key.Down => Vector2.UnitY,
            Key.Up => -Vector2.UnitY,
            _ => Vector2.Zero,
        };
        if (way == Vector2.Zero)
        {
            return false;
        }

        if (Next(way) is not { } next)
        {
            // The focus leaves the board only with a new press of the up or down key.
            return way.X != 0f || key.IsRepeat;
        }

        Chosen?.Invoke(next);
        if (next.Place == BagPlace.Bag)
        {
            var area = AreaOf(next)!.Value;
            // Brings the thing into view: 20 units above the bag scroll by 20 towards the top, 30
            // below its edge by -30 towards the end.
            OnScroll(new Vector2(0f, MathF.Max(0f, Bag.Y - area.Y) - MathF.Max(0f, area.Bottom - Bag.Bottom)));
        }

        return true;
    }

    private BagItem? Next(Vector2 way)
    {
        // A marked thing beyond the shown new ones has no area to start from, so the search begins
        // at the first thing again.
        if (_marked is null || AreaOf(_marked) is not { } here)
        {
            return InOrder().FirstOrDefault();
        }

        // The lowest score wins: distance ahead plus three times the sideways gap, then the
        // shorter way. To the right, a single cell one column on and one row down scores 46 + 3 *
        // 4 = 58 and beats one straight ahead at 92; two rows down it scores 196 and loses. More
        // than 1 unit ahead is required, which also rules out the marked thing itself.
        return (from item in _items
                let to = AreaOf(item)
                where to is not null
                let apart = new Vector2(to.Value.X - here.X, to.Value.Y - here.Y)
                let ahead = Vector2.Dot(apart, way)
                where ahead > 1f
                let aside = way.X == 0f ? CellGap(here.X, here.Right, to.Value.X, to.Value.Right) : CellGap(here.Y, here.Bottom, to.Value.Y, to.Value.Bottom)
                orderby ahead + (3f * aside), apart.LengthSquared()
                select item).FirstOrDefault();

        // Distance between two ranges; 0 if they overlap.
        static float CellGap(float from, float to, float otherFrom, float otherTo) => MathF.Max(0f, MathF.Max(otherFrom - to, from - otherTo));
    }

    /// <summary>
    /// False sorts before true, so things outside the bag come first and the bag follows cell by
    /// cell.
    /// </summary>
    private List<BagItem> InOrder() => [.. _items.OrderBy(static i => i.Place == BagPlace.Bag).ThenBy(static i => i.Place).ThenBy(static i => i.Cell)];

    protected override void Paint(Painter painter, Style style)
    {
        // Comes before DropPlace, because the cell under a resting pointer changes with the scroll
        // position.
        ScrollAtEdges(painter);
        var target = _carried is { } item ? DropPlace(item) : null;
        // Only the refusal of this trial move is used, to choose the colours.
        string? refusal = _carried is null || target is null ? null : _rules.Move(_items, _carried.Id, target.Value.Place, target.Value.Cell).Refusal;
        PaintNew(painter, style);
        foreach (var (place, _, _, icon, _) in Slots)
        {
            var area = SlotArea(place);
            painter.Fill(area, Shade(place, target, refusal), 10f);
            if (_items.All(i => i.Place != place))
            {
                painter.Icon(icon, area.Center, 24f, Ink.WithAlpha(0.3f));
            }
        }

        painter.Fill(Bin, _carried is not null && Bin.Contains(_pointer) ? Bad : Free, 10f);
        painter.Icon("trash", Bin.Center, 24f, Ink.WithAlpha(0.5f));
        PaintBag(painter, target, refusal);
        foreach (var worn in _items.Where(static i => i.IsEquipped))
        {
            Paint(painter, worn, AreaOf(worn)!.Value);
        }

        // The thing in an occupied place hides the shade beneath it, so the hint is painted again
        // on top.
        if (target is { Place: not BagPlace.Bag } over && _items.Any(i => i != _carried && i.Place == over.Place))
        {
            PaintDropHint(painter, SlotArea(over.Place), refusal);
        }

        if (_carried is not null)
        {
            var size = CarriedSize(_carried);
            painter.PushLayer(Vector2.Zero, 0.85f);
            // Painted last to lie over everything else; isCarried lifts the rule that leaves the
            // carried thing out at its old place.
            Paint(painter, _carried, new Rect(_pointer.X - _grabOffset.X, _pointer.Y - _grabOffset.Y, size.X, size.Y), isCarried: true);
            painter.PopLayer();
        }
    }

    private void PaintNew(Painter painter, Style style)
    {
        painter.Fill(new Rect(Area.X, Area.Y, Area.Width, NewStripHeight), Free, 10f);
        if (_items.All(static i => i.Place != BagPlace.New))
        {
            painter.Icon("gift", new Vector2(Area.X + 30f, Area.Y + (NewStripHeight / 2f)), 24f, Ink.WithAlpha(0.3f));
        }

        var fresh = _items.Where(static i => i.Place == BagPlace.New).ToList();
        foreach (var item in fresh.Take(MostShownNew))
        {
            Paint(painter, item, AreaOf(item)!.Value);
        }

        // With 12 new things nine are shown and the text is "+3".
        if (fresh.Count > MostShownNew)
        {
            painter.Text($"+{fresh.Count - MostShownNew}", new Rect(Area.Right - Pitch, Area.Y, Cell, NewStripHeight), style, Ink, Align.Center);
        }
    }

    private void PaintBag(Painter painter, (BagPlace Place, int Cell)? target, string? refusal)
    {
        painter.PushClip(Bag);
        // Outside the bag carried is null, which switches off the shading and overlap hints below;
        // the 0 then has no meaning.
        var (carried, over) = target is { Place: BagPlace.Bag } place ? (_carried, place.Cell) : (null, 0);
        for (int cell = 0; cell < _rules.Cells; cell++)
        {
            var area = CellArea(cell, 1);
            if (painter.Sees(area))
            {
                painter.Fill(area, carried is not null && BagRules.Covers(carried.Kind, over, cell) ? refusal is null ? Good : Bad : Free, 8f);
            }
        }

        foreach (var inside in _items)
        {
            if (inside.Place != BagPlace.Bag)
            {
                continue;
            }

            var area = CellArea(inside.Cell, inside.Kind.Cells);
            Paint(painter, inside, area);
            // Marks the things that the carried one would cover, since their pictures hide the
            // shaded cells. The carried thing may overlap its own old cells.
            if (carried is not null && BagRules.Overlap(inside.Kind, inside.Cell, carried.Kind, over) && inside != carried)
            {
                PaintDropHint(painter, area, refusal);
            }
        }

        painter.PopClip();
        if (MostScrolled > 0f)
        {
            // With 14 rows the bar is half as high as the bag. Scrolled to the end, 322 of 644
            // units, it starts halfway and ends at the bag's bottom.
            float part = ShownRows / _rules.Rows;
            painter.Fill(new Rect(Bag.Right + 5f, Bag.Y + (Bag.Height * _scrolled / (_rules.Rows * Pitch)), 5f, Bag.Height * part), Ink.WithAlpha(0.3f), 2.5f);
        }
    }

    private void Paint(Painter painter, BagItem item, Rect area, bool isCarried = false)
    {
        if ((item == _carried && !isCarried) || !painter.Sees(area))
        {
            return;
        }

        var rarity = Rarities[_rolls[item.Id].Rarity];
        painter.Fill(area, GearPictures.BackgroundColor, 8f);
        var inner = new Rect(area.X + 3f, area.Y + 3f, area.Width - 6f, area.Height - 6f);
        // Reached only for things in sight, so pictures of things further down are requested once
        // they scroll into view.
        if (!_pictures.TryGetValue(item.Id, out var source))
        {
            _pictures[item.Id] = source = GearPictures.Of(Interface!.World, item.Kind);
        }

        if (Interface!.World.Get<PictureCache>().Find(source, out bool isBroken) is { } picture)
        {
            // Keeps the picture one wide to Cells high inside any area. For two cells, the
            // weapon's place has 36 by 128 inside and gives 36 by 72, while the strip has 36 by 36
            // and gives 18 by 36.
            float wide = MathF.Min(inner.Width, inner.Height / item.Kind.Cells);
            painter.Image(
                picture, new Rect(inner.Center.X - (wide / 2f), inner.Center.Y - (wide * item.Kind.Cells / 2f), wide, wide * item.Kind.Cells),
                new Rect(0f, 0f, 1f, 1f), Color.White, 5f);
        }
        else if (isBroken)
        {
            painter.Icon(Slots.FirstOrDefault(s => item.Kind.Fits(s.Place)).Icon ?? "potion", area.Center, 24f, Ink);
        }
        else
        {
            // The picture is neither here nor broken, so painting goes on until the cache has an
            // answer.
            painter.KeepMoving();
        }

        PaintRollBar(painter, area, 0f, _rolls[item.Id].Damage, Strong);
        PaintRollBar(painter, area, 6f, _rolls[item.Id].Critical, Lucky);
        if (_rolls[item.Id].Rarity > 0)
        {
            painter.Icon("gem", new Vector2(area.Right - 11f, area.Y + 11f), 14f, rarity);
        }

        painter.Border(area, item.Id == _marked?.Id ? Marked : rarity, 8f, item.Id == _marked?.Id ? 3f : 2f);
    }

    private static void PaintDropHint(Painter painter, Rect area, string? refusal) => painter.Fill(area, (refusal is null ? Good : Bad).WithAlpha(0.7f), 8f);

    private static void PaintRollBar(Painter painter, Rect area, float aside, int rolled, Color color)
    {
        const float Wide = 4f, Margin = 6f;
        float part = rolled / (float)GearRoll.HighestValue;
        // Rolls below a fifth of the highest value get no bar, and those above nine tenths a full
        // one. Half the value in a single cell gives (42 - 12) * 0.5 = 15 units.
        if (part >= 0.2f)
        {
            float high = (area.Height - (2f * Margin)) * (part > 0.9f ? 1f : part);
            painter.Fill(new Rect(area.X + Margin + aside, area.Bottom - Margin - high, Wide, high), color, Wide / 2f);
        }
    }

    /// <summary>
    /// Places that the carried thing doesn't fit keep the free colour even under the pointer; the
    /// other fitting ones get a faint hint.
    /// </summary>
    private Color Shade(BagPlace place, (BagPlace Place, int Cell)? target, string? refusal) =>
        _carried is null || !_carried.Kind.Fits(place) ? Free : target?.Place == place ? refusal is null ? Good : Bad : Color.Lerp(Free, Good, 0.45f);

    private (BagPlace Place, int Cell)? DropPlace(BagItem item)
    {
        foreach (var (place, _, _, _, _) in Slots)
        {
            if (SlotArea(place).Contains(_pointer))
            {
                return (place, 0);
            }
        }

        if (!Bag.Contains(_pointer))
        {
            return null;
        }

        // The thing's top cell counts, whichever part the pointer holds.
        float above = item.Place == BagPlace.New ? Cell / 2f : _grabOffset.Y;
        // The added half cell rounds to the nearest row: a top edge 24 units down gives 45 / 46,
        // row 0, and 25 gives row 1. For new things it cancels out, so the row under the pointer
        // counts. A top edge above the first row counts as row 0.
        var at = new Vector2(_pointer.X - Bag.X, MathF.Max(0f, _pointer.Y - above + (Cell / 2f) - Bag.Y + _scrolled));
        return (BagPlace.Bag, ((int)(at.Y / Pitch) * BagRules.Columns) + Math.Min((int)(at.X / Pitch), BagRules.Columns - 1));
    }

    /// <summary>
    /// Null just for new things beyond the shown ones. An area in the bag may lie outside the
    /// visible part.
    /// </summary>
    private Rect? AreaOf(BagItem item) => item.Place switch
    {
        BagPlace.Bag => CellArea(item.Cell, item.Kind.Cells),
        BagPlace.New => AreaOfNew(item.Id),
        _ => SlotArea(item.Place),
    };

    private Rect? AreaOfNew(long id)
    {
        // The number of new things before this one is its position in the strip.
        int turn = _items.Where(static i => i.Place == BagPlace.New).TakeWhile(i => i.Id != id).Count();
        return turn < MostShownNew ? new Rect(Area.X + 6f + (turn * Pitch), Area.Y + 6f, Cell, Cell) : null;
    }

    /// <summary>Places beside the bag can be larger than the thing.</summary>
    private Vector2 CarriedSize(BagItem item) => item.Place == BagPlace.New ? AreaOf(item)!.Value.Size : CellArea(0, item.Kind.Cells).Size;

    /// <summary>
    /// Cells are numbered row by row from 0. The integer division must come before the
    /// multiplication by Pitch, or things would slip between rows. Two cells are 2 * 46 - 4 = 88
    /// units high.
    /// </summary>
    private Rect CellArea(int cell, int cells) =>
        new(Bag.X + (cell % BagRules.Columns * Pitch), Bag.Y + (cell / BagRules.Columns * Pitch) - _scrolled, Cell, (cells * Pitch) - CellGap);

    /// <summary>
    /// Meant for places listed in Slots; any other finds the default entry with zero cells and so
    /// no usable area.
    /// </summary>
    private Rect SlotArea(BagPlace place)
    {
        var (_, at, cells, _, _) = Array.Find(Slots, s => s.Place == place);
        return new Rect(Area.X + (at.X * Pitch), Top + (at.Y * Pitch), Cell, (cells * Pitch) - CellGap);
    }

    private void ScrollAtEdges(Painter painter)
    {
        // Left of the bag lie the worn places, where a carried thing must not set the bag
        // scrolling.
        if (_carried is null || MostScrolled == 0f || _pointer.X < Bag.X)
        {
            return;
        }

        float way = _pointer.Y < Bag.Y + ScrollEdge ? -1f : _pointer.Y > Bag.Bottom - ScrollEdge ? 1f : 0f;
        // Scaled by the time since the last frame, so the speed doesn't hang on the frame rate:
        // 0.1 seconds move 36 units.
        float next = Math.Clamp(_scrolled + (way * ScrollUnitsPerSecond * Interface!.World.Time.RealDelta), 0f, MostScrolled);
        if (next != _scrolled)
        {
            _scrolled = next;
            // Keeps the bag moving under a pointer that rests at the edge, and ends by itself once
            // the limit is reached.
            painter.KeepMoving();
        }
    }
}
