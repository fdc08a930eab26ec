using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Multiplayer;
using Kobura.Game.Places.Building;

namespace Kobura.Game.Minigames;

/// <summary>
/// Glass stepping stones: a bridge of panes in pairs, high over a pool of soft balls. Of each pair one holds and the other breaks; the
/// shared dice says which, so who goes first finds out for all.
/// </summary>
public sealed class GlassBridge(GlassBridge.Plan plan) : GameRound
{
    private const float High = 2.3f;
    private const float Crack = 0.2f;
    private const float Gone = 5f;
    private const float First = -7.6f;
    private const float Deck = 2.6f;

    private static readonly Plan Wide = new(10, 1.6f, 0.16f);
    private static readonly Plan Narrow = new(9, 1.15f, 0.95f);

    [Listed(Order = 5)]
    private static readonly PartyGame Rules = new(
        5, "Glass stepping stones", "grid", "One pane of each pair holds. Cross without falling.", 220f, DoStats.GLASS_BRIDGE, static () => new GlassBridge(Wide));

    [Listed(Order = 6)]
    private static readonly PartyGame Harder = new(
        6, "Glass stepping stones, far apart", "jump", "The same with smaller panes, and you have to jump.", 220f, DoStats.GLASS_BRIDGE_v2, static () => new GlassBridge(Narrow));

    private static readonly Material Glass = new("pane") { Transparent = true, Tint = Color.FromHex("#BFE9F6B0"), Gloss = 1f };
    private static readonly Material Frame = new("frame") { Tint = Palette.White };

    private readonly SceneObject?[] _panes = new SceneObject?[plan.Pairs * 2];
    private readonly bool[] _breaks = new bool[plan.Pairs * 2];

    public override string Hint => "Which one holds?";

    private float End => First + (plan.Pairs * plan.Pitch);

    protected override Vector3 StartOf(int player) => Field.Transform.Point(new Vector3(GameField.Aside(player) * 0.8f, High + 0.1f, First - plan.Side - 0.9f - (player / 5 % 2 * 0.7f)));

    /// <summary>Lets a pane fall that can't hold anybody; nothing happens to the others.</summary>
    internal void Break(int number)
    {
        if (number >= 0 && number < _panes.Length && _breaks[number] && _panes[number] is { } pane)
        {
            _panes[number] = null;
            StartRoutine(Fall(pane));
        }
    }

    protected override void Build()
    {
        for (int pair = 0; pair < plan.Pairs; pair++)
        {
            // The first bit of each pair is thrown away, the second tells which pane breaks.
            Dice.Next();
            _breaks[(pair * 2) + (Dice.Next() ? 0 : 1)] = true;
            for (int side = 0; side < 2; side++)
            {
                _panes[(pair * 2) + side] = Pane(new Vector3((side - 0.5f) * (plan.Side + 0.35f), High - 0.06f, First + (pair * plan.Pitch)));
            }
        }

        AddDeck(First - (plan.Pitch / 2f) - (Deck / 2f) - 0.1f, Palette.Teal);
        AddDeck(End - (plan.Pitch / 2f) + (Deck / 2f) + 0.1f, Palette.Coral);
        var pool = new Model();
        pool.Paint(Palette.Sky, Finish.Airy).Block(new Vector3(-3.4f, 0.03f, First - 1.4f), new Vector3(3.4f, 0.1f, End), 0.02f);
        ReadOnlySpan<Color> colors = [Palette.Rose, Palette.Mustard, Palette.Teal, Palette.Coral, Palette.White];
        for (int i = 0; i < 260; i++)
        {
            var at = new Vector3((Palette.Chance(i) - 0.5f) * 6.4f, 0.16f, First - 1.2f + (Palette.Chance(i + 500) * (End - First + 0.8f)));
            pool.Paint(colors[i % colors.Length], Finish.Airy).Ball(at, 0.16f, 1);
        }

        ModelObjects.Show(Object.AddChild("Pool"), MeshCutter.Cut(pool, float.PositiveInfinity));
    }

    protected override void Play(SceneObject player, float seconds)
    {
        var at = Field.Transform.InversePoint(player.Transform.Position);
        if (at.Y < High / 2f)
        {
            Lose();
        }
        else if (at.Z > End - (plan.Pitch / 2f) + 0.5f)
        {
            Win();
        }
        else if (player.Get<CharacterBody>()?.Ground is { } ground && Array.IndexOf(_panes, ground.Object) is >= 0 and var number && _breaks[number])
        {
            World.Do(new BreakPane(Game.Number, number));
        }
    }

    private SceneObject Pane(Vector3 at)
    {
        var pane = Object.AddChild("Pane", at);
        pane.Add<MeshRenderer>(r => (r.Mesh, r.Material, r.CastsShadow) = (plan.Glass, Glass, false));
        pane.AddChild("Frame").Add<MeshRenderer>(r => (r.Mesh, r.Material) = (plan.Frame, Frame));
        pane.Add<BoxCollider>(c => c.Size = new Vector3(plan.Side, 0.12f, plan.Side));
        return pane;
    }

    private IEnumerable<Wait> Fall(SceneObject pane)
    {
        yield return Wait.Seconds(Crack);
        PartySounds.Play("GlassCracking_1");
        pane.Get<BoxCollider>()!.BlocksWay = false;
        pane.Add<RigidBody>(static b => b.Mass = 3f);
        pane.Destroy(Gone);
    }

    private void AddDeck(float z, Color color)
    {
        var deck = new Model();
        deck.Post(color, 0f, High - 0.3f, 0f, 5f, 0.3f, Deck, 0.06f);
        foreach (float x in (ReadOnlySpan<float>)[-2.2f, 2.2f])
        {
            deck.Post(Palette.White, x, 0f, -1f, 0.24f, High - 0.3f, 0.24f).Post(Palette.White, x, 0f, 1f, 0.24f, High - 0.3f, 0.24f);
        }

        deck.Solid(new Vector3(-2.5f, High - 0.3f, -Deck / 2f), new Vector3(2.5f, High, Deck / 2f));
        var it = Object.AddChild("Deck", new Vector3(0f, 0f, z));
        ModelObjects.Show(it, MeshCutter.Cut(deck, float.PositiveInfinity));
        ModelObjects.AddFixtures(it, deck);
    }

    /// <summary>How a bridge is laid out.</summary>
    /// <param name="Pairs">Of panes, one after the other.</param>
    /// <param name="Side">Of a pane, in metres.</param>
    /// <param name="Gap">To the next pair.</param>
    public sealed record Plan(int Pairs, float Side, float Gap)
    {
        internal float Pitch => Side + Gap;

        internal Mesh Glass { get; } = Shapes.Of(d => d.Block(new Vector3(-Side / 2f, -0.05f, -Side / 2f), new Vector3(Side / 2f, 0.05f, Side / 2f), 0.02f), "pane");

        internal Mesh Frame { get; } = Shapes.Of(
            d =>
            {
                for (int i = 0; i < 4; i++)
                {
                    float half = Side / 2f;
                    var (a, b) = i switch
                    {
                        0 => (new Vector3(-half, 0f, -half), new Vector3(half, 0f, -half)),
                        1 => (new Vector3(half, 0f, -half), new Vector3(half, 0f, half)),
                        2 => (new Vector3(half, 0f, half), new Vector3(-half, 0f, half)),
                        _ => (new Vector3(-half, 0f, half), new Vector3(-half, 0f, -half)),
                    };
                    d.Rod(a, b, 0.045f, 6);
                }
            },
            "frame");
    }
}
