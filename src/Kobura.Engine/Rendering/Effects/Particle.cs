using System.Numerics;

namespace Kobura.Engine;

internal struct Particle
{
    public Vector3 Position;
    public Vector3 Velocity;
    public float Age;
    public float Life;
    public float Angle;
    public float Spin;
    public float Size;
}
