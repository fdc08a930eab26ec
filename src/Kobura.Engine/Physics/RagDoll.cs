namespace Kobura.Engine;

/// <summary>
/// Lets a character's bones fall and be pulled. It needs a <see cref="Skeleton"/> on the same object; while it is on,
/// the animator and the <see cref="CharacterBody"/> must rest.
/// </summary>
public sealed class RagDoll : Component
{
    /// <summary>Which bones become bodies, parents first.</summary>
    public IReadOnlyList<RagDollBone> Bones { get; set; } = [];
}
