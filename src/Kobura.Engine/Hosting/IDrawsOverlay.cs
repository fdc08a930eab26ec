namespace Kobura.Engine;

/// <summary>A system that draws over the finished 3D picture; the window calls it once a frame.</summary>
public interface IDrawsOverlay
{
    /// <param name="calm">Protects the picture drawn so far from flashing. Call it once, before the player's menus, which may scroll fast.</param>
    void DrawOverlay(int width, int height, Action calm);
}
