namespace Kobura.Engine;

/// <summary>Shows a mesh that bends with a skeleton.</summary>
public sealed class SkinnedMeshRenderer : MeshRenderer
{
    public Skeleton? Skeleton { get; set; }
}
