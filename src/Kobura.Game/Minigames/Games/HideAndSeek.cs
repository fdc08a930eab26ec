using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Models;
using Kobura.Stage.People;

namespace Kobura.Game.Minigames;

/// <summary>
/// Hide and seek: the player who starts the game counts with closed eyes and then looks for all others. Each player's own game decides whether
/// the seeker sees that player.
/// </summary>
public sealed class HideAndSeek : GameRound
{
    private const float HidingTime = 30f;

    private const float Sight = 5f, SightOfMoving = 12f;

    private const float Lag = 2f;

    private const float Range = 60f;

    private const float Grace = 10f;

    private const float Warm = 25f, Hot = 10f;

    private const float Ahead = 0.35f;

    // A glimpse through a gap doesn't count.
    private const float Glimpse = 0.4f;

    private const float Told = 6f;

    [Listed(Order = 20)]
    private static readonly PartyGame Rules = new(
        20, "Hide & Seek", "eye", "Who starts it counts and seeks. All others hide nearby and keep still until the time is up.", 240f, null, static () => new HideAndSeek())
    {
        Call = "GameStart1", Play = "Hide & Seek", FewestPlayers = 2, SurvivorsWin = true, NeedsSpeed = true,
    };

    private readonly List<Avatar> _hidden = [];
    private bool _isSought, _hasHidden;
    private float _astray, _seen;

    public override bool SeesNothing => Seeks && Time is > 0f and < HidingTime;

    public override int Counted => SeesNothing ? (int)Time : 0;

    public override string Hint => Time < HidingTime ? (Seeks ? $"Count to {(int)HidingTime}" : $"Hide! {(int)MathF.Ceiling(HidingTime - Time)}")
        : !Seeks ? $"\"{Avatar.Of(World, Starter)?.Name}\" is looking for you. Keep still!"
        : Time < HidingTime + Told ? "Seek! You find whom you see from near"
        : Nearest < Hot ? $"{_hidden.Count} left. Hot!"
        : Nearest < Warm ? $"{_hidden.Count} left. Warm"
        : $"{_hidden.Count} left. Cold";

    public override Color? HintColor => Seeks && Time > HidingTime && Nearest < Hot ? Palette.Red : null;

    protected internal override bool IsBrokenOff => !Has(Starter);

    private bool Seeks => Player?.Get<Avatar>()?.Player == Starter;

    private float Nearest => Player is { } seeker ? _hidden.Select(h => Vector3.Distance(h.Transform.Position, seeker.Transform.Position)).Append(float.MaxValue).Min() : 0f;

    protected override string WordOfLoss(Avatar? who, string? name) => Seeks && who is not null && Player is { } seeker
        && Vector3.Distance(who.Transform.Position, seeker.Transform.Position) < SightOfMoving + Lag ? $"You have found \"{name}\"" : base.WordOfLoss(who, name);

    protected override void Build() { }

    protected internal override Vector3 StartOf(int place) => Transform.Point(new Vector3(Aside(place), 0.05f, 0f));

    protected override void Begin(SceneObject player, int place)
    {
        if (Seeks)
        {
            Lend(new ClosedEyes());
        }
    }

    protected override void Run(float seconds)
    {
        foreach (Avatar avatar in World.Live<Avatar>())
        {
            if (Hides(avatar) && !_hidden.Contains(avatar))
            {
                _hidden.Add(avatar);
                _hasHidden = true;
            }
        }

        _hidden.FindAll(a => !Hides(a)).ForEach(Show);

        // Only watchers see the names of hidden players.
        if (HasGuest || HasWon is not null)
        {
            _hidden.ForEach(static a => a.Object.GetOrAdd<Hiding>());
        }
        else
        {
            _hidden.ForEach(static a => a.Object.Get<Hiding>()?.Destroy());
        }
    }

    protected override void Play(SceneObject player, float seconds)
    {
        // A seeker who is hidden from this player can't find them.
        if (Field.IsHidden(Starter))
        {
            World.Interface.Notice("Nobody seeks any more");
            EndPlaying();
            return;
        }

        _isSought |= Plays(Starter);
        if (_isSought && !Plays(Starter))
        {
            World.Interface.Notice("Nobody seeks any more");
            if (Time < HidingTime)
            {
                EndPlaying();
            }
            else
            {
                Win();
            }

            return;
        }

        // Invisibility is off for seekers and hiders.
        player.Get<Unseen>()?.Lift();
        if (!Seeks && IsAstray(player, seconds))
        {
            Lose("You have run too far away");
        }

        if (Time < HidingTime)
        {
            return;
        }

        if (!Seeks)
        {
            var seeker = Avatar.Of(World, Starter);
            _seen = seeker is not null && IsSeen(player, seeker, Moves(player) ? SightOfMoving : Sight) ? _seen + seconds : 0f;
            if (_seen > Glimpse)
            {
                Lose($"\"{seeker!.Name}\" has found you");
            }

            return;
        }

        if (!_hasHidden)
        {
            World.Interface.Notice("Nobody has hidden");
            EndPlaying();
        }
        else if (_hidden.Count == 0)
        {
            Win();
        }
        else if (Time > Game.Seconds)
        {
            Lose("The time is up");
        }
    }

    protected override void OnDestroy()
    {
        _hidden.ToList().ForEach(Show);
        base.OnDestroy();
    }

    private void Show(Avatar avatar)
    {
        _hidden.Remove(avatar);
        avatar.Object.Get<Hiding>()?.Destroy();
    }

    private bool Hides(Avatar avatar) => !avatar.IsDestroyed && avatar.Player != Starter && Plays(avatar.Player);

    private bool IsAstray(SceneObject player, float seconds)
    {
        bool wasNear = _astray == 0f;
        _astray = Vector3.Distance(player.Transform.Position, Transform.Position) > Range ? _astray + seconds : 0f;
        if (wasNear && _astray > 0f)
        {
            World.Interface.Notice($"Too far away: come back within {Grace} s");
        }

        return _astray > Grace;
    }

    private bool IsSeen(SceneObject player, Avatar seeker, float sight)
    {
        var (eyes, head) = (Person.HeadOf(seeker.Object), Person.HeadOf(player));
        return Vector3.Distance(eyes, head) < sight
            && Vector3.Dot(seeker.Transform.Forward, Vector3.Normalize(head - eyes)) > Ahead
            && World.IsInSight(eyes, head);
    }

    /// <summary>The seeker stands still, with the hands before the face, until the hiding time is over.</summary>
    private sealed class ClosedEyes : Component
    {
        private const string HidesFace = "ai/Embar2";

        private static readonly Engagement Counting = new("counts with closed eyes", Bars.None, Bars.Walking) { Yields = static () => false, Refusal = "" };

        private float _left = HidingTime;

        protected override void OnWake()
        {
            var body = Object.Get<ThirdPersonCharacter>();
            Engagements.Of(Object).Begin(Counting with
            {
                Begins = () => body?.setSpecialAnimationState(HidesFace, true),
                Ends = () => body?.setSpecialAnimationState(HidesFace, false),
            });
        }

        protected override void OnFrame(float seconds)
        {
            _left -= seconds;
            if (_left < 0f)
            {
                Engagements.Of(Object).End(Counting);
            }
        }

        protected override void OnDestroy() => Engagements.Of(Object).End(Counting);
    }
}
