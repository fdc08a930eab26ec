namespace Kobura.Engine;

/// <summary>A system that draws over the finished 3D picture; the window calls it once a frame.</summary>
public interface IDrawsOverlay
{
    void DrawOverlay(int width, int height);
}
