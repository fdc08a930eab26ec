/*
 * Holds what people do in company: choosing and saying lines, greeting, talking in turns and
 * hugging. ChatWith runs a whole meeting: it claims the friend, walks up, lets both speak
 * alternately through Chat, runs Hug if asked to, and satisfies needs of both. The claim also
 * keeps a lingering friend in place, because Linger goes on while somebody holds one.
 * FittingLineIndex picks the lines and remembers the last one on the Mind.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Places.Town;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage.Models;
using Kobura.Stage.People;

namespace Kobura.Game.Npc;

public static partial class Acts
{
    private const float LineSeconds = 3.4f;

    private const float HugSeconds = 2.9f;

    // Seconds of the step at the beginning of an embrace.
    private const float Step = 0.4f;

    private const float MostHeightDifferenceMetres = 0.1f;

    private const float CounterMetres = 1.5f;

    private static readonly string[] TalkMovements = ["talk", "talk-lively", "talk-quiet", "explain"];

    public static void LookAt(this Mind mind, Vector3 place) => mind.Object.Get<ThirdPersonCharacter>()?.TurnTo(place);

    public static string FittingLine(this Mind mind) => mind.FittingLineIndex() is >= 0 and var line ? mind.Habits.Lines[line].Text : "";

    /// <summary>
    /// Beside a counter whose goods haven't been described yet, the person says their first line,
    /// whatever its condition, and the counter is marked so that this happens once per counter.
    /// Otherwise, or if the person has no lines, it is any fitting line.
    /// </summary>
    public static string LineForPlayer(this Mind mind)
    {
        var counter = mind.World.All<Counter>().FirstOrDefault(c => !c.HasDescribedGoods && IsNear(c.Transform.Position, mind.Transform.Position, CounterMetres));
        if (counter is null || mind.Habits.Lines is not [var first, ..])
        {
            return mind.FittingLine();
        }

        counter.HasDescribedGoods = true;
        return first.Text;
    }

    /// <param name="line">Index of one of the person's own lines; null for any that fits.</param>
    public static void Chat(this Mind mind, int? line = null)
    {
        // Nothing is said unless the listener or some player's avatar is within earshot. Without
        // one, no line is picked either, so LastLineIndex stays as it was.
        if (SpeechBubbles.Listener(mind.World) is { } listener && IsNear(listener.Transform.Position, mind.Transform.Position, SpeechBubbles.EarshotMetres)
            || mind.World.All<Avatar>().Any(a => Vector3.Distance(a.Transform.Position, mind.Transform.Position) < SpeechBubbles.EarshotMetres))
        {
            mind.World.Do(new SayLine(mind.Object.Name, line ?? mind.FittingLineIndex()));
        }
    }

    /// <summary>If possible another line than the person said last; -1 if none fits.</summary>
    private static int FittingLineIndex(this Mind mind)
    {
        var scripts = DialogueManager.Instance.Lua.Scripts;
        int[] fitting = [.. Enumerable.Range(0, mind.Habits.Lines.Count).Where(i => mind.Habits.Lines[i].Holds(scripts))];
        // Leaves out the last line unless it is the only one that fits. With 0 and 2 fitting and 2
        // said last, 0 is chosen; with 2 alone, 2 is repeated.
        int[] others = [.. fitting.Where(i => i != mind.LastLineIndex)];
        fitting = others.Length > 0 ? others : fitting;
        // Stores the choice as well as returning it. If nothing fits, the memory becomes -1 too,
        // and the next choice is free.
        return mind.LastLineIndex = fitting.Length > 0 ? fitting[mind.World.Random.Next(fitting.Length)] : -1;
    }

    public static void Greet(this Mind mind, SceneObject whom, string words)
    {
        mind.LookAt(whom.Transform.Position);
        mind.Object.Get<Animator>()?.Play(Temper.Of(mind.Object).GreetingMovement);
        SpeechBubbles.Say(mind.Object, words);
    }

    /// <summary>
    /// Moves the person into the friend's arms by setting the position directly. It ends at once,
    /// without any movement, if there is too little room in front of the friend or if the two would
    /// stand at heights more than 0.1 m apart.
    /// </summary>
    public static IEnumerable<Wait> Hug(this Mind mind, Mind friend)
    {
        var (how, from) = (PairGames.Embracing, mind.Transform.Position);
        if (Surroundings.FreeMetres(friend.Object, friend.Transform.Forward, how.RoomMetres) < how.RoomMetres
            || MathF.Abs(how.Place(friend.Object, mind.Object).At.Y - friend.Transform.Position.Y) > MostHeightDifferenceMetres)
        {
            yield break;
        }

        // Walking is switched off, so that the last step doesn't show a walking movement.
        Component[] still = [mind.Object.Get<NavAgent>()!, mind.Object.Get<CharacterBody>()!, mind.Object.Get<PaceMeter>()!];
        Array.ForEach(still, static c => c.Enabled = false);
        var hands = mind.Object.Add<MeetingHands>(h => (h.Leader, h.How) = (friend.Object, how));
        try
        {
            mind.Object.Get<Animator>()?.Play(how.Movements.Companion);
            friend.Object.Get<Animator>()?.Play(how.Movements.Leader);
            // Breaks off as soon as the friend is destroyed or is no longer idle, for instance
            // because an urge or the player has called them away.
            for (float t = 0f; t < HugSeconds && friend is { IsDestroyed: false, IsIdle: true }; t += mind.World.Time.Delta)
            {
                var (at, turn) = how.Place(friend.Object, mind.Object);
                float nearer = how.ApproachMetresAt(t, friend.Object, mind.Object);
                // Slides from the old place to the partner's place during the first 0.4 s, so at
                // 0.2 s the person is halfway. Afterwards the factor stays 1 and the person
                // follows the computed place.
                mind.Transform.SetPositionAndRotation(Vector3.Lerp(from, at + (Vector3.Transform(Vector3.UnitZ, turn) * nearer), Math.Clamp(t / Step, 0f, 1f)), turn);
                yield return Wait.Frame;
            }
        }
        finally
        {
            hands.Destroy();
            Array.ForEach(still, static c => c.Enabled = true);
            // The position was changed while the agent was switched off, so the agent is set to
            // the place where the person now stands.
            mind.Object.Get<NavAgent>()!.Warp(mind.Transform.Position);
        }
    }

    /// <param name="from">The place from which the person talks; null for the nearest one beside the friend.</param>
    /// <param name="isHug">Whether the conversation ends with an embrace.</param>
    public static IEnumerable<Wait> ChatWith(this Mind mind, Mind friend, int lines, Vector3? from = null, bool isHug = false)
    {
        // Somebody else may already hold the friend. Then the routine ends before the try block,
        // so it doesn't release a claim that isn't its own.
        if (!Claims.TryTake(friend.Object, mind.Object))
        {
            yield break;
        }

        try
        {
            // Points from the friend to this person on the level, one metre long. The small offset
            // keeps Normalize from dividing by zero if both stand at the same spot.
            var way = Vector3.Normalize((mind.Transform.Position - friend.Transform.Position) with { Y = 0f } + new Vector3(0.001f, 0f, 0f));
            yield return Wait.Run(mind.WalkTo(from ?? friend.Transform.Position + way));
            for (int turn = 0; turn < lines && friend is { IsDestroyed: false, IsIdle: true }; turn++)
            {
                // Even turns belong to this person, odd ones to the friend. Four lines give two
                // each and take 4 * 3.4 = 13.6 s.
                var (speaker, listener) = turn % 2 == 0 ? (mind, friend) : (friend, mind);
                mind.LookAt(friend.Transform.Position);
                friend.LookAt(mind.Transform.Position);
                speaker.Object.Get<Animator>()?.Play(TalkMovements[mind.World.Random.Next(TalkMovements.Length)], blend: 0.4f);
                speaker.Chat();
                listener.Object.Get<Animator>()?.Play("listen", blend: 0.5f);
                yield return Wait.Seconds(LineSeconds);
            }

            // Checked again, since the friend may have left during the talk, or the walk may have
            // ended before this person got there.
            if (isHug && friend is { IsDestroyed: false, IsIdle: true } && IsNear(friend.Transform.Position, mind.Transform.Position, 1.5f))
            {
                yield return Wait.Run(mind.Hug(friend));
                mind.World.Do(new StudentSplash(mind.Object.Name, StudentSplash.Stars));
            }

            foreach (var needs in new[] { mind.Object.Get<Needs>(), friend.Object.Get<Needs>() })
            {
                needs?.Satisfy(Need.SOCIAL, strong: false);
                needs?.Satisfy(Need.LONELY, isHug);
            }
        }
        finally
        {
            // Runs on an early stop too; otherwise both could stay in a talking movement and the
            // friend would stay claimed.
            StopTalking(mind);
            StopTalking(friend);
            Claims.Leave(friend.Object, mind.Object);
        }
    }

    private static void StopTalking(Mind one)
    {
        // Resets the movement only if it still is one of this conversation and no engagement bars
        // talking, so a movement started by another activity isn't cut off.
        if (!one.IsDestroyed && one.Object.Get<Animator>() is { } animator && (animator.StateName() == "listen" || TalkMovements.Contains(animator.StateName()))
            && Engagements.Of(one.Object).Can(Bars.Talking))
        {
            animator.Play(PersonController.MovingState, blend: 0.5f);
        }
    }
}
