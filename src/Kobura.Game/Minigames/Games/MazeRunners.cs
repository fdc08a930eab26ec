/*
 * Runs a round in which the player collects a coin from each dead end of a hedge maze. Build makes
 * the maze from the round's seed, joins its hedges into one model and lays the coins. Run spins
 * the coins that are left, and Play takes one when the player is near and wins the round with the
 * last. The list of coins is the only progress that is kept, and each player's game changes just
 * its own list.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Models;

namespace Kobura.Game.Minigames;

/// <summary>All players have the same maze, but each player has their own coins.</summary>
public sealed class MazeRunners(int side, float branches) : GameRound
{
    private const float MazeMetres = 23f;
    private const float HedgeHeight = 2f;
    private const float HedgeThickness = 0.36f;
    private const float GraspMetres = 0.8f;

    [Listed(Order = 9)]
    private static readonly PartyGame Rules = new(
        9, "Maze runners", "search", "Find the coins in all dead ends of the maze.", 300f, DoStats.MAZE_RUNNERS, static () => new MazeRunners(8, 0.1f))
    {
        AnnouncementSound = "MiniGamesSound_0036_MazeRunner", CheerSeconds = 5f, NeedsSpeed = true,
    };

    [Listed(Order = 10)]
    private static readonly PartyGame Insane = new(
        10, "Insane maze runners", "search", "Find all coins of a much larger maze. Take your time.",
        600f, DoStats.MAZE_RUNNERS_INSANE, static () => new MazeRunners(13, 0.25f))
    {
        AnnouncementSound = "MiniGamesSound_0037_MazeRunnerInsane", CheerSeconds = 5f, IsEndless = true,
    };

    private static readonly Mesh Coin = Shapes.Of(
        static d =>
        {
            d.Color = Palette.Mustard;
            d.Rod(new Vector3(0f, 0f, -0.035f), new Vector3(0f, 0f, 0.035f), 0.24f, 20);
            d.Color = Palette.Cream;
            d.Disc(new Vector3(0f, 0f, 0.037f), Vector3.UnitZ, 0.15f, 20);
            d.Disc(new Vector3(0f, 0f, -0.037f), -Vector3.UnitZ, 0.15f, 20);
        },
        "coin");

    /// <summary>
    /// Holds only the coins not yet found, so its count serves both the hint and the check for the
    /// win.
    /// </summary>
    private readonly List<Transform> _coins = [];

    public override string Hint => $"Coins left: {_coins.Count}";

    /// <summary>
    /// The maze keeps its outer size, so more cells mean narrower ways: 2.875 m with a side of 8,
    /// about 1.77 m with 13.
    /// </summary>
    private float CellMetres => MazeMetres / side;

    protected override void Build()
    {
        // Maze draws from this generator alone. The same seed, side and branches therefore give
        // the same maze to all players.
        var maze = new Maze(side, new Random(Seed), branches);
        var hedges = new Model();
        for (int x = 0; x < side; x++)
        {
            for (int y = 0; y < side; y++)
            {
                // Neighbouring cells share a hedge: each cell adds those to its right and ahead. Cells at the left and back edges also add the outer
                // hedges, except at the entrance.
                for (int way = 0; way < 4; way++)
                {
                    bool isMine = way < 2 || (way == 2 && x == 0) || (way == 3 && y == 0);
                    // The entrance is the back of the cell where Maze starts, at x = side / 2: 4
                    // with a side of 8.
                    if (isMine && !maze.IsOpen(x, y, way) && !(way == 3 && x == side / 2))
                    {
                        Hedge(hedges, PlaceOf(x, y), way, (x * 31) + (y * 7) + way);
                    }
                }
            }
        }

        Raise("Hedges", hedges);
        foreach (var place in maze.DeadEnds.Select(c => PlaceOf(c.X, c.Y)))
        {
            var coin = Object.AddChild("Coin", place + new Vector3(0f, 0.7f, 0f));
            coin.Add<MeshRenderer>(static r => (r.Mesh, r.Material) = (Coin, Finish.Matte.Material()));
            _coins.Add(coin.Transform);
        }
    }

    protected override void Run(float seconds)
    {
        foreach (var coin in _coins)
        {
            coin.LocalAngles = new Vector3(0f, Time * 120f, 0f);
        }
    }

    protected override void Play(SceneObject player, float seconds)
    {
        var at = player.Transform.Position;
        // The coin's height is replaced by the player's, so only the level distance counts and a
        // jump makes no difference. At most one coin is taken in a frame.
        if (_coins.Find(c => Vector3.Distance(c.Position with { Y = at.Y }, at) < GraspMetres) is not { } coin)
        {
            return;
        }

        // Run goes through this list in each frame, so a coin must leave it when its object is
        // destroyed.
        _coins.Remove(coin);
        coin.Object.Destroy();
        AudioManagerArchive.Instance.Play("effect_LightHighPitch");
        if (_coins.Count == 0)
        {
            Win();
        }
    }

    /// <summary>
    /// Centres the grid on the round's origin. With a side of 8, x = 0 gives (0.5 - 4) × 2.875 =
    /// -10.06 m, and x = 7 gives the same to the right.
    /// </summary>
    private Vector3 PlaceOf(int x, int y) => new((x + 0.5f - (side / 2f)) * CellMetres, 0f, (y + 0.5f - (side / 2f)) * CellMetres);

    private void Hedge(Model m, Vector3 cell, int way, int number)
    {
        bool isAcross = way % 2 == 1;
        var at = cell + (new Vector3(way == 0 ? 0.5f : way == 2 ? -0.5f : 0f, 0f, way == 1 ? 0.5f : way == 3 ? -0.5f : 0f) * CellMetres);
        // The extra thickness makes hedges overlap where they meet, so that no notch stays open at
        // the corners.
        var (wide, deep) = isAcross ? (CellMetres + HedgeThickness, HedgeThickness) : (HedgeThickness, CellMetres + HedgeThickness);
        m.Post(Palette.LeafDeep.Vary(number, 0.08f), at.X, 0f, at.Z, wide, HedgeHeight, deep, 0.1f);
        m.SolidPost(at, wide, HedgeHeight, deep);
        for (int i = 0; i < 2; i++)
        {
            float along = (Palette.Chance(number + (i * 50)) - 0.5f) * CellMetres * 0.8f;
            // Each side of the hedge gets one bud, 0.01 m out of the leaves. Height and colour
            // depend on the hedge's number alone, so both buds share them.
            var bud = at + (isAcross ? new Vector3(along, 0f, (i - 0.5f) * (HedgeThickness + 0.02f)) : new Vector3((i - 0.5f) * (HedgeThickness + 0.02f), 0f, along))
                + new Vector3(0f, 0.7f + (Palette.Chance(number) * 0.9f), 0f);
            m.Paint(number % 3 == 0 ? Palette.Rose : number % 3 == 1 ? Palette.White : Palette.Mustard).Ball(bud, 0.06f, 1);
        }
    }
}
