using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places;

/// <summary>Makes the rooms of a scene dark at night.</summary>
public sealed class DarkRooms : Component
{
    public float StartHour { get; set; }

    protected override void OnStart()
    {
        TimeOfDay.Set(World, StartHour);
        foreach (var lamp in World.All<PointLight>().Where(static l => l.Room is not null))
        {
            // Usual lamps are off. Moonlight is dimmed, so that it doesn't change the colour of the remaining lamps' light.
            lamp.Strength *= lamp.Color == Palette.Lamp ? 0f : lamp.Color == Palette.Moonlight ? 0.5f : 1f;
        }
    }

    protected override void OnDestroy() => TimeOfDay.LightRooms(World.Get<Atmosphere>(), areDark: false);
}
