using System.Numerics;

namespace Kobura.Engine;

/// <summary>From where and how a picture is drawn.</summary>
public readonly record struct ViewPoint(Matrix4x4 View, Matrix4x4 Projection, Vector3 Eye, uint Layers)
{
    public static readonly Vector4[] NoCuts = [.. Enumerable.Repeat(Vector4.UnitW, Camera.MostCuts)];

    public Matrix4x4 Both { get; } = View * Projection;

    /// <summary>Upside down, as a picture needs it that others show: pictures begin at the top, the graphics card's at the bottom.</summary>
    public bool IsFlipped { get; private init; }

    /// <summary>Planes behind which nothing is drawn.</summary>
    public Vector4[] Cuts { get; private init; } = NoCuts;

    /// <summary>Below this everything is drawn.</summary>
    public Vector4 Ground { get; private init; } = Vector4.UnitW;

    public bool IsCut => Cuts != NoCuts;

    private IReadOnlySet<SceneObject>? Without { get; init; }

    /// <summary>The direction of view.</summary>
    public Vector3 Forward => new(View.M13, View.M23, View.M33);

    public static ViewPoint Of(Camera camera, float aspect, bool flipped)
    {
        var projection = camera.Projection(aspect);
        return new ViewPoint(
            camera.View, flipped ? projection * Matrix4x4.CreateScale(1f, -1f, 1f) : projection, camera.Eye, camera.Layers)
        {
            IsFlipped = flipped,
            Cuts = camera.Cuts.Count == 0 ? NoCuts : [.. camera.Cuts.Select(static c => new Vector4(c.Normal, c.D)).Concat(NoCuts).Take(Camera.MostCuts)],
            Ground = new Vector4(camera.Ground.Normal, camera.Ground.D),
            Without = camera.Without.Count == 0 ? null : camera.Without,
        };
    }

    /// <summary>The same view, of which only a rectangle of the picture is looked at; in pixels from the picture's first row.</summary>
    public ViewPoint Cut(int x, int y, int width, int height, int pictureWidth, int pictureHeight)
    {
        var cut = new Matrix4x4(
            (float)pictureWidth / width, 0f, 0f, 0f, 0f, (float)pictureHeight / height, 0f, 0f, 0f, 0f, 1f, 0f,
            (float)(pictureWidth - (2 * x) - width) / width, (float)(pictureHeight - (2 * y) - height) / height, 0f, 1f);
        return new ViewPoint(View, Projection * cut, Eye, Layers) { IsFlipped = IsFlipped, Cuts = Cuts, Ground = Ground, Without = Without };
    }

    /// <summary>Whether the camera looks at such things at all.</summary>
    public bool Takes(SceneObject it) => (Layers & (1u << it.Layer)) != 0 && !LeavesOut(it);

    /// <summary>Whether it belongs to what the camera's picture is without.</summary>
    public bool LeavesOut(SceneObject it)
    {
        for (var at = Without is null ? null : it; at is not null; at = at.Parent)
        {
            if (Without!.Contains(at))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>
    /// Whether all of it lies behind one of the planes, and above the ground. People are seen with all that they wear or not at all: there the middle
    /// of the body counts.
    /// </summary>
    public bool CutsAway(MeshRenderer renderer)
    {
        var box = renderer.WorldBounds;
        if (renderer is SkinnedMeshRenderer)
        {
            box = new Bounds(box.Center, box.Center);
        }
        else if (renderer.Material.StaysWhole && renderer.Object.GetAbove<Skeleton>() is { Bones: [var middle, ..] })
        {
            box = new Bounds(middle.Position, middle.Position);
        }

        return Least(box, 1f) < 0f && Before(Ground, box, -1f) >= 0f;
    }

    /// <summary>Whether no part of a box lies behind any of the planes.</summary>
    public bool Keeps(in Bounds box) => Least(box, -1f) >= 0f;

    /// <summary>How far the foremost (1) or hindmost (-1) corner of a box is before the plane that leaves it the least.</summary>
    private float Least(in Bounds box, float side)
    {
        float least = float.PositiveInfinity;
        foreach (var cut in Cuts)
        {
            least = MathF.Min(least, Before(cut, box, side));
        }

        return least;
    }

    private static float Before(Vector4 plane, in Bounds box, float side) =>
        Vector4.Dot(plane, new Vector4(box.Center, 1f)) + (side * Vector3.Dot(Vector3.Abs(plane.AsVector3()), box.Size / 2f));

    /// <summary>How high something shows, in parts of the view.</summary>
    public float HeightOf(float size, float distance) =>
        MathF.Abs(Projection.M22) * size / 2f / (Projection.M34 == 0f ? 1f : MathF.Max(0.01f, distance));

    /// <summary>Metres of something that shows as high as that part of the view: <see cref="HeightOf"/> turned round.</summary>
    public float SizeOf(float height, float distance) =>
        height * 2f / MathF.Abs(Projection.M22) * (Projection.M34 == 0f ? 1f : MathF.Max(0.01f, distance));
}
