/*
 * Turns SchoolPeople.Girls into a new list of JSONQuessa records, in the same order, and hands
 * Read to a GirlRecords as its source.
 */
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Npc;

/// <summary>The records of the school's girls until the player changes them.</summary>
internal static class BuiltInGirls
{
    [Listed]
    private static readonly GirlRecords Records = new(Read);

    public static List<JSONQuessa> Read() => [.. SchoolPeople.Girls.Select(Record)];

    /// <summary>
    /// The id and the serial number come from the position in the list: index 0 gives id 1 and
    /// KB-001. Reordering SchoolPeople.Girls therefore renumbers the girls.
    /// </summary>
    private static JSONQuessa Record(SchoolPerson girl, int index)
    {
        var record = new JSONQuessa
        {
            id = index + 1,
            key = girl.Key,
            active = true,
            spawn = true,
            description = $"{girl.Class}, {girl.Hobby}",
            identity = new()
            {
                gender = "Girl",
                placeOfBirth = girl.BirthPlace,
                personality = girl.Character,
                recordHistory = girl.Reputation,
                serialNumber = $"KB-{index + 1:000}",
            },
        };
        record.outfit.WearLike(girl.UsualClothes);
        return record;
    }
}
