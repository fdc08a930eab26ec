using System.Numerics;

namespace Kobura.Engine;

public sealed class Camera : Component
{
    public const int MostCuts = 3;

    /// <summary>Vertical, in degrees.</summary>
    public float FieldOfView { get; set; } = 50f;

    public float NearMetres { get; set; } = 0.1f;

    public float FarMetres { get; set; } = 400f;

    /// <summary>Half the height of the view in metres; 0 for a view with perspective.</summary>
    public float OrthographicSize { get; set; }

    /// <summary>Shift of the whole picture to the right, in halves of its width. Only with perspective.</summary>
    public float RightShift { get; set; }

    public int Order { get; set; }

    public uint Layers { get; set; } = uint.MaxValue;

    public IReadOnlySet<SceneObject> HiddenObjects { get; set; } = new HashSet<SceneObject>();

    /// <summary>Null draws to the screen.</summary>
    public Texture? Target { get; set; }

    /// <summary>Called once with the next picture in <see cref="Target"/>, and then cleared. Never called without a window.</summary>
    public Action<Picture>? Photographed { get; set; }

    public bool CanPhotoWait { get; set; }

    internal Task<Picture>? PhotoMemory { get; set; }

    /// <summary>Null shows the sky.</summary>
    public Color? Background { get; set; }

    /// <summary>Null takes the world's light.</summary>
    public Atmosphere? Light { get; set; }

    /// <summary>Lets the camera look from behind a wall that <see cref="Cuts"/> opens.</summary>
    public Vector3 EyeOffset { get; set; }

    /// <summary>The planes face the visible side, and only the first <see cref="MostCuts"/> count.</summary>
    public List<Plane> Cuts { get; } = [];

    /// <summary>The cuts spare everything below this plane.</summary>
    public Plane UncutGround { get; set; } = new(Vector3.UnitY, float.MaxValue);

    public Vector3 Eye => Transform.Position + EyeOffset;

    public Matrix4x4 View
    {
        get
        {
            Matrix4x4.Invert(
                Matrix4x4.CreateFromQuaternion(Transform.Rotation) * Matrix4x4.CreateTranslation(Eye), out var view);
            return view;
        }
    }

    /// <summary>Projection to a cube from -1 to 1, X right, Y up, Z away from the viewer.</summary>
    public Matrix4x4 Projection(float aspect)
    {
        if (OrthographicSize > 0f)
        {
            return new Matrix4x4(
                1f / (OrthographicSize * aspect), 0, 0, 0, 0, 1f / OrthographicSize, 0, 0,
                0, 0, 2f / (FarMetres - NearMetres), 0, 0, 0, -(FarMetres + NearMetres) / (FarMetres - NearMetres), 1);
        }

        float h = 1f / MathF.Tan(FieldOfView * MathF.PI / 360f);
        return new Matrix4x4(
            h / aspect, 0, 0, 0, 0, h, 0, 0,
            RightShift, 0, (FarMetres + NearMetres) / (FarMetres - NearMetres), 1, 0, 0, -2f * FarMetres * NearMetres / (FarMetres - NearMetres), 0);
    }

    /// <summary>The ray through a point of the view, where (0, 0) is the top left and (1, 1) the bottom right.</summary>
    public (Vector3 Origin, Vector3 Direction) Ray(Vector2 at, float aspect)
    {
        var (x, y) = ((at.X * 2f) - 1f, 1f - (at.Y * 2f));
        if (OrthographicSize > 0f)
        {
            return (Transform.Point(new Vector3(x * OrthographicSize * aspect, y * OrthographicSize, NearMetres)), Transform.Forward);
        }

        float h = MathF.Tan(FieldOfView * MathF.PI / 360f);
        var way = Transform.Direction(Vector3.Normalize(new Vector3((x - RightShift) * h * aspect, y * h, 1f)));
        float entry = Entry(Cuts, Eye, way);
        return (float.IsFinite(entry) ? Eye + (way * entry) : Eye, way);
    }

    /// <summary>Distance along a ray from the eye to the first point that the planes don't cut off; infinite if there is none.</summary>
    public static float Entry(List<Plane> cuts, Vector3 eye, Vector3 way)
    {
        float entry = 0f;
        foreach (var cut in cuts)
        {
            float before = Plane.DotCoordinate(cut, eye);
            if (before < 0f)
            {
                float speed = Plane.DotNormal(cut, way);
                entry = speed > 1e-4f ? MathF.Max(entry, -before / speed) : float.PositiveInfinity;
            }
        }

        return entry;
    }

    /// <summary>Position of a point of the world in the view (0 to 1 from the top left). Z is its distance, negative behind the camera.</summary>
    public Vector3 ToView(Vector3 world, float aspect)
    {
        var clip = Vector4.Transform(new Vector4(world, 1f), View * Projection(aspect));
        float w = MathF.Abs(clip.W) < 1e-6f ? 1e-6f : clip.W;
        float distance = Vector3.Dot(world - Eye, Transform.Forward);
        return new Vector3(((clip.X / w) + 1f) / 2f, (1f - (clip.Y / w)) / 2f, distance);
    }
}
