using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using static Kobura.Game.Foundation.AllStaticMemberVariable;

namespace Kobura.Game.Npc;

/// <summary>Lets a girl walk after somebody. Without a target she does what her day brings.</summary>
public sealed class AICharacterControl : Component
{
    private const float StoppingDistance = 1.5f;
    private const float Patience = 20f;

    private (float Speed, float Distance) _usual;

    /// <summary>Whom she follows.</summary>
    public Transform? target
    {
        get;
        set
        {
            if (field == value || Object.Get<NavAgent>() is not { } agent)
            {
                return;
            }

            if (field is null)
            {
                _usual = (agent.Speed, agent.StoppingDistance);
            }

            field = value;
            Object.Get<ThirdPersonCharacter>()?.aiVariables.isFollwoing = value is not null;
            agent.Destination = null;
            (agent.Speed, agent.StoppingDistance) = value is null ? _usual : (STATIC_SPEED_AI_IS_FOLLOWING, StoppingDistance);
        }
    }

    /// <summary>Stands where she is, and after a while goes on with her day.</summary>
    public void Stay()
    {
        target = null;
        var day = Object.Get<StudentDay>();
        day?.Pause();
        day?.GoOn(Patience);
    }

    protected override void OnFrame(float seconds)
    {
        if (target is null)
        {
            return;
        }

        if (target.Object.IsDestroyed)
        {
            Stay();
        }
        else if (Object.Get<NavAgent>() is { Enabled: true } agent && Vector3.Distance(agent.Destination ?? Transform.Position, target.Position) > 0.4f)
        {
            agent.Destination = target.Position;
        }
    }
}
