namespace Kobura.Engine;

/// <summary>How large a window opens on a screen, in the screen's pixels.</summary>
/// <param name="IsMaximised">True where a title bar and a task bar leave too little room for that size.</param>
public readonly record struct WindowPlace(int Width, int Height, bool IsMaximised)
{
    /// <summary>Height of a title bar.</summary>
    public const int Title = 32;

    /// <summary>Height of a task bar.</summary>
    private const int TaskBar = 48;

    /// <param name="scale">How much larger than usual the player has set everything on the screen.</param>
    public static WindowPlace Choose((int Width, int Height) wanted, (int Width, int Height) screen, float scale)
    {
        var (width, height) = ((int)(wanted.Width * scale), (int)(wanted.Height * scale));
        bool isTight = width > screen.Width || height > screen.Height - (int)((Title + TaskBar) * scale);
        return new WindowPlace(Math.Min(width, screen.Width), Math.Min(height, screen.Height), isTight);
    }
}
