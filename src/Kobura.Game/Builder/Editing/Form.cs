using System.Globalization;
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Builder;

/// <param name="Size">Factor along each of the thing's own axes; 1 is the original size.</param>
public readonly record struct Form(Vector3 Place, Quaternion Turn, Vector3 Size, Color? Color = null)
{
    /// <summary>Null for the thing's own look.</summary>
    public Pattern? Pattern { get; init; }

    /// <param name="turn">Turn in degrees.</param>
    public static string ToText(Vector3 place, Vector3 turn, Vector3 size, bool isFine = false)
    {
        float parts = isFine ? 1000f : 100f;
        string text = $"{All(place, parts)}  ·  {All(turn, 100f)}°";
        return size == Vector3.One ? text : $"{text}  ·  ×{(size == new Vector3(size.X) ? One(size.X, parts) : All(size, parts))}";

        static string All(Vector3 value, float parts) => $"{One(value.X, parts)}  {One(value.Y, parts)}  {One(value.Z, parts)}";

        static string One(float value, float parts) => ((MathF.Truncate(MathF.Round(value * parts, 2)) / parts) + 0f).ToString("0.###", CultureInfo.CurrentCulture);
    }
}
