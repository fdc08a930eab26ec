/*
 * Works out a monster's level and life from the island's difficulty and the number of players.
 * Draw gathers these from the world, and LeastLife turns them into the lower bound of a random
 * range.
 */
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Game.SmallAvatars;
using Kobura.Stage;

namespace Kobura.Game.Island;

public readonly record struct MonsterStrength(int Level, long Life)
{
    private const string MonsterName = "Mummy";

    /// <summary>The highest difficulty of each step, and its factor for the extra life per level.</summary>
    private static readonly (int UpTo, int Times)[] LifeSteps = [(10, 1), (20, 5), (100, 25), (120, 200), (140, 600), (160, 800), (180, 900), (int.MaxValue, 1000)];

    public static MonsterStrength Draw(World world)
    {
        int difficulty = world.Get<Islands>().Difficulty;
        var table = AllStaticMemberVariable.basicUser?.zombieLifes.Find(static z => z.name == MonsterName) ?? new BasicUser.ZombieLife { life = 10, extra_life_per_level = 4 };
        long least = LeastLife(table, difficulty, world.Room is null ? 1 : world.Live<Avatar>().Count);
        // The upper bound is exclusive and must exceed the lower. A least life of 1 has no half to
        // add, so the range becomes 1 to 2 and gives 1.
        return new(difficulty, world.Random.NextInt64(least, Math.Max(least + 1, least + (least / 2))));
    }

    public static long LeastLife(BasicUser.ZombieLife table, int difficulty, int players)
    {
        // The factor applies to the whole difficulty, so life jumps between steps. With life 10
        // and 4 extra per level, difficulty 10 gives 50 and 11 gives 230.
        long life = table.life + (LifeSteps.First(s => difficulty <= s.UpTo).Times * table.extra_life_per_level * difficulty);
        // Two players face the same life as one; three face one and a half times as much.
        return Math.Max(1, players < 2 ? life : life * players / 2);
    }
}
