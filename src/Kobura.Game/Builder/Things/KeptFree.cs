using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Builder;

/// <summary>Players place nothing so near to its object, such as where a bridge has to be crossed as it is.</summary>
public sealed class KeptFree : Component
{
    /// <summary>Metres by which what stands right beside it may reach over its edge.</summary>
    private const float Overhang = 4f;

    public float Radius { get; set; }

    /// <summary>How much smaller a thing has to be that would reach over it from where it stands; 1 for one that doesn't.</summary>
    internal float Fitting(Vector3 place, Bounds thing)
    {
        var middle = Transform.Position;
        float part = 1f;
        while (part > 0.01f && Reaches(part))
        {
            part *= 0.9f;
        }

        return part;

        bool Reaches(float part)
        {
            var (least, most) = (place + ((thing.Min - place) * part), place + ((thing.Max - place) * part));
            return ((Vector3.Clamp(middle, least, most) - middle) with { Y = 0f }).Length() < Radius - Overhang;
        }
    }
}
