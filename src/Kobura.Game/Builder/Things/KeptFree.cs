using Kobura.Engine;

namespace Kobura.Game.Builder;

/// <summary>Players place nothing so near to its object, such as where a bridge has to be crossed as it is.</summary>
public sealed class KeptFree : Component
{
    public float Radius { get; set; }
}
