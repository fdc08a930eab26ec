using Kobura.Engine;

namespace Kobura.Stage.Things;

/// <summary>Stronger sunlight and lighter shadows while this component is enabled.</summary>
public sealed class BrighterScene : Component
{
    private (Color Sun, Color Shadow)? _before;

    protected override void OnEnable()
    {
        var air = World.Get<Atmosphere>();
        _before = (air.SunColor, air.Shadow);
        air.SunColor = Color.Lerp(air.SunColor, Color.White, 0.8f);
        air.Shadow = Color.Lerp(air.Shadow, Color.White, 0.35f);
    }

    protected override void OnDisable()
    {
        if (_before is { } before)
        {
            (World.Get<Atmosphere>().SunColor, World.Get<Atmosphere>().Shadow) = before;
        }
    }
}
