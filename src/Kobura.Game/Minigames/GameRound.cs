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
/// One round of a party game on this machine. Its object stands in the middle of its ground and faces the finish. Chance and
/// movement must follow from shared values such as <see cref="Time"/> and <see cref="Dice"/>, so that all machines show the same.
/// </summary>
public abstract class GameRound : Component
{
    private const float LossSeconds = 3f;

    private const float FanfareSeconds = 2f;

    private const float CountdownBeatSeconds = 1.5f;

    private static readonly string[] CountdownSounds = ["One", "Two", "Three"];

    private static readonly Engagement Playing = new("plays a party game", Bars.Posture | Bars.Hands | Bars.Travelling, Bars.Travelling)
    {
        EndButton = "CANCEL",
        Refusal = "Finish the game first",
    };

    public const string LoserPose = "ai/Sitdown3";

    private static readonly Engagement Lost = new("has lost a party game", Bars.None, Bars.Walking | Bars.Posture | Bars.Hands | Bars.Spells)
    {
        Yields = static () => false, Refusal = "",
    };

    // Until this age a round counts as going on, as the players' messages may still be on their way.
    private const float LeastAgeSeconds = 3f;

    private const float MostOvertimeSeconds = 15f;

    private const float PlaceWaitSeconds = 1.5f;

    private const float StarHeight = 1.5f;

    private const float LeastWalkMetresPerSecond = 0.35f;

    private const int Nobody = -1;

    private const int StartColumns = 8;

    protected const int SpreadPlaces = 19;

    private readonly List<Component> _lent = [];

    private readonly List<int> _playersByPlace = [];

    private readonly RoundTally _tally = new();
    private SceneObject? _guest;
    private SceneObject? _ownThings;
    private bool _isPlaced, _isResultShown;
    private int _calledNumber;
    private float _age;

    private float _joinedAt;

    public PartyGame Game { get; internal set; } = null!;

    public GameField Field { get; internal set; } = null!;

    public int Ground { get; internal set; }

    /// <summary>Seconds since the end of the game's prelude; negative before.</summary>
    public float Time { get; private set; } = float.NegativeInfinity;

    /// <summary>The avatar of this machine's player while it plays; null for watchers, winners and losers.</summary>
    public SceneObject? Player { get; private set; }

    /// <summary>Whether this machine's player has joined and not yet returned to the lobby, also after a win or loss.</summary>
    public bool HasGuest => _guest is not null;

    public bool IsOver => _age > LeastAgeSeconds && _guest is null && (IsLongOver || !_playersByPlace.Exists(p => p != Nobody && Field.IsHere(p)));

    /// <summary>
    /// Whether this machine's player has blocked or hidden all known participants. Such a round isn't built until a visible player joins.
    /// </summary>
    internal bool IsHidden { get; set; }

    /// <summary>Whether a player whom the game needs has left. Then the others can start the next game at once.</summary>
    protected internal virtual bool IsBrokenOff => false;

    private bool IsLongOver => Time > Game.Seconds + MostOvertimeSeconds;

    private bool IsTimeUp => !Game.IsEndless && Time >= Game.Seconds - 1f;

    /// <summary>Null while this machine's player has no result.</summary>
    public bool? HasWon { get; private set; }

    public string TimeLeft => Game.IsEndless ? "∞" : $"{SecondsLeft / 60}:{SecondsLeft % 60:00}";

    public int SecondsLeft => (int)MathF.Ceiling(Math.Clamp(Game.Seconds - Time, 0f, Game.Seconds));

    public virtual string Hint => "";

    protected virtual string TimeIsUp => "The time is up";

    protected virtual int Caught => 0;

    /// <summary>Number of animals that a player can catch; 0 in games that don't count them.</summary>
    protected virtual int MostCaught => 0;

    /// <summary>The object that the player is shown the way to; null for none.</summary>
    public virtual SceneObject? Goal => null;

    /// <summary>If empty, the game's name is shown.</summary>
    public virtual string Score => "";

    /// <summary>Null for the usual colour of texts.</summary>
    public virtual Color? HintColor => null;

    public virtual bool SeesNothing => false;

    public virtual int CountedTo => 0;

    /// <summary>0 while none is called out.</summary>
    public int CountdownNumber => Time < 0f || Time >= LeadSeconds || LeadSeconds - Time > CountdownSounds.Length * CountdownBeatSeconds ? 0 : (int)MathF.Ceiling((LeadSeconds - Time) / CountdownBeatSeconds);

    public bool HasBegun => Time >= LeadSeconds;

    /// <summary>Time that players wait at their places. The last seconds are counted down.</summary>
    protected virtual float LeadSeconds => 0f;

    protected internal SharedDice Dice { get; internal set; } = null!;

    protected internal int Seed { get; internal set; }

    public string Bits => Dice.Bits;

    /// <summary>The time of the start, which identifies the round.</summary>
    protected internal double Start { get; internal set; }

    protected internal int StarterNumber { get; internal set; }

    /// <summary>Parent of all objects that only this machine's player sees. It is removed when that player leaves.</summary>
    protected SceneObject OwnThings => _ownThings ??= Object.AddChild("Things");

    protected int PlaceCount => _playersByPlace.Count;

    internal void Join(SceneObject avatar) => Engagements.Of(avatar).Begin(Playing with
    {
        Begins = () =>
        {
            (Player, _guest, _joinedAt) = (avatar, avatar, Time);
            PartySounds.Play(Game.AnnouncementSound);
            Tell(isIn: true);
        },
        Ends = Leave,
    });

    /// <summary>All machines learn in the same order who joins and leaves, so they assign the same places.</summary>
    internal void Note(int player, bool isIn)
    {
        int place = PlaceOf(player);
        if (isIn && place < 0)
        {
            int free = _playersByPlace.FindIndex(p => p == Nobody || !Field.IsHere(p));
            if (free < 0)
            {
                _playersByPlace.Add(player);
            }
            else
            {
                FreePlace(free);
                _playersByPlace[free] = player;
            }
        }
        else if (!isIn && place >= 0)
        {
            FreePlace(place);
        }

        if (isIn && IsHidden && !Field.IsHidden(player))
        {
            IsHidden = false;
            Build();
            Field.ClearGround(this);
        }
    }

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
            ResourceContainer.Instance.Make("AISplatterItem", "getStarSplatter", winner.Transform.Position + (Vector3.UnitY * StarHeight));
        }

        // When the time is up, one common result replaces these notices.
        if (!by.IsMe && !GameField.IsHidden(by) && !IsTimeUp && !AllStaticMemberVariable.SILENT_MODE)
        {
            World.Interface.Notice(end.HasWon ? $"\"{by.Player?.Name}\" has won" : LossMessage(by.Avatar, by.Player?.Name));
        }
    }

    private void ShowResult()
    {
        if (_isResultShown || _tally.Count < 2 || _playersByPlace.Exists(p => p != Nobody && Plays(p)) || AllStaticMemberVariable.SILENT_MODE)
        {
            return;
        }

        _isResultShown = true;
        if (HasWon is not null)
        {
            World.Interface.Report(_tally.Show(Game, MostCaught > 0), IsPast);
        }
        else
        {
            World.Interface.Notice(_tally.Show(Game, MostCaught > 0));
        }

        bool IsPast() => (Field.OwnRound is { } now && now != this) || World.Interface.Screen<GameChooser>() is not null;
    }

    internal bool Has(int player) => _playersByPlace.Contains(player);

    protected internal bool Plays(int player) => Has(player) && !_tally.Has(player);

    protected int PlaceOf(int player) => _playersByPlace.IndexOf(player);

    protected virtual string LossMessage(Avatar? who, string? name) => $"\"{name}\" is out";

    protected virtual void RemoveThingsOf(int player) { }

    /// <summary>Builds the game's objects as children of the round's object.</summary>
    protected abstract void Build();

    protected void Raise(string name, Model model, Vector3 at = default)
    {
        var it = Object.AddChild(name, at);
        ModelObjects.AddFixtures(it, model);
        StartRoutine(Show(() => MeshCutter.Cut(model, float.PositiveInfinity), meshes => ModelObjects.Show(it, meshes)));
    }

    /// <param name="draw">Draws the model in a given detail, from 2 (finest) to 0. Runs on a worker thread and may use only one finish.</param>
    protected void Raise(string name, Action<Model, int> draw, IEnumerable<(Vector3 At, float Yaw)> places)
    {
        SceneObject[] all = [.. places.Select(p => Object.AddChild(name, p.At, new Vector3(0f, p.Yaw, 0f)))];
        StartRoutine(Show(() => MeshCutter.FineToCoarse(draw), meshes => Array.ForEach(all, it => ModelObjects.ShowFineToCoarse(it, meshes))));
    }

    /// <summary>Runs every frame once the prelude is over, for players and watchers.</summary>
    protected virtual void Run(float seconds) { }

    protected internal virtual Vector3 StartOf(int place) => Transform.Point(new Vector3(MetresAside(place), 0.05f, -GameField.HalfGroundMetres - 1.3f - (place / StartColumns % 6 * 0.5f)));

    protected virtual Quaternion StartTurnOf(int place) => Transform.Rotation;

    protected static float MetresAside(int place) => (place % 2 == 0 ? 0.8f : -0.8f) * ((place % StartColumns + 1) / 2);

    protected static Vector3 Spread(int place)
    {
        place %= SpreadPlaces;
        if (place == 0)
        {
            return Vector3.Zero;
        }

        // Two rings lie around the middle, with six and twelve places.
        var (ring, number) = place < 7 ? (1, place - 1) : (2, place - 7);
        var (from, to) = (Way(number / ring), Way((number / ring) + 1));
        return Vector3.Lerp(from, to, (float)(number % ring) / ring) * (ring * 6.1f);

        static Vector3 Way(int corner) => Vector3.Transform(Vector3.UnitX, Angles.ToRotation(0f, corner * 60f, 0f));
    }

    /// <summary>Called when this machine's player has been put at the starting point.</summary>
    protected virtual void Begin(SceneObject player, int place) { }

    protected static bool Moves(SceneObject player) =>
        player.Get<CharacterBody>()?.WalkVelocity.Length() > LeastWalkMetresPerSecond
        || (player.Get<ThirdPersonCharacter>() is { } body && (body.getAnimatorValue("Jumping") || body.getAnimatorValue("ai/ForwardRoll1")));

    /// <summary>Adds a component to this machine's player until that player leaves the round.</summary>
    protected void Lend(Component thing) => _lent.Add(Player!.Add(thing));

    /// <summary>Runs every frame while this machine's player plays.</summary>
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
        if (Game.WinCounter is { } won)
        {
            QuessaStatistics.Instance.postStat(won);
        }

        _guest!.Get<ThirdPersonCharacter>()?.Cheer();
        FirstSight.Show("First win", _guest);
        StartRoutine(GoBack(Game.CheerSeconds, "Congratulations"));
    }

    /// <summary>Takes this machine's player out of the round without a notice.</summary>
    protected internal void EndPlaying()
    {
        Player = null;
        if (_guest is { IsDestroyed: false } guest)
        {
            Engagements.Of(guest).End(Playing);
        }
    }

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
        Engagements.Of(_guest!).Begin(Lost with { Begins = () => body?.setSpecialAnimationState(LoserPose, true), Ends = () => body?.setSpecialAnimationState(LoserPose, false) });
        StartRoutine(GoBack(LossSeconds, ""));
    }

    /// <summary>Builds the round at once, since messages about it may arrive in the same frame.</summary>
    protected override void OnWake()
    {
        if (!IsHidden)
        {
            Build();
        }
    }

    protected override void OnFrame(float seconds)
    {
        Time = (float)(Field.Now - Start) - Game.PreludeSeconds;
        _age += seconds;
        if ((int)_age != (int)(_age - seconds))
        {
            ForgetWhoIsGone();
            ShowResult();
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
            // A player who stands still isn't idle: standing still is part of some games.
            World.Input.MarkActive();
        }

        if (Time < 0f)
        {
            return;
        }

        if (CountdownNumber != _calledNumber)
        {
            _calledNumber = CountdownNumber;
            if (_calledNumber > 0 && Player is not null)
            {
                PartySounds.Play(CountdownSounds[_calledNumber - 1]);
            }
        }

        Run(seconds);
        if (Player is { IsDestroyed: false } player)
        {
            if (!_isPlaced)
            {
                int place = PlaceOf(player.Get<Avatar>()?.PlayerNumber ?? 0);
                if (place < 0 && Time < MathF.Max(0f, _joinedAt) + PlaceWaitSeconds)
                {
                    return;
                }

                (_isPlaced, place) = (true, place < 0 ? PlaceCount : place);
                Put(player, StartOf(place), StartTurnOf(place));
                Begin(player, place);
            }

            if (player.Get<ThirdPersonCharacter>() is { m_Flying: true })
            {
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
        yield return Wait.Seconds(FanfareSeconds);
        if (_guest is not null && call.Length > 0)
        {
            PartySounds.Play(call);
        }

        yield return Wait.Seconds(after - FanfareSeconds);
        if (_guest is not null)
        {
            EndPlaying();
            PartySounds.Play("GameStart0");
            if (HasWon == true && Game.WinCounter is not null)
            {
                RuneTasks.TellOfCollectableRunes(Field);
            }
        }
    }

    private IEnumerable<Wait> Show(Func<IReadOnlyList<PaintedMesh>> make, Action<IReadOnlyList<PaintedMesh>> show)
    {
        var meshes = Task.Run(make);
        yield return Wait.For(meshes);
        var arrival = World.Get<Graphics>().Preload([.. meshes.Result.Select(static m => (m.Mesh, (IReadOnlyList<Material>)[m.Finish.Material()]))]);
        yield return Wait.Until(() => arrival.IsReady);
        show(meshes.Result);
    }

    private void Tell(bool isIn) => World.Do(new PlayGame(Game.Number, Bits, Seed, Start, Ground, StarterNumber, isIn));

    private void ForgetWhoIsGone()
    {
        for (int i = 0; i < _playersByPlace.Count; i++)
        {
            if (_playersByPlace[i] != Nobody && !Field.IsHere(_playersByPlace[i]))
            {
                FreePlace(i);
            }
        }
    }

    private void FreePlace(int place)
    {
        int player = _playersByPlace[place];
        _playersByPlace[place] = Nobody;
        if (player != Nobody)
        {
            RemoveThingsOf(player);
        }
    }

    private void Leave()
    {
        if (Player is not null && _isPlaced && !IsDestroyed && !Field.IsDestroyed)
        {
            World.Interface.Notice(MostCaught > 0 ? $"You have left the game. Caught: {Caught}" : "You have left the game");
        }

        _lent.ForEach(static t => t.Destroy());
        _lent.Clear();
        _ownThings?.Destroy();
        _ownThings = null;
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

    internal void LeadOut(SceneObject avatar)
    {
        var (at, turn) = Field.LobbyPlace();
        Put(avatar, at, turn);
    }

    private void Put(SceneObject avatar, Vector3 place, Quaternion turn)
    {
        avatar.Transform.SetPositionAndRotation(place, turn);
        avatar.Get<CharacterBody>()?.WalkVelocity = Vector3.Zero;
        World.First<FollowCamera>()?.GoBehind(avatar.Transform);
    }
}
