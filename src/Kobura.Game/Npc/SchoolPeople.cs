using Kobura.Game.Foundation;
using Kobura.Game.Resources.Saves;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Npc;

/// <summary>Everybody of the school, from the tables in "girls".</summary>
public static class SchoolPeople
{
    private static readonly Lazy<IReadOnlyList<SchoolPerson>> AllGirls = new(static () => Read("girls"));
    private static readonly Lazy<IReadOnlyList<SchoolPerson>> AllBoys = new(static () => Read("boys"));
    private static readonly Lazy<IReadOnlyList<SchoolPerson>> AllTeachers = new(static () => Read("teachers"));
    private static readonly Lazy<IReadOnlyList<SchoolPerson>> AllTownspeople = new(static () => Read("town"));
    private static readonly Lazy<IReadOnlyList<SchoolPerson>> AllOfStory = new(static () => Read("story"));

    /// <summary>Who is met only in the story of Tokaze High.</summary>
    public static IReadOnlyList<SchoolPerson> OfStory => AllOfStory.Value;

    public static IEnumerable<SchoolPerson> All => [.. Girls, .. Boys, .. Teachers, .. Townspeople, .. OfStory];

    /// <summary>Who works in the shops, and who comes to buy something.</summary>
    public static IReadOnlyList<SchoolPerson> Townspeople => AllTownspeople.Value;

    public static IReadOnlyList<SchoolPerson> Girls => AllGirls.Value;

    public static IReadOnlyList<SchoolPerson> Boys => AllBoys.Value;

    public static IReadOnlyList<SchoolPerson> Teachers => AllTeachers.Value;

    /// <summary>Anybody by name, or null.</summary>
    public static SchoolPerson? Find(string name) => All.FirstOrDefault(p => p.Name == name);

    /// <summary>How a girl looks in what her record says she wears.</summary>
    public static EquippedKoburaTransfer LookOf(JSONQuessa girl)
    {
        var worn = girl.outfit.ToWorn();
        return Girls.FirstOrDefault(g => g.Key == girl.key)?.In(worn) ?? EquippedKoburaTransfer.Of(worn);
    }

    private static IReadOnlyList<SchoolPerson> Read(string table) =>
        [.. TextTable.Read(table, "girls").Blocks.Select(static entry => new SchoolPerson(entry))];
}
