/*
 * Sets a particle emitter below this object anew each frame from the two saved trail settings, so
 * a change in the menu takes effect at once. Without an emitter it does nothing.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization;

internal sealed class RibbonTrail : Component
{
    private const float ShortTrailSeconds = 1.5f, LongTrailSeconds = 240f, ShortTrailSparksPerSecond = 40f, LongTrailSparksPerSecond = 20f;

    private const float LeastSwingMetresPerSecond = 0.2f;

    /// <summary>
    /// The three choices are stored as two flags: 0 clears both, 1 sets only the first, and 2 sets
    /// both. Reading turns them back in the same way.
    /// </summary>
    [Listed]
    private static readonly SettingsRows Rows = new("Picture", static page => page.AddChoice(
        "Trails of ribbons",
        ["None", "Short", "Long"],
        page.Keeper.Config switch { { SMOKE_TRAILS_ENABLED: false } => 0, { SMOKE_TRAILS_XXL: false } => 1, _ => 2 },
        chosen => page.Keeper.Change(c => (c.SMOKE_TRAILS_ENABLED, c.SMOKE_TRAILS_XXL) = (chosen > 0, chosen > 1))));

    private ParticleEmitter? _sparks;
    private float _speed;
    private Vector3 _lastPosition;

    protected override void OnStart()
    {
        _sparks = Object.GetBelow<ParticleEmitter>();
        // Long trails set the emitter's speed to 0, so its own value is kept here for going back
        // to short ones.
        _speed = _sparks?.StartSpeed ?? 0f;
    }

    protected override void OnFrame(float seconds)
    {
        var config = SaveGame.Instance.newJSON.jsonConfig;
        if (_sparks is null)
        {
            return;
        }

        // Sparks that stay for minutes must not pile up at a resting hand, or drift away.
        bool isLong = config.SMOKE_TRAILS_XXL;
        // Scaled by the frame time, the limit is 4 mm in a frame of 0.02 s.
        float moved = Vector3.Distance(Transform.Position, _lastPosition);
        _lastPosition = Transform.Position;
        _sparks.IsEmitting = config.SMOKE_TRAILS_ENABLED && (!isLong || moved > LeastSwingMetresPerSecond * seconds);
        (_sparks.LifeSeconds, _sparks.ParticlesPerSecond, _sparks.StartSpeed) = isLong ? (LongTrailSeconds, LongTrailSparksPerSecond, 0f) : (ShortTrailSeconds, ShortTrailSparksPerSecond, _speed);
        // Room for all living sparks and 30% more: about 78 for short trails and 6240 for long
        // ones.
        _sparks.MostParticles = (int)(_sparks.LifeSeconds * _sparks.ParticlesPerSecond * 1.3f);
    }
}
