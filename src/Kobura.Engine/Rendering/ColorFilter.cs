/*
 * Holds the settings of a color filter as one value, with some ready-made filters.
 */
namespace Kobura.Engine;

/// <param name="Edge">Darkness of the corners, 0 to 1.</param>
public readonly record struct ColorFilter(float Saturation, float Contrast, float Brightness, Color Tint, float Edge)
{
    public static readonly ColorFilter None = new(1f, 1f, 1f, Color.White, 0f);

    /// <summary>
    /// Built from None, which has to stay above it, because static fields are set in the order they
    /// are written.
    /// </summary>
    public static readonly ColorFilter Gray = None with { Saturation = 0f };

    public static readonly ColorFilter OldPhoto = new(0.25f, 0.95f, 1.02f, Color.FromHex("#FFE6BF"), 0.45f);

    public static readonly ColorFilter Dream = new(1.15f, 0.88f, 1.1f, Color.FromHex("#FFF0FA"), 0.15f);
}
