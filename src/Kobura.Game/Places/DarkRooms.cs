using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places;

/// <summary>Nobody has left the lights on: at night the rooms of its scene are dark, but for one lamp in each.</summary>
public sealed class DarkRooms : Component
{
    /// <summary>The hour until the clock takes over.</summary>
    public float Hour { get; set; }

    protected override void OnStart()
    {
        TimeOfDay.Set(World, Hour);
        foreach (var lamp in World.All<PointLight>().Where(static l => l.Room is not null))
        {
            // The moon draws its windows on the floor; around them it must leave the small lamps their colour.
            lamp.Strength *= lamp.Color == Palette.Lamp ? 0f : lamp.Color == Palette.Moonlight ? 0.5f : 1f;
        }
    }

    protected override void OnDestroy() => TimeOfDay.LightRooms(World.Get<Atmosphere>(), areDark: false);
}
