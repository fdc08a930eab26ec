namespace Kobura.Engine;

/// <summary>
/// Lets hair, a tail or a skirt swing: all bones or objects below <see cref="Root"/> lag behind and come back.
/// </summary>
public sealed class SpringBone : Component
{
    /// <summary>The first swinging bone; null takes the object itself.</summary>
    public Transform? Root { get; set; }

    /// <summary>0 swings for ever, 1 not at all.</summary>
    public float Damping { get; set; } = 0.1f;

    /// <summary>How much of the modelled shape is kept, 0 to 1.</summary>
    public float Stiffness { get; set; } = 0.1f;

    /// <summary>How strongly it is drawn back to the modelled shape, 0 to 1.</summary>
    public float Elasticity { get; set; } = 0.1f;

    /// <summary>Steps a second.</summary>
    public float UpdateRate { get; set; } = 60f;

    /// <summary>Takes new parameters while it swings.</summary>
    public void SetParameters(float damping, float stiffness, float elasticity)
    {
        Damping = damping;
        Stiffness = stiffness;
        Elasticity = elasticity;
    }
}
