using System.Numerics;

namespace Kobura.Protocol.Mysteries;

public sealed class QVRJSONCameraControls
{
    public List<QVRJSONCameraControl> camera = [];

    public sealed class QVRJSONCameraControl
    {
        /// <summary>Position in metres, relative to the player or another origin; null if the camera stays where it is.</summary>
        public MyVector3? pos;

        /// <summary>Angles in degrees.</summary>
        public MyVector3? rot;

        public float delay = 0.2f;
    }

    public sealed class MyVector3
    {
        public float x, y, z;

        public Vector3 ToVector() => new(x, y, z);
    }
}
