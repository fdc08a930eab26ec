using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>Lets an object fade out of the picture and softly come back. The object stays active, and its shadow stays visible.</summary>
public sealed class Fading : Component
{
    private const float Away = 5f, Back = 3f;

    // Sparks can't fade.
    private const float Half = 0.5f;

    private readonly Dictionary<Component, float> _asked = [];
    private readonly List<MeshRenderer> _parts = [];
    private readonly List<ParticleEmitter> _sparks = [];
    private float _now = 1f;

    /// <summary>Of several requests for an object, the lowest opacity counts.</summary>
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

        // Parts may have been added or removed since the last frame: removed parts become visible, and new parts fade.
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
