/*
 * Shades foliage from deep to light by mixing how high a point lies, 60 percent, with how far its
 * normal points up, 40 percent.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

internal static class Foliage
{
    public static Color ColorAt(Vector3 at, Vector3 normal, Color deep, Color middle, Color light, float low, float high)
    {
        // Halfway up with a level normal, t is 0.3 + 0.2 = 0.5, exactly the middle colour. The
        // bounds low and high must differ.
        float t = (0.6f * Math.Clamp((at.Y - low) / (high - low), 0f, 1f)) + (0.4f * ((normal.Y + 1f) / 2f));
        return t < 0.5f ? Color.Lerp(deep, middle, t * 2f) : Color.Lerp(middle, light, (t - 0.5f) * 2f);
    }
}
