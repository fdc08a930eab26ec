using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;

namespace Kobura.Game.Minigames;

/// <summary>
/// One round of a party game, as this machine sees it: start, countdown, win or loss, and back to where the player was. What
/// a game builds lies below the round's object and goes with it. All that happens must follow from time and dice alone, so that it is
/// the same for all, also for who comes late and watches.
/// </summary>
public abstract class GameRound : Component
{
    private const float LossTime = 3f;

    // Seconds for each number that is called out.
    private const float Beat = 1.5f;

    private static readonly string[] Calls = ["One", "Two", "Three"];

    private static readonly Engagement Playing = new("plays a party game", Bars.Posture | Bars.Hands | Bars.Travelling, Bars.Travelling)
    {
        WayOut = "CANCEL",
        Refusal = "Finish the game first",
    };

    private static readonly Engagement Lost = new("has lost a party game", Bars.None, Bars.Walking | Bars.Posture | Bars.Hands | Bars.Spells) { Yields = static () => false, Refusal = "" };

    // Word of who plays may come a little after the start.
    private const float Grace = 3f;

    private readonly List<Component> _lent = [];
    private readonly HashSet<int> _players = [];
    private SceneObject? _guest;
    private Vector3 _from;
    private Quaternion _fromTurn;
    private bool _isPlaced;
    private int _called;
    private float _age;

    public PartyGame Game { get; internal set; } = null!;

    public GameField Field { get; internal set; } = null!;

    /// <summary>Seconds since all stand at the start; negative before.</summary>
    public float Time { get; private set; } = float.NegativeInfinity;

    /// <summary>The own player's avatar while it is in the game; null for who watches, has won or has lost.</summary>
    public SceneObject? Player { get; private set; }

    /// <summary>How it ended for the own player; null for who plays on or never joined.</summary>
    public bool? HasWon { get; private set; }

    public int SecondsLeft => (int)MathF.Ceiling(Math.Clamp(Game.Seconds - Time, 0f, Game.Seconds));

    /// <summary>What the player has to know now, such as "Stand still!".</summary>
    public virtual string Hint => "";

    /// <summary>Null for the usual colour of texts.</summary>
    public virtual Color? HintColor => null;

    /// <summary>The player has closed their eyes.</summary>
    public virtual bool SeesNothing => false;

    /// <summary>The number that is called out now, 0 for none.</summary>
    public int Call => Time < 0f || Time >= Lead ? 0 : Math.Clamp((int)MathF.Ceiling((Lead - Time) / Beat), 1, Calls.Length);

    /// <summary>Seconds after the start until the game itself begins; three numbers are called out before.</summary>
    protected virtual float Lead => 0f;

    protected internal SharedDice Dice { get; internal set; } = null!;

    protected internal int Seed { get; internal set; }

    internal double Start { get; set; }

    /// <summary>Number of the player who has started it.</summary>
    protected internal int Starter { get; internal set; }

    /// <summary>How many others are still in the game.</summary>
    protected int Others => _players.Count(p => p != Player?.Get<Avatar>()?.Player);

    /// <summary>Takes the own player into the game, as soon as nothing else holds them.</summary>
    internal void Join(SceneObject avatar) => Engagements.Of(avatar).Begin(Playing with
    {
        Begins = () =>
        {
            (Player, _guest, _from, _fromTurn) = (avatar, avatar, avatar.Transform.Position, avatar.Transform.Rotation);
            PartySounds.Play(Game.Call);
            World.Do(new PlayGame(Game.Number, true));
        },
        Ends = Leave,
    });

    /// <summary>A player of the room takes part, or is out.</summary>
    internal void Note(int player, bool isIn) => _ = isIn ? _players.Add(player) : _players.Remove(player);

    /// <summary>Makes what the game needs, below its object.</summary>
    protected abstract void Build();

    /// <summary>Every frame, from the start on, for players and watchers alike.</summary>
    protected virtual void Run(float seconds) { }

    /// <summary>Where a player begins; the number is theirs in the room.</summary>
    protected virtual Vector3 StartOf(int player) => Field.StartOf(player);

    /// <summary>The own player stands at the start, and the time runs.</summary>
    protected virtual void Begin(SceneObject player) { }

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
        AudioManagerArchive.Instance.playAudioSucess();
        PartySounds.Play("Congratulations");
        World.Interface.Notice("You have won. Congratulations!", Roles.Success);
        if (Game.Won is { } won)
        {
            QuessaStatistics.Instance.postStat(won);
        }

        _guest!.Get<ThirdPersonCharacter>()?.Laugh();
        StartRoutine(GoBack(Game.Cheering));
    }

    /// <summary>Takes the own player out without a word, as if they had never played.</summary>
    protected void EndPlaying()
    {
        if (_guest is { IsDestroyed: false } guest)
        {
            Engagements.Of(guest).End(Playing);
        }
    }

    protected void Lose()
    {
        if (Player is null)
        {
            return;
        }

        (Player, HasWon) = (null, false);
        PartySounds.Play("OhNo");
        World.Interface.Notice("You are out this time");
        var body = _guest!.Get<ThirdPersonCharacter>();
        Engagements.Of(_guest!).Begin(Lost with { Begins = () => body?.m_Die = true, Ends = () => body?.m_Die = false });
        StartRoutine(GoBack(LossTime));
    }

    protected override void OnStart() => Build();

    protected override void OnFrame(float seconds)
    {
        Time = (float)(Field.Now - Start) - Game.Prelude;
        _age += seconds;
        if (_age > Grace && _guest is null && !Field.HasAny(_players))
        {
            Field.End();
            return;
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
                _isPlaced = true;
                Put(player, StartOf(player.Get<Avatar>()?.Player ?? 0), Field.Transform.Rotation);
                Begin(player);
            }

            if (player.Get<ThirdPersonCharacter>() is { m_Flying: true })
            {
                // That would be too easy.
                player.Get<Flying>()?.Land();
            }

            Play(player, seconds);
        }

        if (Time > Game.Seconds)
        {
            if (Player is not null && !Game.IsEndless)
            {
                (Game.SurvivorsWin ? (Action)Win : Lose)();
            }
            else if (_guest is null)
            {
                Field.End();
            }
        }
    }

    protected override void OnDestroy() => EndPlaying();

    private IEnumerable<Wait> GoBack(float after)
    {
        yield return Wait.Seconds(after);
        EndPlaying();
    }

    /// <summary>Over, or the player has had enough: back to where they were.</summary>
    private void Leave()
    {
        _lent.ForEach(static t => t.Destroy());
        _lent.Clear();
        if (_guest is { IsDestroyed: false } guest)
        {
            if (Engagements.Of(guest) is var busy && busy.Does(Lost))
            {
                busy.End(Lost);
                guest.Get<ThirdPersonCharacter>()?.Laugh();
            }

            if (_isPlaced)
            {
                Put(guest, _from, _fromTurn);
            }
        }

        (Player, _guest, _isPlaced) = (null, null, false);
        if (!IsDestroyed && !Field.IsDestroyed)
        {
            World.Do(new PlayGame(Game.Number, false));
        }
    }

    /// <summary>Puts the avatar somewhere, with the player's view behind it.</summary>
    private void Put(SceneObject avatar, Vector3 place, Quaternion turn)
    {
        avatar.Transform.SetPositionAndRotation(place, turn);
        avatar.Get<CharacterBody>()?.Walk = Vector3.Zero;
        if (World.First<FollowCamera>() is { } view)
        {
            view.Turn(Angles.Difference(view.Transform.WorldAngles.Y, avatar.Transform.WorldAngles.Y));
        }
    }
}
