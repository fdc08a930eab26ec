using System.Numerics;

namespace Kobura.Protocol.Mysteries;

/// <summary>The movements of the story's camera, each with its duration in seconds.</summary>
public sealed class QVRJSONCameraControls
{
    public List<QVRJSONCameraControl> camera = [];

    public sealed class QVRJSONCameraControl
    {
        /// <summary>Position relative to the camera's parent; null if the camera stays where it is.</summary>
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
