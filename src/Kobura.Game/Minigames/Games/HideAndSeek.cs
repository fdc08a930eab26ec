using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Player;

namespace Kobura.Game.Minigames;

/// <summary>
/// Hide and seek: who starts it counts with closed eyes and then looks for all others. Each player's own game tells whether the
/// seeker has them in sight.
/// </summary>
public sealed class HideAndSeek : GameRound
{
    private const float Hiding = 30f;
    private const float Sight = 5f;

    // The seeker looks ahead: a little more than a quarter of a circle to each side.
    private const float Ahead = 0.1f;

    [Listed(Order = 20)]
    private static readonly PartyGame Rules = new(
        20, "Hide & Seek", "eye", "Who starts it counts and seeks. All others hide until the time is up.", 240f, null, static () => new HideAndSeek())
        { Call = "GameStart1", Play = "Hide & Seek", FewestPlayers = 2, SurvivorsWin = true };

    private int _hidden;

    public override bool SeesNothing => Seeks && Time is > 0f and < Hiding;

    public override string Hint => Time < Hiding ? (Seeks ? $"Count to {(int)Hiding}: {(int)Time}" : $"Hide! {(int)MathF.Ceiling(Hiding - Time)}")
        : Seeks ? $"{Others} left" : "Stay hidden!";

    private bool Seeks => Player?.Get<Avatar>()?.Player == Starter;

    protected override void Build() { }

    protected internal override Vector3 StartOf(int place) => Transform.Point(new Vector3(Aside(place), 0.05f, 0f));

    protected override void Begin(SceneObject player, int place)
    {
        if (Seeks)
        {
            Lend(new ClosedEyes());
        }
    }

    protected override void Play(SceneObject player, float seconds)
    {
        _hidden = Math.Max(_hidden, Others);
        if (Time < Hiding)
        {
            return;
        }

        if (!Seeks)
        {
            if (Avatar.Of(World, Starter) is { } seeker && IsSeen(player, seeker))
            {
                Lose($"\"{seeker.Name}\" has found you");
            }

            return;
        }

        if (_hidden == 0)
        {
            World.Interface.Notice("Nobody has hidden");
            EndPlaying();
        }
        else if (Others == 0)
        {
            Win();
        }
        else if (Time > Game.Seconds)
        {
            Lose("The time is up");
        }
    }

    private bool IsSeen(SceneObject player, Avatar seeker)
    {
        var (eyes, head) = (HeadOf(seeker.Object), HeadOf(player));
        return Vector3.Distance(eyes, head) < Sight
            && Vector3.Dot(seeker.Transform.Forward, Vector3.Normalize(head - eyes)) > Ahead
            && World.Get<PhysicsWorld>().CanSee(eyes, head, Layers.AllBut(AllStaticMemberVariable.Layer.NPCc, AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC));
    }

    private static Vector3 HeadOf(SceneObject who) => who.Get<Skeleton>()?["Head"]?.Position ?? who.Transform.Point(Vector3.UnitY);

    /// <summary>Who counts stands still until then, or until they have had enough of the game.</summary>
    private sealed class ClosedEyes : Component
    {
        private static readonly Engagement Counting = new("counts with closed eyes", Bars.None, Bars.Walking) { Yields = static () => false, Refusal = "" };

        private float _left = Hiding;

        protected override void OnWake() => Engagements.Of(Object).Begin(Counting);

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
