using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;

namespace Kobura.Game.Npc;

// What one does with others.
public static partial class Acts
{
    private const float PerLine = 3.4f;

    private static readonly string[] Speeches = ["talk", "talk-lively", "talk-quiet", "explain"];

    public static void LookAt(this Mind mind, Vector3 place) => mind.Object.Get<ThirdPersonCharacter>()?.TurnTo(place);

    /// <summary>One of its own lines.</summary>
    public static string AnyLine(this Mind mind) => mind.Habits.Lines[mind.World.Random.Next(mind.Habits.Lines.Count)];

    /// <summary>Says one of its own lines to others of its age, if a player is there to hear it.</summary>
    public static void Chat(this Mind mind)
    {
        if (SpeechBubbles.Listener(mind.World) is { } listener && IsNear(listener.Transform.Position, mind.Transform.Position, SpeechBubbles.Earshot)
            || mind.World.All<Avatar>().Any(a => Vector3.Distance(a.Transform.Position, mind.Transform.Position) < SpeechBubbles.Earshot))
        {
            mind.World.Do(new SayLine(mind.Object.Name, mind.World.Random.Next(mind.Habits.Lines.Count)));
        }
    }

    /// <summary>Turns to somebody, greets them in its own way and says something.</summary>
    public static void Greet(this Mind mind, SceneObject whom, string words)
    {
        mind.LookAt(whom.Transform.Position);
        mind.Object.Get<Animator>()?.Play(Temper.Of(mind.Object).Greeting);
        SpeechBubbles.Say(mind.Object, words);
    }

    /// <summary>Goes to somebody who has time, or to where they can be spoken to. They take turns; who is spoken to listens.</summary>
    public static IEnumerable<Wait> ChatWith(this Mind mind, Mind friend, int lines, Vector3? from = null)
    {
        if (!Claims.Take(friend.Object, mind.Object))
        {
            yield break;
        }

        try
        {
            var way = Vector3.Normalize((mind.Transform.Position - friend.Transform.Position) with { Y = 0f } + new Vector3(0.001f, 0f, 0f));
            yield return Wait.Run(mind.WalkTo(from ?? friend.Transform.Position + way));
            for (int turn = 0; turn < lines && friend is { IsDestroyed: false, IsIdle: true }; turn++)
            {
                var (speaker, listener) = turn % 2 == 0 ? (mind, friend) : (friend, mind);
                mind.LookAt(friend.Transform.Position);
                friend.LookAt(mind.Transform.Position);
                speaker.Object.Get<Animator>()?.Play(Speeches[mind.World.Random.Next(Speeches.Length)], blend: 0.4f);
                speaker.Chat();
                listener.Object.Get<Animator>()?.Play("listen", blend: 0.5f);
                yield return Wait.Seconds(PerLine);
            }

            foreach (var needs in new[] { mind.Object.Get<Needs>(), friend.Object.Get<Needs>() })
            {
                needs?.Serve(Need.SOCIAL, strong: false);
                needs?.Serve(Need.LONELY, strong: false);
            }
        }
        finally
        {
            Claims.Leave(friend.Object, mind.Object);
        }
    }
}
