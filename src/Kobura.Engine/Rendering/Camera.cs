using System.Numerics;

namespace Kobura.Engine;

/// <summary>Sees the world from its object's place, looking forward.</summary>
public sealed class Camera : Component
{
    public const int MostCuts = 3;

    /// <summary>Height of the view in degrees.</summary>
    public float FieldOfView { get; set; } = 50f;

    public float Near { get; set; } = 0.1f;

    public float Far { get; set; } = 400f;

    /// <summary>Half the height of the view in metres for a view without perspective; 0 for a normal one.</summary>
    public float FlatSize { get; set; }

    /// <summary>
    /// Half the widths of the view by which what lies straight ahead shows right of the middle, as beside a panel; only with perspective.
    /// </summary>
    public float Aside { get; set; }

    /// <summary>Cameras are drawn in this order; the highest is the one that players look through.</summary>
    public int Order { get; set; }

    /// <summary>Bits of the layers that it sees.</summary>
    public uint Layers { get; set; } = uint.MaxValue;

    /// <summary>What isn't in its picture, each with all that belongs to it and with its shadow.</summary>
    public IReadOnlySet<SceneObject> Without { get; set; } = new HashSet<SceneObject>();

    /// <summary>Draws there instead of the screen.</summary>
    public Texture? Target { get; set; }

    /// <summary>Told once with the next picture that is in <see cref="Target"/>, and then forgotten. Without a window nothing comes.</summary>
    public Action<Picture>? Photographed { get; set; }

    /// <summary>Its photograph may come some frames after it is drawn: then none of them waits for the drawing.</summary>
    public bool IsUnhurried { get; set; }

    /// <summary>Room for the photograph that is drawn already, but not yet read.</summary>
    internal Task<Picture>? Room { get; set; }

    /// <summary>Fills the background instead of the sky.</summary>
    public Color? Background { get; set; }

    /// <summary>Light of its own, as in a studio; null for that of the world.</summary>
    public Atmosphere? Light { get; set; }

    /// <summary>
    /// By how much it looks from elsewhere than its object is: where the object finds no more room, a wall can be looked through.
    /// </summary>
    public Vector3 Retreat { get; set; }

    /// <summary>What lies behind these planes isn't drawn. They face what is seen, and only the first <see cref="MostCuts"/> count.</summary>
    public List<Plane> Cuts { get; } = [];

    /// <summary>What lies below this plane is drawn in any case, such as the floor on which somebody stands.</summary>
    public Plane Ground { get; set; } = new(Vector3.UnitY, float.MaxValue);

    /// <summary>From where it looks.</summary>
    public Vector3 Eye => Transform.Position + Retreat;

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
        if (FlatSize > 0f)
        {
            return new Matrix4x4(
                1f / (FlatSize * aspect), 0, 0, 0, 0, 1f / FlatSize, 0, 0,
                0, 0, 2f / (Far - Near), 0, 0, 0, -(Far + Near) / (Far - Near), 1);
        }

        float h = 1f / MathF.Tan(FieldOfView * MathF.PI / 360f);
        return new Matrix4x4(
            h / aspect, 0, 0, 0, 0, h, 0, 0,
            Aside, 0, (Far + Near) / (Far - Near), 1, 0, 0, -2f * Far * Near / (Far - Near), 0);
    }

    /// <summary>The ray through a point of the view, (0, 0) being its top left and (1, 1) its bottom right.</summary>
    public (Vector3 Origin, Vector3 Direction) Ray(Vector2 at, float aspect)
    {
        var (x, y) = ((at.X * 2f) - 1f, 1f - (at.Y * 2f));
        if (FlatSize > 0f)
        {
            return (Transform.Point(new Vector3(x * FlatSize * aspect, y * FlatSize, Near)), Transform.Forward);
        }

        float h = MathF.Tan(FieldOfView * MathF.PI / 360f);
        var way = Transform.Direction(Vector3.Normalize(new Vector3((x - Aside) * h * aspect, y * h, 1f)));
        float entry = Entry(Cuts, Eye, way);
        return (float.IsFinite(entry) ? Eye + (way * entry) : Eye, way);
    }

    /// <summary>How far a look that way passes through what isn't drawn; infinitely far if it never comes out.</summary>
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

    /// <summary>Where a point of the world shows in the view (0 to 1 from the top left); Z is its distance, negative behind the camera.</summary>
    public Vector3 ToView(Vector3 world, float aspect)
    {
        var clip = Vector4.Transform(new Vector4(world, 1f), View * Projection(aspect));
        float w = MathF.Abs(clip.W) < 1e-6f ? 1e-6f : clip.W;
        float distance = Vector3.Dot(world - Eye, Transform.Forward);
        return new Vector3(((clip.X / w) + 1f) / 2f, (1f - (clip.Y / w)) / 2f, distance);
    }
}
