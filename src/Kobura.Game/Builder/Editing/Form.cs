using System.Globalization;
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Builder;

/// <summary>All that editing changes of something: where it is, how it is turned, how large and of what colour.</summary>
/// <param name="Size">Along its own axes; 1 is as it was made.</param>
/// <param name="Color">Null for its own colours.</param>
public readonly record struct Form(Vector3 Place, Quaternion Turn, Vector3 Size, Color? Color = null)
{
    /// <summary>What is laid on it; null for its own look.</summary>
    public Pattern? Pattern { get; init; }

    /// <summary>What players read of it: place, turn and size.</summary>
    /// <param name="turn">In degrees.</param>
    /// <param name="isFine">To the thousandth instead of the hundredth.</param>
    public static string ToText(Vector3 place, Vector3 turn, Vector3 size, bool isFine = false)
    {
        float parts = isFine ? 1000f : 100f;
        string text = $"{All(place)}  ·  {All(turn)}°";
        return size == Vector3.One ? text : $"{text}  ·  ×{(size == new Vector3(size.X) ? One(size.X) : All(size))}";

        string All(Vector3 value) => $"{One(value.X)}  {One(value.Y)}  {One(value.Z)}";

        string One(float value) => ((MathF.Truncate(MathF.Round(value * parts, 2)) / parts) + 0f).ToString("0.###", CultureInfo.CurrentCulture);
    }
}
