using System.Numerics;

namespace Kobura.Engine;

public readonly record struct ViewPoint(Matrix4x4 View, Matrix4x4 Projection, Vector3 Eye, uint Layers)
{
    public static readonly Vector4[] NoCuts = [.. Enumerable.Repeat(Vector4.UnitW, Camera.MostCuts)];

    public Matrix4x4 ViewProjection { get; } = View * Projection;

    /// <summary>Whether the view is drawn upside down, as for a texture. A texture has its top row first, the window its bottom row.</summary>
    public bool IsFlipped { get; private init; }

    public Vector4[] Cuts { get; private init; } = NoCuts;

    public Vector4 Ground { get; private init; } = Vector4.UnitW;

    public bool IsCut => Cuts != NoCuts;

    private IReadOnlySet<SceneObject>? LeftOutObjects { get; init; }

    public Vector3 Forward => new(View.M13, View.M23, View.M33);

    public static ViewPoint Of(Camera camera, float aspect, bool flipped)
    {
        var projection = camera.Projection(aspect);
        return new ViewPoint(
            camera.View, flipped ? projection * Matrix4x4.CreateScale(1f, -1f, 1f) : projection, camera.Eye, camera.Layers)
        {
            IsFlipped = flipped,
            Cuts = camera.Cuts.Count == 0 ? NoCuts : [.. camera.Cuts.Select(static c => new Vector4(c.Normal, c.D)).Concat(NoCuts).Take(Camera.MostCuts)],
            Ground = new Vector4(camera.UncutGround.Normal, camera.UncutGround.D),
            LeftOutObjects = camera.HiddenObjects.Count == 0 ? null : camera.HiddenObjects,
        };
    }

    /// <summary>The view of only a part of the picture.</summary>
    public ViewPoint Cut(int x, int y, int width, int height, int pictureWidth, int pictureHeight)
    {
        var cut = new Matrix4x4(
            (float)pictureWidth / width, 0f, 0f, 0f, 0f, (float)pictureHeight / height, 0f, 0f, 0f, 0f, 1f, 0f,
            (float)(pictureWidth - (2 * x) - width) / width, (float)(pictureHeight - (2 * y) - height) / height, 0f, 1f);
        return new ViewPoint(View, Projection * cut, Eye, Layers) { IsFlipped = IsFlipped, Cuts = Cuts, Ground = Ground, LeftOutObjects = LeftOutObjects };
    }

    public bool Shows(SceneObject it) => (Layers & (1u << it.Layer)) != 0 && !LeavesOut(it);

    public bool LeavesOut(SceneObject it)
    {
        for (var at = LeftOutObjects is null ? null : it; at is not null; at = at.Parent)
        {
            if (LeftOutObjects!.Contains(at))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>A person is drawn whole or not at all, with everything worn: the middle of the body decides.</summary>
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

        return LeastDistance(box, 1f) < 0f && DistanceTo(Ground, box, -1f) >= 0f;
    }

    public bool IsInFrontOfCuts(in Bounds box) => LeastDistance(box, -1f) >= 0f;

    /// <param name="side">1 for the box's foremost corner, -1 for its hindmost.</param>
    private float LeastDistance(in Bounds box, float side)
    {
        float least = float.PositiveInfinity;
        foreach (var cut in Cuts)
        {
            least = MathF.Min(least, DistanceTo(cut, box, side));
        }

        return least;
    }

    private static float DistanceTo(Vector4 plane, in Bounds box, float side) =>
        Vector4.Dot(plane, new Vector4(box.Center, 1f)) + (side * Vector3.Dot(Vector3.Abs(plane.AsVector3()), box.Size / 2f));

    public float HeightShareOf(float size, float distance) =>
        MathF.Abs(Projection.M22) * size / 2f / (Projection.M34 == 0f ? 1f : MathF.Max(0.01f, distance));

    /// <summary>Size of a thing that fills the given share of the view's height at that distance.</summary>
    public float MetresOf(float height, float distance) =>
        height * 2f / MathF.Abs(Projection.M22) * (Projection.M34 == 0f ? 1f : MathF.Max(0.01f, distance));
}
