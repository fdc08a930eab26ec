using System.Numerics;

namespace Kobura.Game.Places.Maps;

/// <summary>A round place where the land is flat, because something stands there.</summary>
/// <param name="Middle">Its middle, as X and Z.</param>
/// <param name="Radius">Flat that far; then it slopes down or up to the wild land.</param>
/// <param name="Height">Its height above the sea.</param>
/// <param name="Slope">Width of the slope around it.</param>
internal readonly record struct Level(Vector2 Middle, float Radius, float Height, float Slope = 6f)
{
    public Level(float x, float z, float radius, float height, float slope = 6f)
        : this(new Vector2(x, z), radius, height, slope)
    {
    }
}
