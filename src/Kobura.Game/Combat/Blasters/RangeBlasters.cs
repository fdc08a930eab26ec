using System.Numerics;
using Kobura.Game.Foundation;

namespace Kobura.Game.Combat;

/// <summary>The blasters that the paint range lends: three, and one more for the heroes of edition QEV.</summary>
public static class RangeBlasters
{
    [Listed(Order = 10)]
    public static readonly CarriedTool[] All =
    [
        Make(1, "Quick pump", 1f, new(5, 10) { Recoil = 0.2f, Weight = 0.4f, Speed = 5f, Length = 0.48f }),
        Make(2, "Five spouts", 2f, new(5, 8) { Beams = 5, Recoil = 0.6f, Weight = 0.5f, Speed = 4f, Length = 0.56f }),
        Make(3, "Long spout", 3.8f, new(40, 60) { Recoil = 1f, Weight = 0.9f, Speed = 3f, Length = 0.64f }),
        Make(Heroic, "Hero's blaster", 0.15f, new(1, 11) { Recoil = 0.05f, Weight = 0.1f }),
    ];

    private const int Heroic = 4;

    /// <summary>What one can choose here and now, the best first.</summary>
    public static IEnumerable<CarriedTool> Offered => AllStaticMemberVariable.BUILD_QEV ? All.TakeLast(1).Concat(All.SkipLast(1)) : All.SkipLast(1);

    private static CarriedTool Make(int number, string title, float pause, Barrel barrel) =>
        new($"BLASTER{number}", $"Blaster{number}", title, ToolUse.Aim, new(
            "Spine2", new(0f, -0.14f, -0.14f), new(-12f, 90f, 0f)), new("RightHand", new(-0.07f, -0.02f, 0.05f), Vector3.Zero))
        {
            Lent = $"loose/range-blaster-{number}",
            Sight = $"weaponArms/arms@{(number == 1 ? "MACHINE_GUN_3" : number == 2 ? "SHOT_GUN_3" : number == 3 ? "SNIPER_RIFLE_3" : "SHOT_GUN_4")}",
            Sound = $"weaponSoundFire/SOUND_{(number == 1 ? "MACHINE_GUN_1" : number == 2 ? "SHOT_GUN_1" : number == 3 ? "SNIPER_RIFLE_1" : "PISTOL_1")}",
            Pause = pause,
            Page = "BLASTER",
            Icon = "target",
            Barrel = barrel with { Grows = true },
        };
}
