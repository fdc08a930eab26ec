/*
 * Draws from the world's shared generator; upper bounds are exclusive.
 */
using Kobura.Engine;

namespace Kobura.Stage;

public static partial class AllStaticMemberVariable
{
    public static int getRandomValueFromTo(int min, int max) => max <= min ? min : GameState.World.Random.Next(min, max);

    /// <summary>
    /// The list must have an entry, because index 0 is read even when Count is 0.
    /// </summary>
    public static T getRandomFloatFromArray<T>(IReadOnlyList<T> array) => array[getRandomValueFromTo(0, array.Count)];

    public static bool getXPercentChance(int chance) => chance >= getRandomValueFromTo(1, 101);
}
