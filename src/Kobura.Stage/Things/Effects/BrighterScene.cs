/*
 * Brightens the world's Atmosphere while the component is enabled, by blending its sun and shadow
 * colours towards white and putting the old pair back on disable.
 */
using Kobura.Engine;

namespace Kobura.Stage.Things;

public sealed class BrighterScene : Component
{
    private (Color Sun, Color Shadow)? _usualColors;

    protected override void OnEnable()
    {
        var air = World.Get<Atmosphere>();
        // Saved before the blend, as OnDisable would otherwise restore the brightened colours.
        _usualColors = (air.SunColor, air.ShadowColor);
        air.SunColor = Color.Lerp(air.SunColor, Color.White, 0.8f);
        air.ShadowColor = Color.Lerp(air.ShadowColor, Color.White, 0.35f);
    }

    protected override void OnDisable()
    {
        if (_usualColors is { } before)
        {
            (World.Get<Atmosphere>().SunColor, World.Get<Atmosphere>().ShadowColor) = before;
        }
    }
}
