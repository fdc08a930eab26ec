using Kobura.Engine;

namespace Kobura.Game.Places;

/// <summary>
/// Gives the map that it stands in a climate of its own, which <see cref="TimeOfDay"/> asks for, and the light to begin
/// with.
/// </summary>
public sealed class ClimateZone : Component
{
    public Climate Climate { get; set; } = new();

    public float Hour { get; set; }

    protected override void OnStart() => TimeOfDay.Set(World, Hour);
}
