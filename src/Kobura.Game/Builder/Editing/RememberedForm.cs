using System.Numerics;

namespace Kobura.Game.Builder;

/// <summary>Place, turn and size of a thing, remembered to be given to other things; null for values that weren't remembered.</summary>
public sealed class RememberedForm
{
    public Vector3? Place { get; set; }

    public Quaternion? Turn { get; set; }

    public Vector3? Size { get; set; }
}
