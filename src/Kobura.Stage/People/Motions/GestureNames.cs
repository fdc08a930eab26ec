using System.Globalization;
using Kobura.Engine;
using Kobura.Protocol.Texts;

namespace Kobura.Stage.People;

/// <summary>Short names for gestures, such as "GREET_1", from the table "gestures".</summary>
public static class GestureNames
{
    private const string FallbackMovement = "wave";

    private static readonly Lazy<Dictionary<string, string[]>> Table = new(static () =>
        TextTable.Read("gestures").Blocks.SelectMany(static b => b.Lines).ToDictionary(static l => l.Field, static l => l.Value.Split(',', StringSplitOptions.TrimEntries)));

    public static IReadOnlyDictionary<string, string[]> All => Table.Value;

    /// <summary>One of a gesture's movements: at random, or by the number after a dagger. A movement's own name stands for itself.</summary>
    public static string Movement(World world, string name)
    {
        string[] parts = name.Split('†');
        if (All.TryGetValue(parts[0], out string[]? all))
        {
            return all[parts.Length > 1 && uint.TryParse(parts[1], CultureInfo.InvariantCulture, out uint wanted) ? (int)(wanted % all.Length) : world.Random.Next(all.Length)];
        }

        if (Movements.Names.Contains(name))
        {
            return name;
        }

        world.Log.WarnOnce($"There is no gesture \"{name}\"");
        return FallbackMovement;
    }
}
