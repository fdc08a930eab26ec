using Kobura.Engine;
using Kobura.Game.Places.Building;

namespace Kobura.Game.Places;

/// <summary>Nobody has left the lights on: at night the rooms of its scene are dark, but for a few small lamps.</summary>
public sealed class DarkRooms : Component
{
    /// <summary>One lamp of so many stays on.</summary>
    private const int Lit = 4;

    /// <summary>The hour until the clock takes over.</summary>
    public float Hour { get; set; }

    protected override void OnStart()
    {
        TimeOfDay.Set(World, Hour);
        var inRooms = World.All<PointLight>().Where(static l => l.Room is not null).ToLookup(static l => l.Color == Palette.Moonlight);
        int number = 0;
        foreach (var lamp in inRooms[false])
        {
            // Where the moon doesn't get to, a small lamp keeps people from running into shelves.
            lamp.Strength *= number++ % Lit == 1 ? 0.65f : inRooms[true].Any(m => m.Room == lamp.Room) ? 0f : 0.5f;
        }
    }

    protected override void OnDestroy() => TimeOfDay.LightRooms(areDark: false);
}
