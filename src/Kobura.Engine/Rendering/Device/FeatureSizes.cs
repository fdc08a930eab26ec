using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// Size of the feature to which each triangle of a mesh belongs, such as a wall, a window sill or a petal. From afar the
/// small features can be left out without a visible difference.
/// </summary>
internal sealed class FeatureSizes
{
    private readonly int[] _parents;
    private readonly Dictionary<int, float> _sizes = [];

    public FeatureSizes(Mesh mesh, ReadOnlySpan<int> indices)
    {
        _parents = new int[mesh.Positions.Length];
        for (int i = 0; i < _parents.Length; i++)
        {
            _parents[i] = i;
        }

        for (int i = 0; i < indices.Length; i += 3)
        {
            int root = Root(indices[i]);
            _parents[Root(indices[i + 1])] = root;
            _parents[Root(indices[i + 2])] = root;
        }

        var boxes = new Dictionary<int, Bounds>();
        foreach (int i in indices)
        {
            var at = mesh.Positions[i];
            int feature = Root(i);
            boxes[feature] = boxes.TryGetValue(feature, out var box) ? new Bounds(Vector3.Min(box.Min, at), Vector3.Max(box.Max, at)) : new Bounds(at, at);
        }

        foreach (var (feature, box) in boxes)
        {
            _sizes[feature] = Breadth(box.Size);
        }
    }

    public float this[int corner] => _sizes[Root(corner)];

    /// <summary>The middle one of three sides. It decides how visible a feature is: a rail by its thickness, a sheet by its width.</summary>
    private static float Breadth(Vector3 size) =>
        size.X + size.Y + size.Z - MathF.Max(size.X, MathF.Max(size.Y, size.Z)) - MathF.Min(size.X, MathF.Min(size.Y, size.Z));

    private int Root(int i)
    {
        while (_parents[i] != i)
        {
            i = _parents[i] = _parents[_parents[i]];
        }

        return i;
    }
}
