using System.Numerics;

namespace Kobura.Game.Builder;

/// <summary>What the player wants to give other things too; null for what was never remembered.</summary>
public sealed class RememberedForm
{
    public Vector3? Place { get; set; }

    public Quaternion? Turn { get; set; }

    public Vector3? Size { get; set; }
}
