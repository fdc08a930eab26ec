namespace Kobura.Engine;

/// <summary>A system that draws over the finished 3D picture; the window calls it once a frame.</summary>
public interface IDrawsOverlay
{
    /// <param name="calm">Keeps what is drawn so far from flashing. Call it once, before the player's own menus, which may scroll fast.</param>
    void DrawOverlay(int width, int height, Action calm);
}
