using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization;

/// <summary>The sparks behind a swung ribbon.</summary>
internal sealed class RibbonTrail : Component
{
    private const float Short = 1.5f, Long = 240f, ShortRate = 40f, LongRate = 20f;

    private const float Swings = 0.2f;

    [Listed]
    private static readonly SettingsRows Rows = new("Picture", static page => page.AddChoice(
        "Trails of ribbons",
        ["None", "Short", "Long"],
        page.Keeper.Config switch { { SMOKE_TRAILS_ENABLED: false } => 0, { SMOKE_TRAILS_XXL: false } => 1, _ => 2 },
        chosen => page.Keeper.Change(c => (c.SMOKE_TRAILS_ENABLED, c.SMOKE_TRAILS_XXL) = (chosen > 0, chosen > 1))));

    private ParticleEmitter? _sparks;
    private float _speed;
    private Vector3 _was;

    protected override void OnStart()
    {
        _sparks = Object.GetBelow<ParticleEmitter>();
        _speed = _sparks?.Speed ?? 0f;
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
        float moved = Vector3.Distance(Transform.Position, _was);
        _was = Transform.Position;
        _sparks.Emits = config.SMOKE_TRAILS_ENABLED && (!isLong || moved > Swings * seconds);
        (_sparks.Life, _sparks.Rate, _sparks.Speed) = isLong ? (Long, LongRate, 0f) : (Short, ShortRate, _speed);
        _sparks.Most = (int)(_sparks.Life * _sparks.Rate * 1.3f);
    }
}
