/*
 * Holds a scene's climate and sets the clock to StartHour on start.
 */
using Kobura.Engine;

namespace Kobura.Game.Places;

public sealed class ClimateZone : Component
{
    public Climate Climate { get; set; } = new();

    public float StartHour { get; set; }

    protected override void OnStart() => TimeOfDay.Set(World, StartHour);
}
