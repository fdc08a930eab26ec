/*
 * Runs a round on a bridge of glass panes, of which one in each row holds. Build asks the subclass
 * for the holding panes, then adds the colliders, the decks and the pool. In each physics step the
 * player's position is checked against the panes that can break, and a touch is sent as a
 * BreakPane. Break takes the pane out of the bridge and lets it fall, while Play decides the round
 * by height and distance. Unbroken panes are drawn together in shared meshes, so each break
 * redraws them.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Minigames;

/// <summary>
/// A bridge of glass panes in rows, high over a pool of soft balls. One pane of each row holds. The others break for all players when somebody steps
/// on them.
/// </summary>
public abstract class PaneBridge(PanePlan plan) : GameRound
{
    private const float BridgeHeight = 2.3f;
    private const float ColliderThickness = 0.12f;

    /// <summary>
    /// For this long a broken pane still hangs in place with its collider, before it drops.
    /// </summary>
    private const float CrackSeconds = 0.2f;

    private const float BrokenPaneSeconds = 5f;

    private const float FirstRowZ = -7.6f;
    private const float DeckLength = 2.6f;
    private const float HalfPoolWidth = 4.2f;
    private const float PoolFloorHeight = 0.1f;

    private const int BallCount = 320;

    // Feet on the edge of a beam mustn't touch the glass.
    private const float BeamRise = 0.04f;

    /// <summary>
    /// With beams, this much at both ends of a pane counts as standing on the beam.
    /// </summary>
    private const float FootholdMetres = 0.22f;

    private const float TouchMetres = 0.14f;

    private static readonly Material Glass = new("pane") { Transparent = true, Tint = Color.FromHex("#BFE9F6B0"), Gloss = 1f };
    private static readonly Material Milk = new("milk glass") { Tint = Palette.Sky };
    private static readonly Material Frame = new("frame") { Tint = Palette.White };

    private static readonly Color[] BallColors = [Palette.Rose, Palette.Mustard, Palette.Teal, Palette.Coral, Palette.White];

    /// <summary>
    /// Row by row: the pane at a row and column has the index row × Columns + column. Null means
    /// broken.
    /// </summary>
    private readonly SceneObject?[] _panes = new SceneObject?[plan.Rows * plan.Columns];
    /// <summary>
    /// Set by Build and not changed by a break, so Break and OnPhysicsStep must look at _panes as
    /// well.
    /// </summary>
    private readonly bool[] _breaks = new bool[plan.Rows * plan.Columns];

    private SceneObject? _wholePanes;
    private CautiousSteps? _steps;

    private float End => FirstRowZ + (plan.Rows * plan.RowSpacing);

    /// <summary>
    /// The last row's spacing ends half a row before End, and the deck begins 0.1 m further on. The
    /// line is thus 0.4 m onto the deck, so that a touch of its edge doesn't win yet.
    /// </summary>
    private float GoalLine => End - (plan.RowSpacing / 2f) + 0.5f;

    /// <summary>
    /// Eight places share a line, and each further line is 0.35 m behind. After six lines, at place
    /// 48, they start again at the front.
    /// </summary>
    protected internal override Vector3 StartOf(int place) =>
        Transform.Point(new Vector3(MetresAside(place) * 0.7f, BridgeHeight + 0.1f, FirstRowZ - (plan.RowSpacing / 2f) - 0.7f - (place / 8 % 6 * 0.35f)));

    protected Vector3 BesideStart => new(2.6f, BridgeHeight - 0.5f, FirstRowZ - (plan.RowSpacing / 2f) - (DeckLength / 2f) - 0.3f);

    internal void Break(int number, Doer by)
    {
        // Several players may report the same pane, so a pane that is already broken is passed
        // over, as are holding panes, numbers out of range and doers who aren't in the round.
        if (number < 0 || number >= _panes.Length || !_breaks[number] || _panes[number] is not { } pane || !(by.IsMe || Has(by.Player?.Number ?? 0)))
        {
            return;
        }

        // Must come before ShowWhole, which draws the panes still in the array.
        _panes[number] = null;
        // The numbers beside a pane can belong to another row. With two columns, pane 1 has 2
        // beside it, but 2 / 2 isn't 1 / 2, so it is skipped. The check for below 0 is needed as
        // well, because -1 / 2 is also 0.
        foreach (int beside in (ReadOnlySpan<int>)[number - 1, number + 1])
        {
            // The neighbours' colliders no longer reach over the gaps beside the broken pane, so that nobody can stand there.
            if (beside >= 0 && beside / plan.Columns == number / plan.Columns && _panes.ElementAtOrDefault(beside) is { } next)
            {
                next.Get<BoxCollider>()!.Size = new Vector3(plan.PaneMetres, ColliderThickness, plan.PaneMetres);
            }
        }

        ShowWhole();
        // The pane was only part of the shared meshes until now. It gets meshes of its own, drawn
        // round its own origin, so that it can move.
        Show(pane, [Vector3.Zero]);
        StartRoutine(Fall(pane));
        if (!by.IsMe && Player is not null && by.Player is { } player && !AllStaticMemberVariable.SILENT_MODE)
        {
            World.Interface.Notice($"\"{player.Name}\" has broken pane {number + 1}");
        }
    }

    /// <summary>Called once for each row, in order.</summary>
    protected abstract int ChooseHoldingPane(int row);

    /// <summary>Null if the pane has broken.</summary>
    protected SceneObject? PaneAt(int row, int column) => _panes[(row * plan.Columns) + column];

    /// <summary>
    /// The columns are centred on x = 0: two of them lie half a pane and half a gap to either side.
    /// The 0.06 is half the collider's thickness, which puts the top of the glass right at
    /// BridgeHeight.
    /// </summary>
    protected Vector3 MiddleOf(int row, int column) =>
        new((column - ((plan.Columns - 1) / 2f)) * (plan.PaneMetres + plan.PaneGapMetres), BridgeHeight - 0.06f, FirstRowZ + (row * plan.RowSpacing));

    protected override void Build()
    {
        Array.Fill(_breaks, true);
        for (int row = 0; row < plan.Rows; row++)
        {
            _breaks[(row * plan.Columns) + ChooseHoldingPane(row)] = false;
            for (int column = 0; column < plan.Columns; column++)
            {
                _panes[(row * plan.Columns) + column] = Pane(MiddleOf(row, column));
            }
        }

        _wholePanes = Object.AddChild("Panes");
        ShowWhole();
        if (plan.HasBeams)
        {
            AddBeams();
        }

        AddDeck(FirstRowZ - (plan.RowSpacing / 2f) - (DeckLength / 2f) - 0.1f, Palette.Teal);
        AddDeck(End - (plan.RowSpacing / 2f) + (DeckLength / 2f) + 0.1f, Palette.Coral);
        AddPool();
    }

    protected override void Play(SceneObject player, float seconds)
    {
        var at = Transform.InversePoint(player.Transform.Position);
        if (at.Y < BridgeHeight / 2f)
        {
            Lose("You have fallen off the bridge");
        }
        else if (at.Z > GoalLine)
        {
            Win();
        }
    }

    protected override void Begin(SceneObject player, int place) => Lend(_steps = new CautiousSteps(mayJump: !plan.HasBeams));

    /// <summary>Runs in each physics step, since a quick jumper can touch a pane and leave it between two frames.</summary>
    protected override void OnPhysicsStep(float seconds)
    {
        // Steps can run before Begin has lent _steps, or after the player's object is gone.
        if (Player is not { IsDestroyed: false } player || _steps is null)
        {
            return;
        }

        var at = Transform.InversePoint(player.Transform.Position);
        var ground = player.Get<CharacterBody>()?.Ground?.Object;
        for (int i = 0; i < _panes.Length; i++)
        {
            // Without beams, standing on the pane is enough, and IsOn also catches feet just above
            // it. With beams, the ground isn't asked, since the ends of a pane count as beam.
            if (_breaks[i] && _panes[i] is { } pane && (plan.HasBeams ? HasLeftBeam(pane, at) : pane == ground || IsOn(pane, at)))
            {
                _steps.HoldFeet();
                World.Do(new BreakPane(Start, i));
                return;
            }
        }
    }

    private bool IsOn(SceneObject pane, Vector3 at)
    {
        var off = at - pane.Transform.LocalPosition;
        // Heights are from the middle of the pane, whose top is 0.06 m higher. Feet up to 0.14 m
        // above the glass therefore count as touching.
        return IsNearest(off.X) && MathF.Abs(off.Z) < plan.PaneMetres / 2f && off.Y is > 0f and < TouchMetres + 0.06f;
    }

    private bool HasLeftBeam(SceneObject pane, Vector3 at)
    {
        var off = at - pane.Transform.LocalPosition;
        // Feet on a beam are 0.1 m above the pane's middle, which is within the height limit. Only
        // the shortened length tells beam from glass.
        return IsNearest(off.X) && MathF.Abs(off.Z) < (plan.PaneMetres / 2f) - FootholdMetres && off.Y is > 0f and < TouchMetres + 0.06f;
    }

    /// <summary>
    /// One border is included and the other isn't, so a player right between two columns touches
    /// one pane, not both.
    /// </summary>
    private bool IsNearest(float aside) => aside >= -(plan.PaneMetres + plan.PaneGapMetres) / 2f && aside < (plan.PaneMetres + plan.PaneGapMetres) / 2f;

    private SceneObject Pane(Vector3 at)
    {
        var pane = Object.AddChild("Pane", at);

        // The collider includes half of the gaps beside the pane, so that nobody falls between two panes.
        pane.Add<BoxCollider>(c => c.Size = new Vector3(plan.PaneMetres + plan.PaneGapMetres, ColliderThickness, plan.PaneMetres));
        return pane;
    }

    private void ShowWhole() => Show(_wholePanes!, [.. _panes.OfType<SceneObject>().Select(static p => p.Transform.LocalPosition)]);

    /// <summary>
    /// Draws panes at the given places below an object. Parts that exist already are kept and only
    /// get a new mesh, so ShowWhole can call this after each break. With no panes left, the mesh is
    /// null.
    /// </summary>
    private void Show(SceneObject on, IReadOnlyList<Vector3> panes)
    {
        Part("Glass", plan.DrawGlass, Glass, false);
        Part("Frame", plan.DrawFrame, Frame, true);
        Part("Underside", plan.DrawUnderside, Milk, false);

        void Part(string name, Action<Shapes.Draft, Vector3> draw, Material material, bool castsShadow)
        {
            var part = on.Find(name) ?? on.AddChild(name);
            var renderer = part.Get<MeshRenderer>() ?? part.Add<MeshRenderer>(r => (r.Material, r.CastsShadow) = (material, castsShadow));
            renderer.Mesh = panes.Count == 0 ? null : Shapes.Of(draft => panes.ToList().ForEach(at => draw(draft, at)), name);
        }
    }

    private IEnumerable<Wait> Fall(SceneObject pane)
    {
        yield return Wait.Seconds(CrackSeconds);
        PartySounds.Play("GlassCracking_1");
        pane.Get<BoxCollider>()!.BlocksPaths = false;
        // The body is what makes the pane fall, so it comes only after the pause.
        pane.Add<RigidBody>(static b => b.Mass = 3f);
        pane.Destroy(BrokenPaneSeconds);
    }

    private void AddBeams()
    {
        var beams = new Model();
        float half = plan.Columns * (plan.PaneMetres + plan.PaneGapMetres) / 2f;
        // There is one beam more than there are rows: half a spacing before each row, and one
        // after the last.
        for (int i = 0; i <= plan.Rows; i++)
        {
            float z = FirstRowZ + ((i - 0.5f) * plan.RowSpacing);
            var (least, most) = (new Vector3(-half, BridgeHeight - 0.14f, z - (plan.RowGapMetres / 2f)), new Vector3(half, BridgeHeight + BeamRise, z + (plan.RowGapMetres / 2f)));
            beams.Paint(i % 2 == 0 ? Palette.WoodLight : Palette.Wood).Block(least, most, 0.03f);
            beams.Solid(least, most);
        }

        Raise("Beams", beams);
    }

    private void AddPool()
    {
        var floor = new Model();
        floor.Paint(Palette.Sky, Finish.Airy).Block(new Vector3(-HalfPoolWidth, 0.03f, FirstRowZ - 1.4f), new Vector3(HalfPoolWidth, PoolFloorHeight, End), 0.02f);
        Raise("Pool", floor);

        // The balls are drawn as one patch, repeated in two columns. For a length of 10 m there
        // are 3 rows of 3.6 m each, and 320 / 3 / 2 = 53 balls in a patch, so 318 in all.
        int rows = (int)MathF.Ceiling((End - FirstRowZ) / HalfPoolWidth);
        float along = (End - FirstRowZ + 0.8f) / rows;
        int each = BallCount / rows / 2;
        Raise(
            "Balls",
            (model, detail) =>
            {
                for (int i = 0; i < each; i++)
                {
                    var ball = model.Paint(BallColors[i % BallColors.Length], Finish.Airy);
                    Action<Vector3, float, float> draw = detail switch { 2 => ball.SunkenBall, 1 => ball.FarSunkenBall, _ => ball.FarthestSunkenBall };
                    // The numbers depend on i alone, so each level of detail has its balls in the
                    // same places. Patches are alternately turned by 180 degrees, in a chequered
                    // pattern, which makes the repetition harder to see.
                    draw(new Vector3((Palette.Chance(i) - 0.5f) * 4f, 0.16f, (Palette.Chance(i + 500) - 0.5f) * along), 0.16f, PoolFloorHeight);
                }
            },
            Enumerable.Range(0, rows * 2).Select(i => (new Vector3(i % 2 == 0 ? -2f : 2f, 0f, FirstRowZ - 1.2f + (along * ((i / 2) + 0.5f))), (i + (i / 2)) % 2 * 180f)));
    }

    private void AddDeck(float z, Color color)
    {
        var deck = new Model();
        deck.Post(color, 0f, BridgeHeight - 0.3f, 0f, 5f, 0.3f, DeckLength, 0.06f);
        foreach (float x in (ReadOnlySpan<float>)[-2.2f, 2.2f])
        {
            deck.Post(Palette.White, x, 0f, -1f, 0.24f, BridgeHeight - 0.3f, 0.24f).Post(Palette.White, x, 0f, 1f, 0.24f, BridgeHeight - 0.3f, 0.24f);
        }

        // The solid ends at BridgeHeight, level with the glass, so that players can walk on
        // without a step.
        deck.Solid(new Vector3(-2.5f, BridgeHeight - 0.3f, -DeckLength / 2f), new Vector3(2.5f, BridgeHeight, DeckLength / 2f));
        Raise("Deck", deck, new Vector3(0f, 0f, z));
    }
}
