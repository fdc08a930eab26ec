/*
 * Gives the numeric identifiers of voice lines, by role and take. Read walks through the text
 * table once and numbers the takes without gaps, starting at FirstId; Id and TakesOf then look up
 * the result. Both throw for a role that isn't in the table.
 */
using System.Globalization;

namespace Kobura.Stage.Audio;

/// <summary>The voice lines by name. Each has one or several takes.</summary>
public static class AssetDLMapper
{
    private const int FirstId = 513;

    /// <summary>In the order of the identifiers. "-" stands for an unused one.</summary>
    private const string RolesWithTakes = """
        welcome 1, - 1, victory 2, follow 2, choice 2, runnaway 2, toolUse 2, healthyTurn 2, dyingTurn 2, abnormalState 2,
        defeatUnableToFight 2, damage 5, largeDamage 5, noDamage 2, weakAttack 5, mediumAttack 5, strongAttack 5, recovery 3,
        ok 3, deny 3, aha 3, reply 3, discover 3, thinking 4, suspicous 2, joy 3, anger 2, feelDown 2, shyness 2,
        satisfaction 2, shy 2, surprise 2, laugh 2, bitterSmile 2, grin 2, weep 2, thankyou 2, praise 2, apologize 2, amazed 2,
        grumble 2, request 2, hello 3, call 2, callStrongly 2, watchout 2, hold 2, handover 2, getShocked 2, goodbye 2,
        growthEnhancedment 2, growthLevel 2
        """;

    /// <summary>
    /// Identifiers follow from position: welcome is 513, the unused entry takes 514, victory has
    /// 515 and 516, and follow starts at 517. A new role or a changed number of takes shifts all
    /// later ones, so add roles at the end.
    /// </summary>
    private static readonly Dictionary<string, (int Id, int Takes)> Roles = Read();

    public static IEnumerable<string> Names => Roles.Keys;

    public static int TakesOf(string role) => Roles[role].Takes;

    /// <summary>
    /// Takes count from 1: take 2 of victory is 515 + 2 - 1 = 516.
    /// </summary>
    public static string Id(string role, int take = 1)
    {
        var (id, takes) = Roles[role];
        return take >= 1 && take <= takes
            ? (id + take - 1).ToString(CultureInfo.InvariantCulture)
            : throw new ArgumentOutOfRangeException(nameof(take), take, $"\"{role}\" has {takes}");
    }

    private static Dictionary<string, (int Id, int Takes)> Read()
    {
        var roles = new Dictionary<string, (int Id, int Takes)>();
        int next = FirstId;
        foreach (string[] line in RolesWithTakes.Split(',', StringSplitOptions.TrimEntries).Select(static l => l.Split(' ')))
        {
            int takes = int.Parse(line[1], CultureInfo.InvariantCulture);
            roles[line[0]] = (next, takes);
            next += takes;
        }

        // The unused entry had to be read as well, since it moves the count on. Only its name is
        // dropped.
        roles.Remove("-");
        return roles;
    }
}
