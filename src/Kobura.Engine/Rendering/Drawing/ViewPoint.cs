using System.Numerics;

namespace Kobura.Engine;

/// <summary>From where and how a picture is drawn.</summary>
internal readonly record struct ViewPoint(Matrix4x4 View, Matrix4x4 Projection, Vector3 Eye, uint Layers)
{
    public Matrix4x4 Both { get; } = View * Projection;

    /// <summary>Upside down, as a picture needs it that others show: pictures begin at the top, the graphics card's at the bottom.</summary>
    public bool IsFlipped { get; private init; }

    public static ViewPoint Of(Camera camera, float aspect, bool flipped)
    {
        var projection = camera.Projection(aspect);
        return new ViewPoint(
            camera.View, flipped ? projection * Matrix4x4.CreateScale(1f, -1f, 1f) : projection, camera.Transform.Position, camera.Layers)
        {
            IsFlipped = flipped,
        };
    }
}
