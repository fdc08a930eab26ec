/*
 * Runs a round in which the player who started it counts to thirty and then seeks the others. Run
 * keeps the list of avatars that are still hiding, and hints and results are read from it. Play
 * handles the own player: a hider tests whether the seeker's avatar sees them and reports their
 * own loss, while the seeker wins once the list has emptied. The seeker's game therefore never
 * decides that someone is found, and only words the message by distance.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Models;
using Kobura.Stage.People;

namespace Kobura.Game.Minigames;

/// <summary>Each player's own game decides whether the seeker sees that player.</summary>
public sealed class HideAndSeek : GameRound
{
    private const float HidingSeconds = 30f;

    private const float SightMetres = 5f, MovingSightMetres = 12f;

    /// <summary>
    /// Added to the longest sight when the seeker's game judges whether a loss was a find, because
    /// positions on two machines may differ a little.
    /// </summary>
    private const float LagMetres = 2f;

    private const float RangeMetres = 60f;

    private const float ReturnSeconds = 10f;

    private const float WarmMetres = 25f, HotMetres = 10f;

    /// <summary>
    /// Lets the seeker see about 70 degrees to either side of straight ahead.
    /// </summary>
    private const float AheadCosine = 0.35f;

    /// <summary>
    /// Sight must last this long without a break; a single frame out of view starts it again from
    /// 0.
    /// </summary>
    private const float LeastSightSeconds = 0.4f;

    private const float InstructionSeconds = 6f;

    [Listed(Order = 20)]
    private static readonly PartyGame Rules = new(
        20, "Hide & Seek", "eye", "Who starts it counts and seeks. All others hide nearby and keep still until the time is up.", 240f, null, static () => new HideAndSeek())
    {
        AnnouncementSound = "GameStart1", RoomPurpose = "Hide & Seek", FewestPlayers = 2, SurvivorsWin = true, NeedsSpeed = true,
    };

    private readonly List<Avatar> _hidden = [];
    /// <summary>
    /// Both flags stay set once they are true. They tell a seeker who has left from one who hasn't
    /// appeared yet, and a list emptied by finds from one that never had anybody in it.
    /// </summary>
    private bool _hasHadSeeker, _hasHidden;
    private float _astraySeconds, _seenSeconds;

    /// <summary>
    /// Covers the counting time only for the seeker; both limits are exclusive.
    /// </summary>
    public override bool SeesNothing => Seeks && Time is > 0f and < HidingSeconds;

    public override int CountedTo => SeesNothing ? (int)Time : 0;

    /// <summary>
    /// The cases are tested in order, so the later ones can assume that counting is over and that
    /// the own player seeks.
    /// </summary>
    public override string Hint => Time < HidingSeconds ? (Seeks ? $"Count to {(int)HidingSeconds}" : $"Hide! {(int)MathF.Ceiling(HidingSeconds - Time)}")
        : !Seeks ? $"\"{Avatar.Of(World, StarterNumber)?.Name}\" is looking for you. Keep still!"
        : Time < HidingSeconds + InstructionSeconds ? "Seek! You find whom you see from near"
        : NearestMetres < HotMetres ? $"{_hidden.Count} left. Hot!"
        : NearestMetres < WarmMetres ? $"{_hidden.Count} left. Warm"
        : $"{_hidden.Count} left. Cold";

    public override Color? HintColor => Seeks && Time > HidingSeconds && NearestMetres < HotMetres ? Palette.Red : null;

    protected internal override bool IsBrokenOff => !Has(StarterNumber);

    private bool Seeks => Player?.Get<Avatar>()?.PlayerNumber == StarterNumber;

    /// <summary>
    /// The added MaxValue keeps Min from failing on an empty list, and the hint then says cold.
    /// Without an own player the result is 0.
    /// </summary>
    private float NearestMetres => Player is { } seeker ? _hidden.Select(h => Vector3.Distance(h.Transform.Position, seeker.Transform.Position)).Append(float.MaxValue).Min() : 0f;

    /// <summary>
    /// The seeker is credited if the loser is within 12 + 2 = 14 m at that moment. Farther away,
    /// the loss had some other cause and gets the usual message.
    /// </summary>
    protected override string LossMessage(Avatar? who, string? name) => Seeks && who is not null && Player is { } seeker
        && Vector3.Distance(who.Transform.Position, seeker.Transform.Position) < MovingSightMetres + LagMetres ? $"You have found \"{name}\"" : base.LossMessage(who, name);

    protected override void Build() { }

    protected internal override Vector3 StartOf(int place) => Transform.Point(new Vector3(MetresAside(place), 0.05f, 0f));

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

        // FindAll returns a new list, so Show can remove entries from _hidden during the loop.
        _hidden.FindAll(a => !Hides(a)).ForEach(Show);

        // Only watchers see the names and speech bubbles of hidden players.
        if (HasGuest || HasWon is not null)
        {
            // Repeated every frame for the whole list; GetOrAdd keeps it from adding a second
            // component.
            _hidden.ForEach(static a => a.Object.GetOrAdd<Hiding>());
        }
        else
        {
            _hidden.ForEach(static a => a.Object.Get<Hiding>()?.Destroy());
        }
    }

    protected override void Play(SceneObject player, float seconds)
    {
        // The seeker is invisible to a player who has blocked them or hidden them in the players menu. That player can't take part.
        if (Field.IsHidden(StarterNumber))
        {
            World.Interface.Notice("Nobody seeks any more");
            EndPlaying();
            return;
        }

        _hasHadSeeker |= Plays(StarterNumber);
        // If the seeker leaves during the hiding time, the round ends without a result, since
        // nobody was sought yet. After that, those still playing win.
        if (_hasHadSeeker && !Plays(StarterNumber))
        {
            World.Interface.Notice("Nobody seeks any more");
            if (Time < HidingSeconds)
            {
                EndPlaying();
            }
            else
            {
                Win();
            }

            return;
        }

        // Asked for every frame, so an Unseen that begins in the middle of the round is ended as
        // well.
        player.Get<Unseen>()?.EndEarly();
        // Applies during the hiding time too, so nobody can use it to get out of range.
        if (!Seeks && IsAstray(player, seconds))
        {
            Lose("You have run too far away");
        }

        if (Time < HidingSeconds)
        {
            return;
        }

        if (!Seeks)
        {
            var seeker = Avatar.Of(World, StarterNumber);
            // Moving raises the distance at which the hider can be seen from 5 to 12 m.
            _seenSeconds = seeker is not null && IsSeen(player, seeker, Moves(player) ? MovingSightMetres : SightMetres) ? _seenSeconds + seconds : 0f;
            if (_seenSeconds > LeastSightSeconds)
            {
                // The seeker can't be null here, because the sum above is above 0 only if there is
                // one.
                Lose($"\"{seeker!.Name}\" has found you");
            }

            return;
        }

        // Must come before the test for an empty list, or a seeker without any opponents would win
        // at once.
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
        // Works on a copy, because Show removes from the list and ForEach fails when its list
        // changes.
        _hidden.ToList().ForEach(Show);
        base.OnDestroy();
    }

    private void Show(Avatar avatar)
    {
        _hidden.Remove(avatar);
        avatar.Object.Get<Hiding>()?.Destroy();
    }

    private bool Hides(Avatar avatar) => !avatar.IsDestroyed && avatar.PlayerNumber != StarterNumber && Plays(avatar.PlayerNumber);

    /// <summary>
    /// The sum also serves as a flag: 0 means within range, so the warning appears only when the
    /// limit is crossed. Coming back sets it to 0 and gives the full ten seconds again.
    /// </summary>
    private bool IsAstray(SceneObject player, float seconds)
    {
        bool wasNear = _astraySeconds == 0f;
        _astraySeconds = Vector3.Distance(player.Transform.Position, Transform.Position) > RangeMetres ? _astraySeconds + seconds : 0f;
        if (wasNear && _astraySeconds > 0f)
        {
            World.Interface.Notice($"Too far away: come back within {ReturnSeconds} s");
        }

        return _astraySeconds > ReturnSeconds;
    }

    /// <summary>
    /// Needs distance, direction and a free line between the heads; the line is tested only if the
    /// first two hold.
    /// </summary>
    private bool IsSeen(SceneObject player, Avatar seeker, float sight)
    {
        var (eyes, head) = (Person.HeadPosition(seeker.Object), Person.HeadPosition(player));
        return Vector3.Distance(eyes, head) < sight
            && Vector3.Dot(seeker.Transform.Forward, Vector3.Normalize(head - eyes)) > AheadCosine
            && World.IsInSight(eyes, head);
    }

    /// <summary>
    /// Holds the seeker in a counting engagement with a face pose for the hiding time.
    /// </summary>
    private sealed class ClosedEyes : Component
    {
        private const string FacePose = "ai/Embar2";

        private static readonly Engagement Counting = new("counts with closed eyes", Bars.None, Bars.Walking) { Yields = static () => false, Refusal = "" };

        /// <summary>
        /// Counts down by this component's own frames, not by the round's Time.
        /// </summary>
        private float _left = HidingSeconds;

        protected override void OnWake()
        {
            var body = Object.Get<ThirdPersonCharacter>();
            Engagements.Of(Object).Begin(Counting with
            {
                Begins = () => body?.setSpecialAnimationState(FacePose, true),
                Ends = () => body?.setSpecialAnimationState(FacePose, false),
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

        /// <summary>
        /// Ends the engagement too if the component goes before the count is over, so the player
        /// isn't left in the pose.
        /// </summary>
        protected override void OnDestroy() => Engagements.Of(Object).End(Counting);
    }
}
