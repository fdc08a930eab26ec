/*
 * Builds the paths of the monster sounds from one shared folder; Hurt draws one of six clips with
 * the caller's Random, so the same clip can come twice in a row.
 */
namespace Kobura.Game.Island;

internal static class MonsterSounds
{
    private const string Folder = "VW_SOUNDS/MONSTERS/";

    public const string Walk = Folder + "Monster_Walking_02", Idle = Folder + "ZOMBIE_SOUND_IDLE_2",
        Attack = Folder + "Zombie003_Attack_A_001", Beaten = Folder + "Zombie001_Idle_A_003";

    private static readonly string[] Hurts =
        ["Zombie001_Hurt_A_001", "Zombie001_Hurt_A_002", "Zombie001_Hurt_A_003", "Zombie003_Hurt_A_001", "Zombie003_Hurt_A_002", "Zombie003_Hurt_A_003"];

    public static string Hurt(Random random) => Folder + Hurts[random.Next(Hurts.Length)];
}
