using System.Numerics;

namespace Kobura.Engine;

/// <summary>One swinging bone of a <see cref="SpringBone"/>, or the end behind the last one, which has no bone.</summary>
internal struct SpringLink(Transform? bone, int parent, Vector3 offset)
{
    public readonly Transform? Bone = bone;
    public readonly int Parent = parent;
    public readonly Vector3 Offset = offset;
    public int Children;
    public Vector3 Position;
    public Vector3 LastPosition;
    public Quaternion Turn;
    public Quaternion Rest = bone?.LocalRotation ?? Quaternion.Identity;
    public Quaternion Written = bone?.LocalRotation ?? Quaternion.Identity;

    // Other code, mostly animation, may have turned the bone since the last frame.
    public void UpdateRest()
    {
        if (Bone is not null && Bone.LocalRotation != Written)
        {
            Written = Rest = Bone.LocalRotation;
        }
    }
}
