using System.Numerics;

namespace Kobura.Game.Builder;

/// <summary>Place, turn and size that the player can give to other things. Values that weren't remembered are null.</summary>
public sealed class RememberedForm
{
    public Vector3? Place { get; set; }

    public Quaternion? Turn { get; set; }

    public Vector3? Size { get; set; }
}
