/*
 * Runs a dice race over the EelBoard, in which a player's figure must reach the last field
 * exactly. Play watches the own player on the two pads and calls Throw; when the dice comes to
 * rest, Fall sends a MoveFigure with the current field and the eyes. Move applies such a move to
 * the figure of the player who made it, and the figure reports its resting field to Land, which
 * starts a jump or ends the round. The own figure exists only after the first move sent by Begin,
 * and until then no dice can be thrown.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Multiplayer;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Game.Social;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Models;

namespace Kobura.Game.Minigames;

/// <summary>All players see all figures. Each machine decides only whether its own player wins or loses.</summary>
public sealed class EelsAndEscalators : GameRound
{
    /// <summary>
    /// Measured from a pad's centre. The white rim is drawn 0.1 m wider, so its outermost edge
    /// doesn't count as the pad.
    /// </summary>
    private const float PadRadius = 0.85f;

    private const int MostExpertThrows = 10;

    private static readonly Vector3 ThrowPad = new(-1.6f, 0f, -8.6f), AutoThrowPad = new(1.6f, 0f, -8.6f);
    private static readonly Vector3 DicePlace = new(0f, 0.5f, -6.6f);

    private static readonly Vector3 BoardPlace = new(0f, 0.25f, -2.2f);

    private const float BoardDegrees = -30f;

    /// <summary>
    /// Texts and sounds share one index, so entries must stay in the same order in both arrays.
    /// Land picks the index with % 3, so all four arrays need three entries.
    /// </summary>
    private static readonly string[] EelTexts = ["I hate eels, come on!", "Oh no, eels again!", "Again eels… oh no!"];
    private static readonly string[] EelSongs = ["MiniGamesSound_0024_IHateEelsComeone", "MiniGamesSound_0022_OhNoEelsAgain", "MiniGamesSound_0023_AgainEelsOhNo"];
    private static readonly string[] EscalatorTexts = ["I love escalators!", "Yes, escalators!", "Yes, yes, yes, escalators!"];
    private static readonly string[] EscalatorSongs = ["MiniGamesSound_0027_ILoveEscalators", "MiniGamesSound_0025_YesEscalators", "MiniGamesSound_0026_YesYesYesEscalators"];
    /// <summary>
    /// Index is the number of eyes less one.
    /// </summary>
    private static readonly string[] Numbers =
    [
        "MiniGamesSound_0028_One", "MiniGamesSound_0029_Two", "MiniGamesSound_0030_Three", "MiniGamesSound_0031_Four", "MiniGamesSound_0032_Five",
        "MiniGamesSound_0033_Six",
    ];

    [Listed(Order = 3)]
    private static readonly PartyGame Rules = new(
        3, "Eels and escalators", "dice", "Step on the green pad to throw your dice. First to the end; beware of the dark field.",
        360f, DoStats.TUG_OF_WAR, static () => new EelsAndEscalators())
    {
        PrepareModels = Prepare,
    };

    private static readonly Prop Pads = new(static m =>
    {
        foreach (var (at, color) in (ReadOnlySpan<(Vector3, Color)>)[(ThrowPad, Palette.LeafLight), (AutoThrowPad, Palette.Sky)])
        {
            m.Paint(Palette.White, Finish.Airy).Lathe(at + new Vector3(0f, 0.05f, 0f), [new(PadRadius + 0.1f, 0f), new(PadRadius, 0.05f), new(0f, 0.05f)], 24);
            m.Paint(color, Finish.Glow).Lathe(at + new Vector3(0f, 0.1f, 0f), [new(PadRadius * 0.82f, 0f), new(0f, 0.01f)], 24);
        }
    });

    /// <summary>
    /// Keyed by player number; a doer without a player goes under 0.
    /// </summary>
    private readonly Dictionary<int, GameFigure> _figures = [];
    private SceneObject _board = null!;
    private BigDice _dice = null!;
    /// <summary>
    /// Stays null until a move of the own player has gone through Move. Throw and Fall do nothing
    /// before that.
    /// </summary>
    private GameFigure? _own;
    private BoardView _view = null!;
    private bool _isOnPad;
    private bool _isAutoThrow;
    private int _throws;
    private int _eels;
    private int _escalators;

    public override string Hint =>
        _dice.IsRolling ? "The dice is rolling"
        : _own?.IsMoving == true ? "Your figure is on its way"
        : _isAutoThrow ? ""
        : _isOnPad ? "Step off and on again" : "Step on the green pad";

    public override string Score => _throws > 0 ? $"Throws: {_throws}, escalators: {_escalators}, eels: {_eels}" : "";

    /// <summary>
    /// Drops moves of others who aren't in the round. A player's first move creates the figure,
    /// whichever field it starts from; later ones reuse it.
    /// </summary>
    internal void Move(Doer by, int from, int eyes)
    {
        int number = by.Player?.Number ?? 0;
        if (!by.IsMe && !Has(number))
        {
            return;
        }

        if (!_figures.TryGetValue(number, out var figure))
        {
            // Number and Owner are set in the callback because the figure's OnWake needs them for
            // its colour and name. A negative place is raised to 0, since the number also serves
            // as an index into the colours.
            _figures[number] = figure = _board.AddChild("Figure").Add<GameFigure>(f => (f.Number, f.Owner) = (Math.Max(0, PlaceOf(number)), by));
            figure.Arrived = field => Land(figure, by, field);
            // With 0 eyes the new figure is put on its field at once, so it doesn't slide in from
            // the board's origin.
            figure.Go(from, 0);
        }

        figure.Go(from, eyes);
        _own = by.IsMe ? figure : _own;
    }

    /// <summary>
    /// Players stand in rows of eight, 0.6 m apart, and after six rows it starts again at the
    /// front: place 9 gets 9 / 8 % 6 = 1 and Z = -11.2, place 48 is back at -10.6.
    /// </summary>
    protected internal override Vector3 StartOf(int place) => Transform.Point(new Vector3(MetresAside(place), 0.05f, -10.6f - (place / 8 % 6 * 0.6f)));

    protected override void Build()
    {
        // Figures become children of this tilted object, so their hops and the fields share one
        // set of local coordinates.
        _board = Object.AddChild("Board", BoardPlace, new(BoardDegrees, 0f, 0f));
        EelBoard.Build(_board);
        Pads.Build(Object.AddChild("Pads"));
        _dice = Object.AddChild("Dice", DicePlace).Add<BigDice>();
        _dice.Fell = Fall;
    }

    protected override void Begin(SceneObject player, int place)
    {
        World.Interface.Notice("On the blue pad your dice throws itself");
        Lend(_view = new BoardView(Transform));
        // A move of 0 eyes from field 0 puts the own figure on START.
        World.Do(new MoveFigure(Start, 0, 0));
    }

    protected override void RemoveThingsOf(int player)
    {
        if (_figures.Remove(player, out var figure))
        {
            figure.Object.Destroy();
        }
    }

    protected override void Play(SceneObject player, float seconds)
    {
        // Height is dropped, so a player who jumps above a pad still counts as on it.
        var at = Object.Transform.InversePoint(player.Transform.Position) with { Y = 0f };
        bool isOnPad = Vector3.Distance(at, ThrowPad) < PadRadius;
        bool isOnOther = Vector3.Distance(at, AutoThrowPad) < PadRadius;
        if (!isOnPad && !isOnOther)
        {
            _view.Close();
        }
        else if (player.Get<CharacterBody>()?.WalkVelocity == Vector3.Zero)
        {
            // Opens only once the player stands still, but then stays open while they walk about
            // on the pad. Open may be called every frame, because it does nothing while a view is
            // saved.
            _view.Open();
        }

        // This switch is never turned back, so the dice goes on throwing itself after the player
        // has left the pad.
        if (isOnOther && !_isAutoThrow)
        {
            _isAutoThrow = true;
            World.Interface.Notice("From now on your dice throws itself");
        }

        // True only in the frame in which the player enters the green pad, so standing there gives
        // one throw.
        bool steppedOn = isOnPad && !_isOnPad;
        if (steppedOn && !_isAutoThrow && (_dice.IsRolling || _own?.IsMoving == true))
        {
            World.Interface.Notice(_dice.IsRolling ? "The dice is still rolling" : "Wait until your figure has arrived");
            AudioManagerArchive.Instance.playImpactReputationLost();
        }
        else if (steppedOn || _isAutoThrow)
        {
            // With automatic throws this is reached every frame; the check in Throw holds it back
            // until dice and figure are at rest.
            Throw();
        }

        // Must come after the comparison above, which needs the value of the previous frame.
        _isOnPad = isOnPad;
    }

    private static void Prepare() => Array.ForEach([Pads, EelBoard.Board, BigDice.Shape], static p => p.Prepare());

    private void Throw()
    {
        if (!_dice.IsRolling && _own is { IsMoving: false })
        {
            // Counted when thrown, so a throw that turns out too high also counts towards the
            // expert limit.
            _throws++;
            PartySounds.Play(World.Random.Next(10) < 6 ? "MiniGamesSound_0035_TossTheDice" : "MiniGamesSound_0034_ThrowTheDice");
            _dice.Transform.SetPositionAndRotation(Object.Transform.Point(DicePlace), _dice.Transform.Rotation);
            _dice.Throw();
        }
    }

    private void Fall(int eyes)
    {
        if (Player is null || _own is null)
        {
            return;
        }

        PartySounds.Play(Numbers[eyes - 1]);
        AudioManagerArchive.Instance.playImpactReputationGained();
        MotionTextManager.Instance.instentiateTextWithMotion2DupperCenterFast($"Thrown: {eyes}", MotionTextManager.DoColor.Yellow, SILENT_MODE: false, 40);
        // The end needs an exact throw: from 43, a 3 reaches 46, while a 4 would give 47 and
        // leaves the figure where it is.
        if (_own.Field + eyes > EelBoard.End)
        {
            World.Interface.Notice("Too many, the figure stays where it is");
        }
        else
        {
            World.Do(new MoveFigure(Start, _own.Field, eyes));
        }
    }

    /// <summary>
    /// Runs for the figures of all players, but only the own figure changes counters or ends the
    /// round. It is called only where a move ends, so hopping across the dark field does no harm.
    /// After a jump it is called again with the target field, where JumpOf gives 0.
    /// </summary>
    private void Land(GameFigure figure, Doer by, int field)
    {
        int jump = EelBoard.JumpOf(field);
        bool isOwn = figure == _own;
        if (jump != 0)
        {
            // Derived rather than drawn at random, so machines with the same number of figures
            // choose the same line. Field 3 with two figures gives 5 % 3 = 2, the third text.
            int turn = (field + _figures.Count) % 3;
            Say(by, (jump < 0 ? EelTexts : EscalatorTexts)[turn], jump < 0 ? MotionTextManager.DoColor.Orange : MotionTextManager.DoColor.Green);

            if (isOwn)
            {
                PartySounds.Play((jump < 0 ? EelSongs : EscalatorSongs)[turn]);
                (_eels, _escalators) = jump < 0 ? (_eels + 1, _escalators) : (_eels, _escalators + 1);
            }

            figure.Glide(field + jump);
        }
        else if (isOwn && field == EelBoard.End && Player is not null)
        {
            Win();
            Count(_throws <= MostExpertThrows, DoStats.EelsAndEscalatorsExpert);
            Count(_eels == 0, DoStats.EelsAndEscalatorsNoEeelUsed);
            Count(_escalators == 0, DoStats.EelsAndEscalatorsNoLadderUsed);
        }
        else if (isOwn && field == EelBoard.TrapField)
        {
            Lose("You have lost: your figure has come to the dark field");
        }
    }

    /// <summary>
    /// Uses the chat if that screen exists and otherwise a bubble over the avatar; the colour
    /// matters only in the chat. With neither, nothing is said.
    /// </summary>
    private void Say(Doer by, string text, MotionTextManager.DoColor color)
    {
        if (World.Interface.Screen<CanvasChatManager>() is { } chat)
        {
            chat.Hear(by, World.Interface.Language?.Invoke(text) ?? text, $"{color}");
        }
        else if (by.Avatar is { IsDestroyed: false } avatar)
        {
            SpeechBubbles.Say(avatar.Object, text);
        }
    }

    private static void Count(bool earned, DoStats what)
    {
        if (earned)
        {
            QuessaStatistics.Instance.postStat(what);
        }
    }

    /// <summary>The camera for a player on a pad: it shows the whole board and the dice.</summary>
    private sealed class BoardView(Transform ground) : Component
    {
        private const float DistanceMetres = 4.1f, HeightMetres = 1.2f;

        /// <summary>
        /// The camera's values from before Open, or null while the view is closed. Saving them only
        /// once keeps the board's own values from being stored as the usual ones.
        /// </summary>
        private (float Distance, float Lift)? _usual;

        public void Open()
        {
            if (_usual is null && World.First<FollowCamera>() is { } view)
            {
                _usual = (view.WantedDistance, view.LiftMetres);
                (view.WantedDistance, view.LiftMetres) = (DistanceMetres, HeightMetres);
                view.SwingTo(ground.WorldAngles.Y);
            }
        }

        public void Close()
        {
            if (_usual is { } usual && World.First<FollowCamera>() is { } view)
            {
                (view.WantedDistance, view.LiftMetres) = usual;
            }

            _usual = null;
        }

        /// <summary>
        /// Gives the camera back even if the round ends while the player is still on a pad.
        /// </summary>
        protected override void OnDestroy() => Close();
    }
}
