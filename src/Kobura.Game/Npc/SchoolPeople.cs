/*
 * Loads the people of the school town from text tables and joins them with the player's saved
 * records. Each table is read on first use and then kept. Saved records go by key, with
 * underscores, while callers pass names with spaces. LookNow and LookOf choose between a person's
 * usual look and the outfit in a record.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Protocol.Texts;
using Kobura.Stage.Saves;

namespace Kobura.Game.Npc;

public static class SchoolPeople
{
    private static readonly Lazy<IReadOnlyList<SchoolPerson>> AllGirls = new(static () => Read("girls"));
    private static readonly Lazy<IReadOnlyList<SchoolPerson>> AllBoys = new(static () => Read("boys"));
    private static readonly Lazy<IReadOnlyList<SchoolPerson>> AllTeachers = new(static () => Read("teachers"));
    private static readonly Lazy<IReadOnlyList<SchoolPerson>> AllTownspeople = new(static () => Read("town"));
    private static readonly Lazy<IReadOnlyList<SchoolPerson>> AllOfStory = new(static () => Read("story"));

    public static IReadOnlyList<SchoolPerson> OfStory => AllOfStory.Value;

    /// <summary>
    /// Builds a new list on each access, and the first one reads all five tables. Girls come first,
    /// so Find prefers them where two people share a name.
    /// </summary>
    public static IEnumerable<SchoolPerson> All => [.. Girls, .. Boys, .. Teachers, .. Townspeople, .. OfStory];

    public static IReadOnlyList<SchoolPerson> Townspeople => AllTownspeople.Value;

    public static IReadOnlyList<SchoolPerson> Girls => AllGirls.Value;

    public static IReadOnlyList<SchoolPerson> Boys => AllBoys.Value;

    public static IReadOnlyList<SchoolPerson> Teachers => AllTeachers.Value;

    public static SchoolPerson? Find(string name) => All.FirstOrDefault(p => p.Name == name);

    /// <summary>The player's record of a girl; null for other people.</summary>
    public static JSONQuessa? RecordOf(string name) => SaveGame.Instance.openJSONQuessas().jsonQuessasList.FirstOrDefault(q => q.key == name.Replace(' ', '_'));

    internal static void SetMovementStyles(SceneObject person, JSONQuessa? record)
    {
        // The record's own three moves win only if it has a behaviour that differs from the usual
        // one; else the temper decides.
        var (stand, walk, run) = record?.aiBehavior is { } own && !own.HasUsualMoves ? (own.idle, own.walking, own.running) : Temper.Of(person).MovementStyles;
        person.Get<ThirdPersonCharacter>()?.setAnimationStyle(stand, walk, run);
    }

    public static EquippedKoburaTransfer LookNow(SchoolPerson who) => RecordOf(who.Name) is { } girl ? LookOf(girl) : who.Look;

    public static EquippedKoburaTransfer LookOf(JSONQuessa girl)
    {
        var worn = girl.outfit.ToWorn();
        // The table entry adds skin and traits to the saved clothes. A record whose key isn't
        // among the girls gets the clothes alone.
        return Girls.FirstOrDefault(g => g.Key == girl.key)?.In(worn) ?? EquippedKoburaTransfer.Of(worn);
    }

    /// <summary>
    /// An entry that can't be parsed throws and fails the whole table. Lazy keeps that exception,
    /// so each later access throws it again.
    /// </summary>
    private static IReadOnlyList<SchoolPerson> Read(string table) =>
        [.. TextTable.Read(table, "girls").Blocks.Select(static entry => new SchoolPerson(entry))];
}
