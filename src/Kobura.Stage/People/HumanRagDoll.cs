/*
 * Describes the bodies that make up a limp person: trunk, head, arms and legs, tied by bone names
 * of HumanSkeleton. Parents stand before their children.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

public static class HumanRagDoll
{
    public static readonly IReadOnlyList<RagDollBone> Bones =
    [
        new("Hips", null, new(0f, 0.15f, 0f), 0.10f, 9f),
        new("Spine2", "Hips", new(0f, 0.17f, 0f), 0.10f, 10f, Swing: 30f, Twist: 20f),
        new("Head", "Spine2", new(0f, 0.34f, 0f), 0.16f, 4f, Swing: 35f, Twist: 40f),
        .. Side("Right", 1f),
        .. Side("Left", -1f),
    ];

    /// <summary>
    /// Mirror flips x for the arms, which point sideways at rest; legs point straight down and need
    /// no flip.
    /// </summary>
    private static RagDollBone[] Side(string side, float mirror) =>
    [
        new(side + "Arm", "Spine2", new(0.165f * mirror, 0f, 0f), 0.035f, 1.5f, Swing: 80f, Twist: 40f),
        new(side + "ForeArm", side + "Arm", new(0.21f * mirror, 0f, 0f), 0.03f, 1.2f, Swing: 90f, Twist: 30f),
        new(side + "UpLeg", "Hips", new(0f, -0.24f, 0f), 0.05f, 4f, Swing: 60f, Twist: 20f),
        new(side + "Leg", side + "UpLeg", new(0f, -0.24f, 0f), 0.045f, 3f, Swing: 70f, Twist: 10f),
    ];
}
