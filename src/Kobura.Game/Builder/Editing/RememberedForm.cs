using System.Numerics;

namespace Kobura.Game.Builder;

public sealed class RememberedForm
{
    public Vector3? Place { get; set; }

    public Quaternion? Turn { get; set; }

    public Vector3? Size { get; set; }
}
