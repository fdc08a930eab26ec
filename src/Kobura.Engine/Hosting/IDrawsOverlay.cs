namespace Kobura.Engine;

/// <summary>A system that draws over the finished 3D picture; the window calls it once a frame.</summary>
public interface IDrawsOverlay
{
    /// <param name="calm">Damps flashes in the picture drawn so far. Call it once, before the menus, whose fast scrolling isn't a flash.</param>
    void DrawOverlay(int width, int height, Action calm);
}
