using System.Numerics;

namespace Kobura.Game.Places.Maps;

/// <summary>A round place where the land is flat, for a building or another object.</summary>
/// <param name="Height">Metres above the sea.</param>
/// <param name="Slope">Width in metres of the slope around the flat area.</param>
internal readonly record struct Level(Vector2 Middle, float Radius, float Height, float Slope = 6f)
{
    public Level(float x, float z, float radius, float height, float slope = 6f)
        : this(new Vector2(x, z), radius, height, slope)
    {
    }
}
