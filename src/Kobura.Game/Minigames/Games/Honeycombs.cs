using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Minigames;

/// <summary>
/// Sugar honeycombs: everybody gets a plate of sugar cells with a shape stamped into it, and chips away all cells around the shape
/// without breaking one of it. Each plate is its player's own.
/// </summary>
public sealed class Honeycombs : GameRound
{
    private const float Cell = 0.34f, Thick = 0.14f;
    private const float Reach = 0.75f;

    // Metres from the avatar to the cells that its pickaxe meets.
    private const float Arm = 2.2f;

    [Listed(Order = 2)]
    private static readonly PartyGame Rules = new(
        2, "Sugar honeycombs", "star", "Chip away all the pale cells, but leave the shape whole.", 600f, DoStats.SUGAR_CANDY, static () => new Honeycombs())
    {
        Cheering = 5f,
    };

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

    // The umbrella comes twice as often as the others.
    private static readonly string[] Shapes =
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

    private static readonly Mesh Hexagon = Engine.Shapes.Of(
        static d => d.Lathe(Vector3.Zero, [new(Cell * 0.97f, 0f), new(Cell * 0.97f, 0.1f), new(Cell * 0.86f, 0.14f), new(0f, 0.14f)], 6), "sugar");
    private static readonly Material Sugar = new("sugar") { Tint = Color.FromHex("#F3D6A0") };
    private static readonly Material Shape = new("burnt sugar") { Tint = Color.FromHex("#C9803F") };
    private static readonly Material Aimed = new("aimed sugar") { Tint = Color.FromHex("#FFF6E0"), Emission = Color.FromHex("#5A4A28") };

    private static readonly Material Danger = new("burnt sugar, aimed") { Tint = Color.FromHex("#E2604F") };

    private readonly List<(MeshRenderer Cell, bool IsShape)> _cells = [];
    private MeshRenderer? _aimed;
    private bool _isFar;
    private GameTool _tool = null!;

    public override string Hint => $"{_cells.Count(static c => !c.IsShape)} left";

    protected internal override Vector3 StartOf(int place) => PlateOf(place) - (Transform.Forward * 2.9f);

    protected override void Build() { }

    protected override void Begin(SceneObject player, int place)
    {
        var plate = Things.AddChild("Plate");
        plate.Transform.Position = PlateOf(place) + new Vector3(0f, 0.06f, 0f);
        string[] rows = Shapes[World.Random.Next(Shapes.Length)].Split('\n');
        for (int row = 0; row < rows.Length; row++)
        {
            // Two letters are as wide as a cell.
            for (int i = 0; i < rows[row].Length; i++)
            {
                if (rows[row][i] is not ('.' or '#'))
                {
                    continue;
                }

                bool stays = rows[row][i] == '#';
                var at = new Vector3((i - (rows.Length - 1)) * 0.5f, 0f, ((rows.Length / 2) - row) * 0.866f) * (Cell * 1.75f);
                var cell = plate.AddChild("Cell", at, new Vector3(0f, 30f, 0f))
                    .Add<MeshRenderer>(c => (c.Mesh, c.Material, c.CastsShadow) = (Hexagon, stays ? Shape : Sugar, false));
                _cells.Add((cell, stays));
            }
        }

        plate.Add<OnlyForPlayers>();
        Lend(new FromAbove());
        Lend(_tool = new GameTool("PICK_AXE", "Chip away", _ => Strike()));
    }

    /// <summary>The pointer chooses the cell; with a gamepad it is the one before the avatar. A blow meets what was chosen when it began.</summary>
    protected override void Play(SceneObject player, float seconds)
    {
        if (_tool.IsSwung && !World.Input.WasPressed("Strike"))
        {
            return;
        }

        int chosen = Pointed() ?? Nearest(_tool.Aim);
        _isFar = chosen >= 0 && Vector3.Distance(_cells[chosen].Cell.Transform.Position, player.Transform.Position) > Arm;
        Mark(_isFar ? -1 : chosen);
    }

    /// <summary>Side by side over the whole ground, so that nobody strikes into another's plate; in a crowd there are more between them.</summary>
    private Vector3 PlateOf(int place) => Transform.Point(Spread(place) + new Vector3(place / Spots * 2f, 0.02f, 0f));

    /// <summary>The cell under the pointer, below 0 for none; null while there is no pointer.</summary>
    private int? Pointed()
    {
        var (input, size) = (World.Input, World.Interface.Size);
        if (_cells.Count == 0 || input.HoldsPointer || input.IsPointerTaken || input.UsesGamepad || UIOptions.Instance.mainCamera1?.Object.Get<Camera>() is not { } eye)
        {
            return null;
        }

        var (from, way) = eye.Ray(input.PointerInView, size.X / size.Y);
        float down = _cells[0].Cell.Transform.Position.Y + Thick - from.Y;
        return way.Y < 0f ? Nearest(from + (way * (down / way.Y)), Cell * 1.12f) : -1;
    }

    private int Nearest(Vector3 at, float least = Reach)
    {
        int best = -1;
        for (int i = 0; i < _cells.Count; i++)
        {
            float away = Vector3.Distance(_cells[i].Cell.Transform.Position, at);
            (best, least) = away < least ? (i, away) : (best, least);
        }

        return best;
    }

    /// <summary>Shows which cell the next blow meets.</summary>
    private void Mark(int number)
    {
        var cell = number < 0 ? null : _cells[number].Cell;
        if (cell != _aimed)
        {
            if (_aimed is { IsDestroyed: false } old)
            {
                old.Material = _cells.Find(c => c.Cell == old).IsShape ? Shape : Sugar;
            }

            _aimed = cell;
            _aimed?.Material = _cells[number].IsShape ? Danger : Aimed;
        }
    }

    private void Strike()
    {
        int number = _cells.FindIndex(c => c.Cell == _aimed);
        if (Player is null || number < 0)
        {
            if (Player is not null && _isFar)
            {
                World.Interface.Notice("Too far away: go closer to that cell");
            }

            return;
        }

        var (cell, isShape) = _cells[number];
        PartySounds.Play("PickAxeCracking");
        ResourceContainer.Instance.Make("AISplatterItem", "getStarSplatter", cell.Transform.Position);
        _cells.RemoveAt(number);
        cell.Object.Destroy();
        if (isShape)
        {
            Lose("The shape is broken");
        }
        else if (_cells.All(static c => c.IsShape))
        {
            Win();
        }
    }

    /// <summary>Students walk round the plate.</summary>
    private sealed class OnlyForPlayers : Component
    {
        private static readonly Vector3 Size = new(6.4f, 2f, 6.4f);

        private Bounds _place;

        protected override void OnWake()
        {
            Object.Add<NavArea>(static a => a.Size = Size);
            _place = new Bounds(Transform.Position - (Size / 2f), Transform.Position + (Size / 2f));
            World.Get<Navigation>().Rebuild(_place);
        }

        protected override void OnDestroy() => World.Get<Navigation>().Rebuild(_place);
    }

    /// <summary>Only from there one sees the whole shape.</summary>
    private sealed class FromAbove : Component
    {
        private const float Steep = 42f;

        protected override void OnWake() => Look(Steep);

        protected override void OnDestroy() => Look(FollowCamera.Level);

        private void Look(float slope)
        {
            if (World.First<FollowCamera>() is { } view)
            {
                view.Slope = slope;
                view.LookAhead();
            }
        }
    }
}
