using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Economy;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Models;
using Kobura.Stage.Saves;

namespace Kobura.Game.Minigames;

/// <summary>
/// One round of a party game, as this machine sees it: start, countdown, win or loss, and back to the lobby. Its object stands in the middle of its
/// ground and looks to the finish; what a game builds lies below and goes with it. All that happens must follow from time and dice alone, so that it is
/// the same for all, also for latecomers who watch.
/// </summary>
public abstract class GameRound : Component
{
    /// <summary>Seconds from a loss to the way back to the lobby.</summary>
    private const float LossTime = 3f;

    // Seconds of the winner's tune, during which nobody speaks.
    private const float Fanfare = 2f;

    // Seconds for each number that is called out.
    private const float Beat = 1.5f;

    private static readonly string[] Calls = ["One", "Two", "Three"];

    private static readonly Engagement Playing = new("plays a party game", Bars.Posture | Bars.Hands | Bars.Travelling, Bars.Travelling)
    {
        WayOut = "CANCEL",
        Refusal = "Finish the game first",
    };

    // Losers only sit down. Leaning back on the hands looks as if they had fallen over.
    public const string SitsDown = "ai/Sitdown3";

    private static readonly Engagement Lost = new("has lost a party game", Bars.None, Bars.Walking | Bars.Posture | Bars.Hands | Bars.Spells)
    {
        Yields = static () => false, Refusal = "",
    };

    // Seconds after the start in which messages of players may still come.
    private const float Grace = 3f;

    /// <summary>Seconds after the end of the time until the round is removed.</summary>
    private const float Farewell = 15f;

    // Seconds to wait until the server has told the player's place.
    private const float SecondsForPlace = 1.5f;

    // Metres above a winner's feet where stars fly up.
    private const float Cheer = 1.5f;

    // Metres a second below which a player counts as standing.
    private const float Still = 0.35f;

    private const int Nobody = -1;

    // Players who stand side by side at the start.
    private const int Columns = 8;

    /// <summary>How many places <see cref="Spread"/> has.</summary>
    protected const int Spots = 19;

    private readonly List<Component> _lent = [];

    // The place of each player. A place is free at once when its player leaves.
    private readonly List<int> _places = [];

    private readonly RoundTally _tally = new();
    private SceneObject? _guest;
    private SceneObject? _things;
    private bool _isPlaced, _isConcluded;
    private int _called;
    private float _age;

    // When the own player came into it: busy ones come some seconds later.
    private float _joined;

    public PartyGame Game { get; internal set; } = null!;

    public GameField Field { get; internal set; } = null!;

    /// <summary>Number of its ground on the field.</summary>
    public int Ground { get; internal set; }

    /// <summary>Seconds since all stand at the start; negative before.</summary>
    public float Time { get; private set; } = float.NegativeInfinity;

    /// <summary>The own player's avatar while it is in the game; null for watchers, winners and losers.</summary>
    public SceneObject? Player { get; private set; }

    /// <summary>The own player is here: still in the game, or at its end.</summary>
    public bool HasGuest => _guest is not null;

    /// <summary>Nobody is in it any more, and its ground is free.</summary>
    public bool IsOver => _age > Grace && _guest is null && (IsLongOver || !_places.Exists(p => p != Nobody && Field.IsHere(p)));

    /// <summary>A blocked or hidden player has started it, and no other one has joined yet. Nothing of it is built.</summary>
    internal bool IsHidden { get; set; }

    /// <summary>A player whom the game needs has left. The others can start the next game at once.</summary>
    protected internal virtual bool IsBrokenOff => false;

    /// <summary>The ground is free for others. Players of an endless game play on, but only their own machine still shows it.</summary>
    private bool IsLongOver => Time > Game.Seconds + Farewell;

    private bool IsTimeUp => !Game.IsEndless && Time >= Game.Seconds - 1f;

    /// <summary>How it ended for the own player; null while they play, or if they never joined.</summary>
    public bool? HasWon { get; private set; }

    /// <summary>Such as "3:05".</summary>
    public string TimeLeft => Game.IsEndless ? "∞" : $"{SecondsLeft / 60}:{SecondsLeft % 60:00}";

    public int SecondsLeft => (int)MathF.Ceiling(Math.Clamp(Game.Seconds - Time, 0f, Game.Seconds));

    /// <summary>What the player has to know now, such as "Stand still!".</summary>
    public virtual string Hint => "";

    /// <summary>What players read who lose because the time is up.</summary>
    protected virtual string TimeIsUp => "The time is up";

    /// <summary>What the own player has caught, in games that count.</summary>
    protected virtual int Caught => 0;

    /// <summary>What somebody can catch at most; 0 where nothing is counted.</summary>
    protected virtual int MostCaught => 0;

    /// <summary>What the player would otherwise look for in vain; null for nothing.</summary>
    public virtual SceneObject? Goal => null;

    /// <summary>The score so far; empty for the game's name.</summary>
    public virtual string Score => "";

    /// <summary>Null for the usual colour of texts.</summary>
    public virtual Color? HintColor => null;

    /// <summary>The player has closed their eyes.</summary>
    public virtual bool SeesNothing => false;

    /// <summary>How far they have counted meanwhile.</summary>
    public virtual int Counted => 0;

    /// <summary>The number that is called out now, 0 for none.</summary>
    public int Call => Time < 0f || Time >= Lead || Lead - Time > Calls.Length * Beat ? 0 : (int)MathF.Ceiling((Lead - Time) / Beat);

    /// <summary>Whether the player can do yet what the hint says.</summary>
    public bool HasBegun => Time >= Lead;

    /// <summary>Seconds after the start until the game itself begins; three numbers are called out before.</summary>
    protected virtual float Lead => 0f;

    protected internal SharedDice Dice { get; internal set; } = null!;

    protected internal int Seed { get; internal set; }

    /// <summary>The dice that it began with.</summary>
    public string Bits => Dice.Bits;

    /// <summary>The moment when it began, which names it.</summary>
    protected internal double Start { get; internal set; }

    /// <summary>Number of its starter.</summary>
    protected internal int Starter { get; internal set; }

    /// <summary>Below it lies what only the own player sees. It goes when they do.</summary>
    protected SceneObject Things => _things ??= Object.AddChild("Things");

    /// <summary>The places that somebody has had, from 0 on.</summary>
    protected int Places => _places.Count;

    /// <summary>Takes the own player into the game, as soon as nothing else holds them.</summary>
    internal void Join(SceneObject avatar) => Engagements.Of(avatar).Begin(Playing with
    {
        Begins = () =>
        {
            (Player, _guest, _joined) = (avatar, avatar, Time);
            PartySounds.Play(Game.Call);
            Tell(isIn: true);
        },
        Ends = Leave,
    });

    /// <summary>A player of the room takes part, or is out. All hear it in the same order, so all games give the same places.</summary>
    internal void Note(int player, bool isIn)
    {
        int place = PlaceOf(player);
        if (isIn && place < 0)
        {
            int free = _places.FindIndex(p => p == Nobody || !Field.IsHere(p));
            if (free < 0)
            {
                _places.Add(player);
            }
            else
            {
                Forget(free);
                _places[free] = player;
            }
        }
        else if (!isIn && place >= 0)
        {
            Forget(place);
        }

        if (isIn && IsHidden && !Field.IsHidden(player))
        {
            IsHidden = false;
            Build();
            Field.MakeRoom(this);
        }
    }

    /// <summary>A player has won or lost. Each player's game tells that once.</summary>
    internal void Hear(EndGame end, Doer by)
    {
        int player = by.Player?.Number ?? 0;
        if (!by.IsMe && !Plays(player))
        {
            return;
        }

        _tally.Add(player, by.Player?.Name ?? "", end.HasWon, Math.Clamp(end.Caught, 0, MostCaught));
        if (end.HasWon && by.Avatar is { } winner)
        {
            ResourceContainer.Instance.Make("AISplatterItem", "getStarSplatter", winner.Transform.Position + (Vector3.UnitY * Cheer));
        }

        // When the time is up, that ends it for all, and they read it in one.
        if (!by.IsMe && !GameField.IsHidden(by) && !IsTimeUp && !AllStaticMemberVariable.SILENT_MODE)
        {
            World.Interface.Notice(end.HasWon ? $"\"{by.Player?.Name}\" has won" : WordOfLoss(by.Avatar, by.Player?.Name));
        }
    }

    /// <summary>
    /// Once it is over for several players, everybody reads who has won. Those who didn't play read it only for a moment.
    /// </summary>
    private void Conclude()
    {
        if (_isConcluded || _tally.Count < 2 || _places.Exists(p => p != Nobody && Plays(p)) || AllStaticMemberVariable.SILENT_MODE)
        {
            return;
        }

        _isConcluded = true;
        if (HasWon is not null)
        {
            World.Interface.Report(_tally.Show(Game, MostCaught > 0), IsPast);
        }
        else
        {
            World.Interface.Notice(_tally.Show(Game, MostCaught > 0));
        }

        bool IsPast() => (Field.Round is { } now && now != this) || World.Interface.Screen<GameChooser>() is not null;
    }

    /// <summary>Whether a player takes part, as far as this machine has heard.</summary>
    internal bool Has(int player) => _places.Contains(player);

    /// <summary>Whether a player has neither won nor lost yet.</summary>
    protected internal bool Plays(int player) => Has(player) && !_tally.Has(player);

    /// <summary>Which place a player has, the first one 0; below 0 for none.</summary>
    protected int PlaceOf(int player) => _places.IndexOf(player);

    /// <summary>What others read of a loser.</summary>
    protected virtual string WordOfLoss(Avatar? who, string? name) => $"\"{name}\" is out";

    /// <summary>Somebody has won, lost or left: takes away what was theirs.</summary>
    protected virtual void Gone(int player) { }

    /// <summary>Makes what the game needs, below its object.</summary>
    protected abstract void Build();

    /// <summary>Puts something on the ground. It shows some frames later, as soon as that holds up none: the game hasn't begun yet.</summary>
    protected void Raise(string name, Model model, Vector3 at = default)
    {
        var it = Object.AddChild(name, at);
        ModelObjects.AddFixtures(it, model);
        StartRoutine(Show(() => MeshCutter.Cut(model, float.PositiveInfinity), meshes => ModelObjects.Show(it, meshes)));
    }

    /// <summary>The same for what has many corners, and is drawn simpler from afar.</summary>
    /// <param name="name">Of its object.</param>
    /// <param name="draw">Draws it on a worker, in one finish and with a detail of 2, 1 and 0.</param>
    /// <param name="places">Where it is, and how far it's turned.</param>
    protected void Raise(string name, Action<Model, int> draw, IEnumerable<(Vector3 At, float Yaw)> places)
    {
        SceneObject[] all = [.. places.Select(p => Object.AddChild(name, p.At, new Vector3(0f, p.Yaw, 0f)))];
        StartRoutine(Show(() => MeshCutter.FineToCoarse(draw), meshes => Array.ForEach(all, it => ModelObjects.ShowFineToCoarse(it, meshes))));
    }

    /// <summary>Every frame, from the start on, for players and watchers alike.</summary>
    protected virtual void Run(float seconds) { }

    /// <summary>Where the player of a place begins: in rows of eight, from the middle outwards.</summary>
    protected internal virtual Vector3 StartOf(int place) => Transform.Point(new Vector3(Aside(place), 0.05f, -GameField.Half - 1.3f - (place / Columns % 6 * 0.5f)));

    /// <summary>Where the player of a place looks at first.</summary>
    protected virtual Quaternion TurnOf(int place) => Transform.Rotation;

    /// <summary>How far beside the middle somebody begins, the first in the middle.</summary>
    protected static float Aside(int place) => (place % 2 == 0 ? 0.8f : -0.8f) * ((place % Columns + 1) / 2);

    /// <summary>Places all over the ground, 6 m apart, for 19 players; the first in the middle.</summary>
    protected static Vector3 Spread(int place)
    {
        place %= Spots;
        if (place == 0)
        {
            return Vector3.Zero;
        }

        // Two rings around the middle, of six and of twelve.
        var (ring, number) = place < 7 ? (1, place - 1) : (2, place - 7);
        var (from, to) = (Way(number / ring), Way((number / ring) + 1));
        return Vector3.Lerp(from, to, (float)(number % ring) / ring) * (ring * 6.1f);

        static Vector3 Way(int corner) => Vector3.Transform(Vector3.UnitX, Angles.ToRotation(0f, corner * 60f, 0f));
    }

    /// <summary>The own player stands at the start of their place, and the time runs.</summary>
    protected virtual void Begin(SceneObject player, int place) { }

    /// <summary>Whether the player moves by their own doing. Being pushed doesn't count.</summary>
    protected static bool Moves(SceneObject player) =>
        player.Get<CharacterBody>()?.Walk.Length() > Still
        || (player.Get<ThirdPersonCharacter>() is { } body && (body.getAnimatorValue("Jumping") || body.getAnimatorValue("ai/ForwardRoll1")));

    /// <summary>Gives the own player something for this round, such as a tool.</summary>
    protected void Lend(Component thing) => _lent.Add(Player!.Add(thing));

    /// <summary>Every frame while the own player is in the game.</summary>
    protected virtual void Play(SceneObject player, float seconds) { }

    protected void Win()
    {
        if (Player is null)
        {
            return;
        }

        (Player, HasWon) = (null, true);
        World.Do(new EndGame(Start, HasWon: true, Caught));
        AudioManagerArchive.Instance.Play("TCG_Game_Victory");
        World.Interface.Notice("You have won. Congratulations!", Roles.Success);
        if (Game.Won is { } won)
        {
            QuessaStatistics.Instance.postStat(won);
        }

        _guest!.Get<ThirdPersonCharacter>()?.Cheer();
        FirstSight.Show("First win", _guest);
        StartRoutine(GoBack(Game.Cheering, "Congratulations"));
    }

    /// <summary>Takes the own player out without a word, as if they had never played.</summary>
    protected internal void EndPlaying()
    {
        Player = null;
        if (_guest is { IsDestroyed: false } guest)
        {
            Engagements.Of(guest).End(Playing);
        }
    }

    /// <param name="why">Tells the player what was wrong.</param>
    protected void Lose(string why)
    {
        if (Player is null)
        {
            return;
        }

        (Player, HasWon) = (null, false);
        World.Do(new EndGame(Start, HasWon: false, Caught));
        PartySounds.Play("OhNo");
        World.Interface.Notice(why);
        var body = _guest!.Get<ThirdPersonCharacter>();
        Engagements.Of(_guest!).Begin(Lost with { Begins = () => body?.setSpecialAnimationState(SitsDown, true), Ends = () => body?.setSpecialAnimationState(SitsDown, false) });
        StartRoutine(GoBack(LossTime, ""));
    }

    /// <summary>At once: what others do in it may be heard in the same moment.</summary>
    protected override void OnWake()
    {
        if (!IsHidden)
        {
            Build();
        }
    }

    protected override void OnFrame(float seconds)
    {
        Time = (float)(Field.Now - Start) - Game.Prelude;
        _age += seconds;
        if ((int)_age != (int)(_age - seconds))
        {
            ForgetWhoIsGone();
            Conclude();
        }

        if (IsOver)
        {
            Field.End(this);
            return;
        }

        if (IsHidden)
        {
            return;
        }

        if (HasGuest)
        {
            // Standing still is part of the game.
            World.Input.Touch();
        }

        if (Time < 0f)
        {
            return;
        }

        if (Call != _called)
        {
            _called = Call;
            if (_called > 0 && Player is not null)
            {
                PartySounds.Play(Calls[_called - 1]);
            }
        }

        Run(seconds);
        if (Player is { IsDestroyed: false } player)
        {
            if (!_isPlaced)
            {
                int place = PlaceOf(player.Get<Avatar>()?.Player ?? 0);
                if (place < 0 && Time < MathF.Max(0f, _joined) + SecondsForPlace)
                {
                    return;
                }

                // Without that word it is the next one. Their number in the room can be any, and some games build all places up to the player's.
                (_isPlaced, place) = (true, place < 0 ? Places : place);
                Put(player, StartOf(place), TurnOf(place));
                Begin(player, place);
            }

            if (player.Get<ThirdPersonCharacter>() is { m_Flying: true })
            {
                // That would be too easy.
                player.Get<Flying>()?.Land();
            }

            Play(player, seconds);
        }

        if (Time > Game.Seconds && Player is not null && !Game.IsEndless)
        {
            if (Game.SurvivorsWin)
            {
                Win();
            }
            else
            {
                Lose(TimeIsUp);
            }
        }
    }

    protected override void OnDestroy() => EndPlaying();

    private IEnumerable<Wait> GoBack(float after, string call)
    {
        yield return Wait.Seconds(Fanfare);
        if (_guest is not null && call.Length > 0)
        {
            PartySounds.Play(call);
        }

        yield return Wait.Seconds(after - Fanfare);
        if (_guest is not null)
        {
            EndPlaying();
            PartySounds.Play("GameStart0");
            if (HasWon == true && Game.Won is not null)
            {
                RuneTasks.TellOfWaiting(Field);
            }
        }
    }

    private IEnumerable<Wait> Show(Func<IReadOnlyList<PaintedMesh>> make, Action<IReadOnlyList<PaintedMesh>> show)
    {
        var meshes = Task.Run(make);
        yield return Wait.For(meshes);
        var arrival = World.Get<Graphics>().Bring([.. meshes.Result.Select(static m => (m.Mesh, (IReadOnlyList<Material>)[m.Finish.Material()]))]);
        yield return Wait.Until(() => arrival.IsReady);
        show(meshes.Result);
    }

    private void Tell(bool isIn) => World.Do(new PlayGame(Game.Number, Bits, Seed, Start, Ground, Starter, isIn));

    /// <summary>A player who leaves the room needs no message.</summary>
    private void ForgetWhoIsGone()
    {
        for (int i = 0; i < _places.Count; i++)
        {
            if (_places[i] != Nobody && !Field.IsHere(_places[i]))
            {
                Forget(i);
            }
        }
    }

    private void Forget(int place)
    {
        int player = _places[place];
        _places[place] = Nobody;
        if (player != Nobody)
        {
            Gone(player);
        }
    }

    /// <summary>Over, or the player has had enough: back to the lobby.</summary>
    private void Leave()
    {
        if (Player is not null && _isPlaced && !IsDestroyed && !Field.IsDestroyed)
        {
            World.Interface.Notice(MostCaught > 0 ? $"You have left the game. Caught: {Caught}" : "You have left the game");
        }

        _lent.ForEach(static t => t.Destroy());
        _lent.Clear();
        _things?.Destroy();
        _things = null;
        if (_guest is { IsDestroyed: false } guest)
        {
            if (Engagements.Of(guest) is var busy && busy.Does(Lost))
            {
                busy.End(Lost);
                guest.Get<ThirdPersonCharacter>()?.Laugh();
            }

            if (_isPlaced)
            {
                LeadOut(guest);
            }
        }

        (Player, _guest, _isPlaced) = (null, null, false);
        if (!IsDestroyed && !Field.IsDestroyed)
        {
            Field.ComeBack(hasLost: HasWon == false, needsRest: !IsBrokenOff);
            Tell(isIn: false);
        }
    }

    /// <summary>Puts the own player's avatar into the lobby.</summary>
    internal void LeadOut(SceneObject avatar)
    {
        var (at, turn) = Field.LobbyPlace();
        Put(avatar, at, turn);
    }

    /// <summary>Puts the avatar somewhere, with the player's view behind it.</summary>
    private void Put(SceneObject avatar, Vector3 place, Quaternion turn)
    {
        avatar.Transform.SetPositionAndRotation(place, turn);
        avatar.Get<CharacterBody>()?.Walk = Vector3.Zero;
        World.First<FollowCamera>()?.GoBehind(avatar.Transform);
    }
}
