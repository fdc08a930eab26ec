namespace Kobura.Engine;

/// <summary>
/// The outline of a mesh. Boxes are much cheaper: use it for what no few boxes can follow, and a coarse mesh rather than
/// the drawn one.
/// </summary>
public sealed class MeshCollider : Collider
{
    /// <summary>Null takes the mesh that the object shows.</summary>
    public Mesh? Mesh { get; set; }

    /// <summary>Wraps the mesh tightly instead of following its hollows. Things that move need it.</summary>
    public bool IsConvex { get; set; }
}
