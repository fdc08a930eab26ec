/*
 * Runs a walk through a hedge garden under the eyes of an owl. Build draws up the whole timetable
 * of moods in advance, and Run follows it by Time, setting the owl's mood and the sounds. Play
 * judges only the own player: it counts the gates passed in order, then grants the win at the
 * finish or the loss for moving while the owl looks. Gate supplies the positions for the hedges,
 * the goal markers and the outside, so what is drawn and where the player is led agree.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Minigames;

public sealed class GreenLight : GameRound
{
    private const float TurnSeconds = 2f;
    private const float LookSeconds = 4f;
    private const float VerseSeconds = 2f;

    private const float GoalLine = GameField.HalfGroundMetres + 0.4f;

    private const int HedgeCount = 8;

    private const float FirstHedgeZ = -12f;
    private const float HedgeSpacing = 3f;
    private const float HalfGardenWidth = 11.4f;
    private const float GateWidth = 2.2f;

    private const float HedgeHeight = 0.85f;
    // Too high to jump over.
    private const float ColliderHeight = 1.25f;

    /// <summary>
    /// Time allowed for coming to a halt after the owl begins to look.
    /// </summary>
    private const float MercySeconds = 0.35f;

    [Listed(Order = 1)]
    private static readonly PartyGame Rules = new(
        1, "Green light, red light", "eye", "Walk to the finish while the owl sings. When it looks, stand still.", 240f, DoStats.RED_LIGHT, static () => new GreenLight())
    {
        PrepareModels = Prepare,
    };

    private static readonly Prop Garden = new(static m =>
    {
        foreach (float x in (ReadOnlySpan<float>)[-HalfGardenWidth, HalfGardenWidth])
        {
            Hedge(m, new Vector3(x, 0f, FirstHedgeZ + (HedgeSpacing * (HedgeCount - 1) / 2f)), 0.4f, (HedgeSpacing * (HedgeCount - 1)) + 0.4f);
        }

        for (int i = 0; i < HedgeCount; i++)
        {
            var gate = Gate(i);
            float side = MathF.Sign(gate.X);
            // Fills the width except for the gate. With the gate on the right, the hedge is 20.6 m
            // wide around X = -1.1 and so runs from -11.4 to 9.2.
            Hedge(m, new Vector3(-side * GateWidth / 2f, 0f, gate.Z), (2f * HalfGardenWidth) - GateWidth, 0.4f);
            m.Rod(Palette.Navy, gate + new Vector3(-side * 1.1f, 0f, 0f), gate + new Vector3(-side * 1.1f, 2.3f, 0f), 0.035f, 6);
            m.Post(i % 2 == 0 ? Palette.Coral : Palette.Mustard, gate.X - (side * 0.75f), 1.85f, gate.Z, 0.7f, 0.42f, 0.03f);

            // Draws arrows on the side from which players come, with their tips towards the gate.
            // For a gate on the right, X goes from -8 to 8 in steps of 3.2, which makes six.
            for (float x = -side * 8f; MathF.Abs(x) < 9f; x += side * 3.2f)
            {
                var tip = new Vector3(x + (side * 0.3f), HedgeHeight * 0.55f, gate.Z - 0.23f);
                for (int up = -1; up <= 1; up += 2)
                {
                    m.Paint(Palette.White, Finish.Airy).Rod(tip, tip + new Vector3(-side * 0.28f, up * 0.24f, 0f), 0.05f, 5);
                }
            }
        }
    });

    /// <summary>
    /// Start times in rising order; a mood lasts until the next entry begins.
    /// </summary>
    private readonly List<(float At, OwlMood Mood)> _plan = [];
    private Voice? _song;
    private int _gatesPassed;
    private bool _isAtFinish;
    private Owl _owl = null!;
    private SceneObject[] _gates = [];
    /// <summary>
    /// Index into the plan, or -1 before the first entry applies. Mood then gives TurnsBack.
    /// </summary>
    private int _phase = -1;

    public override string Hint => Mood switch
    {
        OwlMood.Sings => "Walk!",
        OwlMood.TurnsRound => "Careful…",
        OwlMood.Looks => "Stand still!",
        _ => "Soon",
    };

    public override Color? HintColor => Mood switch { OwlMood.Sings => Palette.LeafDeep, OwlMood.Looks => Palette.Red, _ => null };

    public override SceneObject? Goal => Player is null ? null : _gatesPassed < HedgeCount ? _gates[_gatesPassed] : _owl.Object;

    /// <summary>Relative to the middle of the ground.</summary>
    public static IEnumerable<Vector3> Gates => Enumerable.Range(0, HedgeCount).Select(Gate);

    internal OwlMood Mood => _phase < 0 ? OwlMood.TurnsBack : _plan[_phase].Mood;

    protected override void Build()
    {
        Garden.Build(Object.AddChild("Garden"));
        _gates = [.. Gates.Select(gate => Object.AddChild("Gate", gate))];
        _owl = Object.AddChild("Owl", new Vector3(0f, 0f, GameField.HalfGroundMetres + 3.4f)).Add<Owl>();
        // One pass takes between 10 and 20 seconds, and passes are added whole, so the plan covers
        // the full game time. With pauses of 2 and 1 the owl sings at 0, turns at 2, looks at 4,
        // turns back at 9 and is done at 11. The order of the draws shapes the plan: an extra draw
        // would change what comes after it.
        for (float at = 0f; at < Game.Seconds;)
        {
            Add(OwlMood.Sings, PauseSeconds());
            Add(OwlMood.TurnsRound, TurnSeconds);
            Add(OwlMood.Looks, LookSeconds + PauseSeconds());
            Add(OwlMood.TurnsBack, TurnSeconds);
            for (int i = 0; i < 3; i++)
            {
                // Up to three extra verses run straight into the next pass, which also begins with
                // singing.
                if (Dice.Next())
                {
                    Add(OwlMood.Sings, VerseSeconds);
                }
            }

            void Add(OwlMood mood, float seconds)
            {
                _plan.Add((at, mood));
                at += seconds;
            }
        }
    }

    protected override void Run(float seconds)
    {
        // Gives -1 while Time is below the first start, which leaves the phase as it was at the
        // beginning.
        int now = _plan.FindLastIndex(p => p.At <= Time);
        if (now != _phase)
        {
            _phase = now;
            _owl.Mood = Mood;
            if (Player is not null && Mood != OwlMood.Sings)
            {
                PartySounds.Play(Mood == OwlMood.Looks ? "Robot1" : "Robot3");
            }
        }

        if (Player is null || Mood != OwlMood.Sings)
        {
            _song?.FadeOut(0.12f);
            _song = null;
        }
        else
        {
            // Starts the loop only if none is playing, so the song runs on across several singing
            // entries in a row.
            _song ??= PartySounds.Loop("RedLightGreenLight");
        }
    }

    protected override void OnDestroy()
    {
        // The loop would otherwise outlast the round.
        _song?.FadeOut(0.12f);
        base.OnDestroy();
    }

    protected override void Play(SceneObject player, float seconds)
    {
        var at = Transform.InversePoint(player.Transform.Position);
        // Number of hedge lines behind the player: Z = -13 gives 0, -11 gives 1 and -8.9 gives 2.
        int passed = (int)MathF.Ceiling((at.Z - FirstHedgeZ) / HedgeSpacing);

        // Only the next gate in order counts, and only between the side hedges. Whoever walks
        // round the garden gains nothing, and walking back loses nothing.
        _gatesPassed = MathF.Abs(at.X) < HalfGardenWidth && passed == _gatesPassed + 1 ? passed : _gatesPassed;
        bool wasAtFinish = _isAtFinish;
        _isAtFinish = at.Z > GoalLine;
        // The previous state limits the notice to once per crossing of the line.
        if (_isAtFinish && _gatesPassed < HedgeCount && !wasAtFinish)
        {
            World.Interface.Notice("Through the garden, please");
        }

        // Tested before the owl's look, so someone who crosses the line while being watched still
        // wins.
        if (_isAtFinish && _gatesPassed >= HedgeCount)
        {
            Win();
        }
        else if (Mood == OwlMood.Looks && Time - _plan[_phase].At > MercySeconds && Moves(player))
        {
            Lose("The owl has seen you move");
        }
    }

    private static void Prepare() => Array.ForEach([Garden, .. Owl.Props], static p => p.Prepare());

    /// <summary>
    /// Gates alternate between X = 10.3 and X = -10.3, so the player has to cross the garden
    /// between hedges.
    /// </summary>
    private static Vector3 Gate(int hedge) => new((hedge % 2 == 0 ? 1f : -1f) * (HalfGardenWidth - (GateWidth / 2f)), 0f, FirstHedgeZ + (hedge * HedgeSpacing));

    private static void Hedge(Model m, Vector3 at, float wide, float deep)
    {
        m.Post(Palette.LeafDeep.Vary((int)(at.Z * 3f), 0.06f), at.X, 0f, at.Z, wide, HedgeHeight, deep, 0.1f);
        m.SolidPost(at, wide, ColliderHeight, deep);
        float length = MathF.Max(wide, deep);
        for (int i = 0; i < length * 1.6f; i++)
        {
            // Spreads the tufts evenly along the longer side. At 20.6 m there are 33 of them, from
            // -10 to 10.
            float along = (i / 1.6f) + 0.3f - (length / 2f);
            var top = at + (wide > deep ? new Vector3(along, HedgeHeight, 0f) : new Vector3(0f, HedgeHeight, along));
            m.Paint(Palette.Leaf.Vary(i, 0.08f)).Ball(top, new Vector3(0.36f, 0.14f, 0.3f), 1);
            m.Paint(i % 2 == 0 ? Palette.Rose : Palette.Cream).Ball(top + new Vector3(0.1f, 0.12f, -0.12f), 0.05f, 0);
        }
    }

    /// <summary>
    /// Takes one draw for 1 second and two draws for 2 or 3 seconds.
    /// </summary>
    private float PauseSeconds() => !Dice.Next() ? 1f : Dice.Next() ? 3f : 2f;
}
