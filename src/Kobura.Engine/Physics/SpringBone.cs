using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// Lets hair, a tail or a skirt swing. <see cref="Root"/> and all bones or objects below it lag behind and swing back. The
/// component turns them after the animation, and rests far from the camera.
/// </summary>
public sealed partial class SpringBone : Component
{
    /// <summary>The first swinging bone, or a bone that holds several, as at a waistband. Null takes the object itself.</summary>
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

    /// <summary>Part of the swing that is lost in each step: 0 swings for long, 1 only returns.</summary>
    public float Damping { get; set; } = 0.1f;

    /// <summary>Part of the modelled shape that is always kept: 0 bends freely, 1 not at all.</summary>
    public float Stiffness { get; set; } = 0.1f;

    /// <summary>Strength of the return to the modelled shape, 0 to 1.</summary>
    public float Elasticity { get; set; } = 0.1f;

    /// <summary>Calculated steps in a second.</summary>
    public float UpdateRate { get; set; } = 60f;

    /// <summary>Acceleration in metres a second, each second: wind or weight.</summary>
    public Vector3 Force { get; set; }

    /// <summary>Metres from the camera beyond which the bones don't swing.</summary>
    public float Distance { get; set; } = 20f;

    public void SetParameters(float damping, float stiffness, float elasticity)
    {
        Damping = damping;
        Stiffness = stiffness;
        Elasticity = elasticity;
    }
}
