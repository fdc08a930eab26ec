/*
 * Builds a plate of hexagonal cells from a text stamp and keeps track of which are chipped away.
 * OnWake turns each '.' and '#' into a cell; the cell's index in _cells is also its bit in
 * Chipped, and both the bits and the shape number are sent to other players in ShowPlate. Nearest
 * finds a cell, AimedCell highlights it and Chip removes it, while Show repeats the chips of
 * another player on a copy of the plate. Show has no effect before OnWake has filled _cells.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Saves;

namespace Kobura.Game.Minigames;

/// <summary>A plate of sugar cells with a stamped shape. Chipped cells disappear.</summary>
internal sealed class SugarPlate(int shape) : Component
{
    public const float CellRadius = 0.34f, Thickness = 0.14f;

    private const string Umbrella = """
            . . # . .
           . # # # # .
          . # # # # # .
         . # # # # # # .
        . # # # # # # # .
         . . . . # . . .
          . . . # . # .
           . . . # # .
            . . . . .
        """;

    // The umbrella is listed twice, so it is twice as likely as the others.
    private static readonly string[] Stamps =
    [
        """
            . . . . .
           . . # # . .
          . # # # # # .
         . # # # # # # .
        . . # # # # # . .
         . # # # # # # .
          . # # # # # .
           . . # # . .
            . . . . .
        """,
        """
            . . # . .
           . . # # . .
          . . # # # . .
         . . # # # # . .
        . . # # # # # . .
         . # # # # # # .
          # # # # # # #
           . . . . . .
            . . . . .
        """,
        Umbrella,
        """
            . . # . .
           . . # # . .
          # # # # # # #
         . # # # # # # .
        . . # # # # # . .
         . . # # # # . .
          . # # . # # .
           # . . . . #
            . . . . .
        """,
        Umbrella,
    ];

    private static readonly Mesh Hexagon = Shapes.Of(
        static d => d.Lathe(Vector3.Zero, [new(CellRadius * 0.97f, 0f), new(CellRadius * 0.97f, 0.1f), new(CellRadius * 0.86f, Thickness), new(0f, Thickness)], 6), "sugar");
    private static readonly Material Sugar = new("sugar") { Tint = Color.FromHex("#F3D6A0") };
    private static readonly Material Burnt = new("burnt sugar") { Tint = Color.FromHex("#C9803F") };
    private static readonly Material Aimed = new("aimed sugar") { Tint = Color.FromHex("#FFE36B"), Emission = Color.FromHex("#8A6A10") };
    private static readonly Material Danger = new("burnt sugar, aimed") { Tint = Color.FromHex("#E2604F") };

    /// <summary>
    /// Entries stay here after their cell is chipped, since removing one would shift the numbers of
    /// all later cells. Each stamp has 61 cells; more than 64 wouldn't fit into the bits of
    /// Chipped.
    /// </summary>
    private readonly List<(MeshRenderer Look, Vector3 At, bool IsShape)> _cells = [];
    private int _aimedCell = -1;

    public int Shape => shape;

    /// <summary>One bit for each cell, set if the cell is gone.</summary>
    public long Chipped { get; private set; }

    public int CellsToChip => _cells.Where((cell, i) => !cell.IsShape && !IsGone(i)).Count();

    /// <summary>Below 0 for none.</summary>
    public int AimedCell
    {
        get => _aimedCell;
        set
        {
            if (_aimedCell != value)
            {
                // The old cell gets its normal colour back before the new one is highlighted.
                // Paint ignores numbers below 0, so both steps also work for none.
                Paint(_aimedCell, Burnt, Sugar);
                _aimedCell = value;
                Paint(_aimedCell, Danger, Aimed);
            }
        }
    }

    public static int Draw(Random random) => random.Next(Stamps.Length);

    /// <summary>
    /// The constructor's number has to pass this test, because OnWake uses it as an index.
    /// ShowPlate checks numbers from other players with it.
    /// </summary>
    public static bool IsShape(int number) => number >= 0 && number < Stamps.Length;

    /// <summary>Below 0 if no cell is within <paramref name="least"/> metres.</summary>
    public int Nearest(Vector3 at, float least)
    {
        int best = -1;
        // The limit shrinks to the distance of the best cell so far, so one pass finds the
        // nearest. Chipped cells count as infinitely far, and a cell at exactly the limit isn't
        // taken.
        for (int i = 0; i < _cells.Count; i++)
        {
            float away = IsGone(i) ? float.MaxValue : Vector3.Distance(PlaceOf(i), at);
            (best, least) = away < least ? (i, away) : (best, least);
        }

        return best;
    }

    public bool IsOfShape(int cell) => cell >= 0 && _cells[cell].IsShape;

    public Vector3 PlaceOf(int cell) => Transform.Point(_cells[cell].At);

    /// <summary>Returns whether the cell belonged to the shape.</summary>
    public bool Chip(int cell)
    {
        // Must come before the cell is destroyed: otherwise the next change of the aim would paint
        // a cell that no longer exists.
        AimedCell = -1;
        Chipped |= 1L << cell;
        ResourceContainer.Instance.Make("AISplatterItem", "getStarSplatter", PlaceOf(cell));
        _cells[cell].Look.Object.Destroy();
        return _cells[cell].IsShape;
    }

    /// <summary>
    /// Only adds chips and never brings cells back, so a repeated or outdated message does no harm.
    /// The shift needs 1L, as an int would wrap around from cell 32 on.
    /// </summary>
    public void Show(long chipped)
    {
        for (int i = 0; i < _cells.Count; i++)
        {
            if ((chipped & (1L << i)) != 0 && !IsGone(i))
            {
                Chip(i);
            }
        }
    }

    protected override void OnWake()
    {
        string[] rows = Stamps[shape].Split('\n');
        for (int row = 0; row < rows.Length; row++)
        {
            for (int i = 0; i < rows[row].Length; i++)
            {
                // Spaces make no cell but count as columns, which shifts every other row by half a
                // cell. A carriage return at the end of a row is skipped too.
                if (rows[row][i] is '.' or '#')
                {
                    bool stays = rows[row][i] == '#';
                    // Neighbours in a row are two characters apart, so 2 × 0.5 × 0.595 = 0.595 m.
                    // Rows are 0.866 times that apart, which puts the diagonal neighbours at the
                    // same distance. Column 8 of the nine rows' text is the middle, with X = 0.
                    var at = new Vector3((i - (rows.Length - 1)) * 0.5f, 0f, ((rows.Length / 2) - row) * 0.866f) * (CellRadius * 1.75f);
                    var cell = Object.AddChild("Cell", at, new Vector3(0f, 30f, 0f))
                        .Add<MeshRenderer>(c => (c.Mesh, c.Material, c.CastsShadow) = (Hexagon, stays ? Burnt : Sugar, false));
                    _cells.Add((cell, at, stays));
                }
            }
        }
    }

    private bool IsGone(int cell) => (Chipped & (1L << cell)) != 0;

    private void Paint(int cell, Material shape, Material around)
    {
        if (cell >= 0)
        {
            _cells[cell].Look.Material = _cells[cell].IsShape ? shape : around;
        }
    }
}
