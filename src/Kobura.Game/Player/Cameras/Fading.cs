using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>Lets somebody or something fade out of the picture and come back softly. It goes on living, and its shadow stays.</summary>
public sealed class Fading : Component
{
    // Of the whole in a second: fading out takes no time, coming back does.
    private const float Away = 5f, Back = 3f;

    // Sparks don't fade: below this there are none.
    private const float Half = 0.5f;

    private readonly Dictionary<Component, float> _asked = [];
    private readonly List<MeshRenderer> _parts = [];
    private readonly List<ParticleEmitter> _sparks = [];
    private float _now = 1f;

    /// <summary>Asks for that much of an object: 0 for nothing, 1 for all. Of several answers the least counts.</summary>
    public static void Ask(SceneObject who, Component asker, float opacity)
    {
        if (!who.IsDestroyed && (opacity < 1f || who.Get<Fading>() is not null))
        {
            who.GetOrAdd<Fading>()._asked[asker] = opacity;
        }
    }

    protected override void OnLateFrame(float seconds)
    {
        float wanted = 1f;
        foreach (var (asker, opacity) in _asked)
        {
            wanted = asker.IsDestroyed ? wanted : MathF.Min(wanted, opacity);
        }

        if (_now == 1f && wanted == 1f)
        {
            _asked.Clear();
            return;
        }

        _now += Math.Clamp(wanted - _now, -Away * seconds, Back * seconds);

        // What was put down meanwhile is seen again, and what was taken up goes too.
        _parts.ForEach(static p => p.Opacity = 1f);
        _parts.Clear();
        _parts.AddRange(Object.AllBelow<MeshRenderer>());
        _parts.ForEach(p => p.Opacity = _now);
        if (_now < Half)
        {
            _sparks.AddRange(Object.AllBelow<ParticleEmitter>().Where(static s => s.Enabled));
            _sparks.ForEach(static s => s.Enabled = false);
        }
        else
        {
            BringSparks();
        }
    }

    protected override void OnDestroy()
    {
        _parts.ForEach(static p => p.Opacity = 1f);
        BringSparks();
    }

    private void BringSparks()
    {
        _sparks.ForEach(static s => s.Enabled = true);
        _sparks.Clear();
    }
}
