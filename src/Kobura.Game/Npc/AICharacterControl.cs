using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using static Kobura.Game.Foundation.AllStaticMemberVariable;

namespace Kobura.Game.Npc;

/// <summary>Lets a girl walk after somebody. Otherwise she does what her day brings.</summary>
public sealed class AICharacterControl : Component
{
    private const float StoppingDistance = 1.5f;
    private const float Patience = 20f;

    public static readonly Engagement Kind = new("follows", Bars.Posture | Bars.Walking, Bars.Walking);

    private (float Speed, float Distance) _usual;

    /// <summary>Whom she follows; null for nobody.</summary>
    public Transform? target { get; private set; }

    /// <summary>Goes after somebody from now on, from a chair too.</summary>
    public void Follow(SceneObject whom) => Engagements.Of(Object).Begin(Kind with { With = whom, Begins = () => SetOff(whom.Transform), Ends = Stop });

    /// <summary>Stands where she is, and after a while goes on with her day.</summary>
    public void Stay()
    {
        Engagements.Of(Object).End(Kind);
        var day = Object.Get<StudentDay>();
        day?.Pause();
        day?.GoOn(Patience);
    }

    protected override void OnFrame(float seconds)
    {
        if (target is { Object.IsDestroyed: false } && Object.Get<NavAgent>() is { Enabled: true } agent && Vector3.Distance(agent.Destination ?? Transform.Position, target.Position) > 0.4f)
        {
            agent.Destination = target.Position;
        }
    }

    private void SetOff(Transform whom)
    {
        target = whom;
        if (Object.Get<NavAgent>() is { } agent)
        {
            _usual = (agent.Speed, agent.StoppingDistance);
            (agent.Speed, agent.StoppingDistance) = (STATIC_SPEED_AI_IS_FOLLOWING, StoppingDistance);
        }
    }

    private void Stop()
    {
        target = null;
        if (Object.Get<NavAgent>() is { } agent)
        {
            agent.Destination = null;
            (agent.Speed, agent.StoppingDistance) = _usual;
        }
    }
}
