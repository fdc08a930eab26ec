namespace Kobura.Engine;

/// <summary>Size of the window on a screen, in the screen's pixels.</summary>
/// <param name="IsMaximised">Whether the wanted size, with a title bar and a task bar, is too large for the screen.</param>
public readonly record struct WindowPlace(int Width, int Height, bool IsMaximised)
{
    public const int TitleBarPixels = 32;

    private const int TaskBarPixels = 48;

    /// <param name="scale">Scale of the desktop that the player has set; 1 is the usual size.</param>
    public static WindowPlace Choose((int Width, int Height) wanted, (int Width, int Height) screen, float scale)
    {
        var (width, height) = ((int)(wanted.Width * scale), (int)(wanted.Height * scale));
        bool isTight = width > screen.Width || height > screen.Height - (int)((TitleBarPixels + TaskBarPixels) * scale);
        return new WindowPlace(Math.Min(width, screen.Width), Math.Min(height, screen.Height), isTight);
    }
}
