/*
 * Fades an object out while others ask for it. Ask keeps one opacity for each asker, and every
 * late frame moves the object's opacity towards the lowest request whose asker still exists. A
 * request holds until its asker replaces it or is destroyed, so an asker lets go by asking for 1.
 */
using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>A faded object stays active, and its shadow stays visible.</summary>
public sealed class Fading : Component
{
    private const float OpacityLossPerSecond = 5f, OpacityGainPerSecond = 3f;

    private const float LeastSparkOpacity = 0.5f;

    private readonly Dictionary<Component, float> _requests = [];
    private readonly List<MeshRenderer> _parts = [];
    private readonly List<ParticleEmitter> _sparks = [];
    private float _opacity = 1f;

    public static void Ask(SceneObject who, Component asker, float opacity)
    {
        // A request for 1 adds no component to an unfaded object, so callers may repeat it each
        // frame.
        if (!who.IsDestroyed && (opacity < 1f || who.Get<Fading>() is not null))
        {
            who.GetOrAdd<Fading>()._requests[asker] = opacity;
        }
    }

    protected override void OnLateFrame(float seconds)
    {
        float wanted = 1f;
        foreach (var (asker, opacity) in _requests)
        {
            wanted = asker.IsDestroyed ? wanted : MathF.Min(wanted, opacity);
        }

        if (_opacity == 1f && wanted == 1f)
        {
            _requests.Clear();
            return;
        }

        // From 1 to 0 takes 0.2 seconds. The last step is the whole remaining difference, so the
        // opacity can arrive at 1 and end the work.
        _opacity += Math.Clamp(wanted - _opacity, -OpacityLossPerSecond * seconds, OpacityGainPerSecond * seconds);

        // Parts may have been added or removed since the last frame: removed parts become visible, and new parts fade.
        _parts.ForEach(static p => p.Opacity = 1f);
        _parts.Clear();
        _parts.AddRange(Object.AllBelow<MeshRenderer>());
        _parts.ForEach(p => p.Opacity = _opacity);
        if (_opacity < LeastSparkOpacity)
        {
            // Emitters that were already off aren't kept, so RestoreSparks won't switch them on.
            _sparks.AddRange(Object.AllBelow<ParticleEmitter>().Where(static s => s.Enabled));
            _sparks.ForEach(static s => s.Enabled = false);
        }
        else
        {
            RestoreSparks();
        }
    }

    protected override void OnDestroy()
    {
        _parts.ForEach(static p => p.Opacity = 1f);
        RestoreSparks();
    }

    private void RestoreSparks()
    {
        _sparks.ForEach(static s => s.Enabled = true);
        _sparks.Clear();
    }
}
