/*
 * Tells how far a thing must shrink about its place to stay clear of this object, by trying sizes
 * in steps of 0.9.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Builder;

/// <summary>Keeps players' things away from its object, such as a bridge that must stay passable.</summary>
public sealed class KeptFree : Component
{
    private const float MostOverhangMetres = 4f;

    public float Radius { get; set; }

    internal float ShrinkFactor(Vector3 place, Bounds thing)
    {
        var middle = Transform.Position;
        float part = 1f;
        // Ends after at most 44 steps, at about 0.0097, even if the thing still reaches in.
        while (part > 0.01f && Reaches(part))
        {
            part *= 0.9f;
        }

        return part;

        bool Reaches(float part)
        {
            var (least, most) = (place + ((thing.Min - place) * part), place + ((thing.Max - place) * part));
            // Height doesn't count. With a radius of 10, the nearest point must be 6 metres away.
            return ((Vector3.Clamp(middle, least, most) - middle) with { Y = 0f }).Length() < Radius - MostOverhangMetres;
        }
    }
}
