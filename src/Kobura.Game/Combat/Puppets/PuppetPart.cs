/*
 * Describes the parts of a puppet, with bone, box and the two numbers for luck. PuppetDice.Draw
 * takes one or two coin throws for each entry of All, so moving or adding an entry changes the
 * throws for those after it, and the array it returns matches All by index. A part gets 2 +
 * (int)(luck * Times): for "Head", with Extra 3 and Times 1, luck is 1, 5 or 10, which gives 3, 7
 * or 12.
 */
using System.Numerics;

namespace Kobura.Game.Combat;

/// <param name="Key">Name of the part in messages between players.</param>
/// <param name="Middle">Middle of the part's box, relative to the bone.</param>
/// <param name="Extra">Raises the life points that luck adds; see <see cref="PuppetDice.Draw"/>.</param>
/// <param name="Times">Factor for the life points that luck adds.</param>
public sealed record PuppetPart(string Key, string Title, string Bone, Vector3 Middle, Vector3 Size, int Extra, float Times)
{
    /// <summary>In the order in which <see cref="PuppetDice"/> chooses their life points.</summary>
    public static IReadOnlyList<PuppetPart> All { get; } =
    [
        new("RightLegDown", "Right Lower Leg", "RightLeg", new(0f, -0.12f, 0.02f), new(0.15f, 0.28f, 0.16f), 0, 5f),
        new("RightLegUp", "Right Thigh", "RightUpLeg", new(0f, -0.12f, 0f), new(0.15f, 0.24f, 0.15f), 1, 5f),
        new("LeftLegUp", "Left Thigh", "LeftUpLeg", new(0f, -0.12f, 0f), new(0.15f, 0.24f, 0.15f), 2, 5f),
        new("LeftLegDown", "Left Lower Leg", "LeftLeg", new(0f, -0.12f, 0.02f), new(0.15f, 0.28f, 0.16f), 1, 5f),
        new("Hips", "Hips", "Hips", new(0f, 0.02f, 0f), new(0.27f, 0.16f, 0.21f), 2, 4f),
        new("Torso", "Torso", "Spine2", new(0f, -0.01f, 0f), new(0.26f, 0.32f, 0.2f), 4, 5f),
        new("Head", "Head", "Head", new(0f, 0.16f, 0f), new(0.32f, 0.34f, 0.32f), 3, 1f),
        new("RightArmUp", "Right Arm", "RightArm", new(0.08f, 0f, 0f), new(0.17f, 0.1f, 0.1f), 2, 0.5f),
        new("RightArmDown", "Right Forearm", "RightForeArm", new(0.1f, 0f, 0f), new(0.22f, 0.1f, 0.1f), 1, 0.5f),
        new("LeftArmDown", "Left Forearm", "LeftForeArm", new(-0.1f, 0f, 0f), new(0.22f, 0.1f, 0.1f), 2, 0.5f),
        new("LeftArmUp", "Left Arm", "LeftArm", new(-0.08f, 0f, 0f), new(0.17f, 0.1f, 0.1f), 1, 0.5f),
        new("VikingShield", "Viking Shield", "Spine3", new(0f, -0.12f, 0.22f), new(0.46f, 0.46f, 0.07f), 4, 2f),
        new("StrongShield", "Star Shield", "Spine3", new(0f, -0.1f, 0.2f), new(0.38f, 0.48f, 0.07f), 5, 4f),
        new("PoliceShield", "Window Shield", "Spine3", new(0f, -0.22f, 0.27f), new(0.46f, 0.74f, 0.05f), 6, 6f),
        new("HelmetSoldier", "Pot Helmet", "Head", new(0f, 0.28f, 0f), new(0.38f, 0.2f, 0.38f), 4, 2f),
        new("HelmetWarrior", "Bucket Helmet", "Head", new(0f, 0.2f, 0f), new(0.37f, 0.4f, 0.37f), 3, 4f),
    ];

    /// <summary>
    /// Rests on the spelling of the key, so a new shield must end in "Shield" and a new helmet
    /// begin with "Helmet". Otherwise PuppetDice.Draw adds its points to the puppet's total.
    /// </summary>
    public bool IsProtection => Key.StartsWith("Helmet", StringComparison.Ordinal) || Key.EndsWith("Shield", StringComparison.Ordinal);

    /// <summary>
    /// The cases fit the numbers 1 to 10 through which PuppetDice.NextProtectionSet cycles; five of
    /// them give protection, the others none. The names must equal keys in All.
    /// </summary>
    public static IReadOnlyList<string> ProtectionsOf(int turn) => turn switch
    {
        3 => ["PoliceShield"],
        4 => ["HelmetWarrior"],
        7 => ["HelmetSoldier"],
        9 => ["StrongShield", "PoliceShield"],
        10 => ["VikingShield", "HelmetWarrior"],
        _ => [],
    };
}
