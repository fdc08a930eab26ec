using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;

namespace Kobura.Game.Combat;

/// <summary>A kind of tool that players carry on their back and use in the right hand. They carry one of each kind. Mark a static one with [Listed], and it is found.</summary>
/// <param name="Name">How the rest of the game calls it.</param>
/// <param name="Tag">By which it is known in a map.</param>
/// <param name="Title">What players read.</param>
public sealed record CarriedTool(string Name, string Tag, string Title, ToolUse Use, ToolPose OnBack, ToolPose InHand)
{
    [Listed]
    private static readonly CarriedTool[] Usual =
    [
        new("KATANA", AllStaticMemberVariable.Tag.WEAPON, "Foam sword", ToolUse.Swing, new(
            "Spine2", new(0.13f, 0.1f, -0.13f), new(0f, 0f, 145f)), new("RightHand", new(-0.07f, -0.03f, 0.01f), new(90f, 0f, 0f)))
        {
            Icon = "sword",
        },
        new("CROSSBOW", AllStaticMemberVariable.Tag.WEAPON_CROSSBOW, "Dart bow", ToolUse.Aim, new(
            "Hips", new(-0.17f, 0f, 0.02f), new(80f, 0f, 0f)), new("RightHand", new(-0.07f, -0.02f, 0.05f), Vector3.Zero))
        {
            Sight = "weaponArms/arms@SPECIAL_CROSSBOW", Sound = "weaponSoundFire/SOUND_SPECIAL_CROSSBOW", NeedsLoading = true, Icon = "forward",
            Barrel = new(6, 12) { Weight = 0.15f, Length = 0.35f },
        },
        new("RIFLE", AllStaticMemberVariable.Tag.WEAPON_RIFLE, "Paint blaster", ToolUse.Aim, new(
            "Spine2", new(0f, -0.14f, -0.14f), new(-12f, 90f, 0f)), new("RightHand", new(-0.07f, -0.02f, 0.05f), Vector3.Zero))
        {
            Sight = "weaponArms/arms@MACHINE_GUN_1", Sound = "weaponSoundFire/SOUND_PISTOL_1", Pause = 0.15f, Page = "RIFLE", Icon = "target",
            Barrel = new(3, 7) { Weight = 0.06f },
        },
        new("SPONGE", AllStaticMemberVariable.Tag.MOP, "Sponge", ToolUse.Clean, new(
            "Hips", new(0.15f, 0.02f, -0.08f), new(0f, 0f, 90f)), new("RightHand", new(-0.07f, -0.05f, 0f), Vector3.Zero))
        {
            Icon = "trash",
        },
        new("AX", AllStaticMemberVariable.Tag.AX, "Squeaky hammer", ToolUse.Swing, new(
            "Spine2", new(-0.13f, 0.08f, -0.16f), new(0f, 0f, -145f)), new("RightHand", new(-0.07f, -0.03f, 0.01f), new(90f, 0f, 0f)))
        {
            Sound = "toySqueak", Icon = "asterisk",
        },
    ];

    /// <summary>In the order in which players switch through them.</summary>
    public static IReadOnlyList<CarriedTool> All => Doors.All<CarriedTool>();

    /// <summary>What the player sees of it while aiming.</summary>
    public string Sight { get; init; } = "";

    /// <summary>A shot, or a blow that hits something.</summary>
    public string Sound { get; init; } = "toyFoam";

    /// <summary>Seconds between two shots or blows.</summary>
    public float Pause { get; init; } = 0.45f;

    /// <summary>What a shot does; null for what doesn't shoot.</summary>
    public Barrel? Barrel { get; init; }

    /// <summary>
    /// The template of a tool that nobody finds lying about: players get one at certain places, and it is gone when they put it away.
    /// </summary>
    public string Lent { get; init; } = "";

    /// <summary>In the bar of tools, of the theme's icons.</summary>
    public string Icon { get; init; } = "hand";

    /// <summary>True if each shot must be loaded.</summary>
    public bool NeedsLoading { get; init; }

    /// <summary>The page of the action menu for who has it in the hand; empty for none.</summary>
    public string Page { get; init; } = "";

    public static CarriedTool? Of(SceneObject thing) => All.FirstOrDefault(t => t.Tag == thing.Tag);
}

/// <summary>Where a tool sits on a body: at a bone, moved and turned from there.</summary>
public readonly record struct ToolPose(string Bone, Vector3 Place, Vector3 Turn);
