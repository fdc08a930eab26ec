using System.Numerics;

namespace Kobura.Engine;

/// <summary>Lets hair, a tail or a skirt swing.</summary>
public sealed partial class SpringBone : Component
{
    /// <summary>The first swinging bone; null takes the object itself.</summary>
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

    /// <summary>Part of the swing that is lost in each step, 0 to 1.</summary>
    public float Damping { get; set; } = 0.1f;

    /// <summary>0 bends freely, 1 not at all.</summary>
    public float Stiffness { get; set; } = 0.1f;

    /// <summary>Strength of the return to the modelled shape, 0 to 1.</summary>
    public float Elasticity { get; set; } = 0.1f;

    public float StepsPerSecond { get; set; } = 60f;

    public Vector3 Acceleration { get; set; }

    /// <summary>Greatest distance from the camera at which the bones swing.</summary>
    public float MostCameraMetres { get; set; } = 20f;

    public void SetParameters(float damping, float stiffness, float elasticity)
    {
        Damping = damping;
        Stiffness = stiffness;
        Elasticity = elasticity;
    }
}
