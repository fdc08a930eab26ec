using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Player;
using Kobura.Game.Story;

namespace Kobura.Game.Npc;

/// <summary>
/// Lets a student notice the player: who has time says hello to whoever comes by, and who is on the way somewhere stops
/// for a player who turns to them.
/// </summary>
public sealed class Greeting : Component
{
    private const float LookEvery = 0.2f;
    private const float Reach = 3.2f;
    private const float Patience = 6f;
    private const double Again = 90d;

    private float _untilLook;
    private float _stopped;
    private double _next;

    protected override void OnFrame(float seconds)
    {
        _untilLook -= seconds;
        if (_untilLook > 0f)
        {
            return;
        }

        _untilLook = LookEvery;
        StopFor(UIOptions.Instance.mainCamera1?.Object.Get<DialogueReader>()?.Target == Object);
        if (World.Time.Now >= _next && Object.Get<StudentDay>() is { IsIdle: true } day && PlayerBefore() is { } player)
        {
            _next = World.Time.Now + Again;
            Object.Get<ThirdPersonCharacter>()?.TurnTo(player.Transform.Position);
            Object.Get<Animator>()?.Play("wave");
            bool isFriend = DialogueManager.Instance.Lua["Talks/" + Object.Name] is double;
            SpeechBubbles.Say(Object, isFriend ? "Hello, %player%!" : day.Lines[World.Random.Next(day.Lines.Count)]);
        }
    }

    /// <summary>Nobody waits for ever for somebody who only looks.</summary>
    private void StopFor(bool isMeant)
    {
        _stopped = isMeant ? _stopped + LookEvery : 0f;
        if (Object.Get<NavAgent>() is { } agent)
        {
            agent.IsPaused = isMeant && _stopped < Patience && Object.Get<AICharacterControl>() is not { target: not null };
        }
    }

    private SceneObject? PlayerBefore() =>
        !DialogueManager.Instance.IsConversationActive && UIOptions.Instance.targetPlayer is { } player
        && Vector3.Distance(player.Transform.Position, Transform.Position) < Reach ? player : null;
}
