using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// Moves bodies and characters in fixed steps, tells components what touched, and answers what is where. The same steps
/// give the same result.
/// </summary>
public sealed partial class PhysicsWorld : WorldSystem
{
    /// <summary>Metres a second, gained each second.</summary>
    public Vector3 Gravity { get; set; } = new(0f, -9.81f, 0f);
}
