using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Customization;

/// <summary>The sparks that a swung ribbon leaves behind: none, few or many, as the player wants to see them.</summary>
internal sealed class RibbonTrail : Component
{
    // Seconds that a spark stays, and the most there are of a long trail.
    private const float Short = 1.5f, Long = 10f;
    private const int Most = 420;

    [Listed]
    private static readonly SettingsRows Rows = new("Picture", static page => page.AddChoice(
        "Trails of ribbons",
        ["None", "Short", "Long"],
        page.Keeper.Config switch { { SMOKE_TRAILS_ENABLED: false } => 0, { SMOKE_TRAILS_XXL: false } => 1, _ => 2 },
        chosen => page.Keeper.Change(c => (c.SMOKE_TRAILS_ENABLED, c.SMOKE_TRAILS_XXL) = (chosen > 0, chosen > 1))));

    private ParticleEmitter? _sparks;

    protected override void OnStart() => _sparks = Object.GetBelow<ParticleEmitter>();

    protected override void OnFrame(float seconds)
    {
        var config = SaveGame.Instance.newJSON.jsonConfig;
        if (_sparks is not null)
        {
            (_sparks.Emits, _sparks.Life, _sparks.Most) = (config.SMOKE_TRAILS_ENABLED, config.SMOKE_TRAILS_XXL ? Long : Short, Most);
        }
    }
}
