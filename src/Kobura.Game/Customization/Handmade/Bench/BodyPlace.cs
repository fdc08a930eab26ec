/*
 * Lists the bones on which a handmade thing can be worn, with their labels and starting offsets.
 */
using Kobura.Protocol.Looks;

namespace Kobura.Game.Customization.Handmade;

/// <param name="Start">Where a thing is at first, relative to the bone.</param>
internal sealed record BodyPlace(string Bone, string Text, HandmadeThing.Triple Start)
{
    /// <summary>
    /// A default start means no offset, so the thing begins right at the bone.
    /// </summary>
    public static readonly IReadOnlyList<BodyPlace> All =
    [
        new("Head", "Head", new(0f, 0.5f, 0f)), new("face", "Face", new(0f, 0f, 0.22f)), new("Neck", "Neck", new(0f, 0f, 0.1f)),
        new(HandmadeThing.Back, "On the back", new(0f, 0f, -0.2f)),
        new("RightShoulder", "Right shoulder", new(0.1f, 0.14f, 0f)), new("LeftShoulder", "Left shoulder", new(-0.1f, 0.14f, 0f)),
        new("RightArm", "Right arm", default), new("LeftArm", "Left arm", default), new("RightForeArm", "Right forearm", default), new("LeftForeArm", "Left forearm", default),
        new("RightHand", "Right hand", default), new("LeftHand", "Left hand", default), new("RightFoot", "Right foot", default), new("LeftFoot", "Left foot", default),
    ];

    /// <summary>
    /// Throws if the bone isn't listed. Case counts: "Head" and "face" are written differently.
    /// </summary>
    public static BodyPlace Of(string bone) => All.First(p => p.Bone == bone);
}
