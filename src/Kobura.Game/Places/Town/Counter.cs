using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Places.Town;

/// <summary>Where somebody stands who keeps a shop. Its object stands there and looks over the counter.</summary>
public sealed class Counter : Component
{
    private const float AcrossIt = 2f;
    private const float ToTheStreet = 7f;

    /// <summary>The player has heard what can be had here.</summary>
    public bool HasTold { get; set; }

    /// <summary>Where customers stand.</summary>
    public Vector3 Before => Transform.Position + (Transform.Forward * AcrossIt);

    /// <summary>Where one looks at the shop from the street.</summary>
    public Vector3 Outside => Transform.Position + (Transform.Forward * ToTheStreet);
}
