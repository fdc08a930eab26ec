using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// Lets hair, a tail or a skirt swing: <see cref="Root"/> and all bones or objects below it lag behind and come back. It
/// turns them after the animation, and rests far from the camera.
/// </summary>
public sealed partial class SpringBone : Component
{
    /// <summary>The first swinging bone, or one on which several hang, as at a waistband; null takes the object itself.</summary>
    public Transform? Root
    {
        get;
        set
        {
            Settle();
            _links.Clear();
            field = value;
        }
    }

    /// <summary>0 swings for long, 1 not at all.</summary>
    public float Damping { get; set; } = 0.1f;

    /// <summary>How much of the modelled shape is always kept: 0 lets it bend freely, 1 not at all.</summary>
    public float Stiffness { get; set; } = 0.1f;

    /// <summary>How strongly it is drawn back to the modelled shape, 0 to 1.</summary>
    public float Elasticity { get; set; } = 0.1f;

    /// <summary>Steps a second.</summary>
    public float UpdateRate { get; set; } = 60f;

    /// <summary>Metres a second, gained each second: wind, or its weight.</summary>
    public Vector3 Force { get; set; }

    /// <summary>Metres from the camera beyond which it hangs still.</summary>
    public float Distance { get; set; } = 20f;

    /// <summary>Takes new parameters while it swings.</summary>
    public void SetParameters(float damping, float stiffness, float elasticity)
    {
        Damping = damping;
        Stiffness = stiffness;
        Elasticity = elasticity;
    }
}
