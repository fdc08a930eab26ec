using System.Reflection;
using Kobura.Protocol.Building;

namespace Kobura.Protocol.Rooms;

/// <summary>
/// A kind of thing that the players of a room build together, with the server's rules for it. Every static field of this type in
/// this library is found automatically.
/// </summary>
/// <param name="IsOwned">
/// Whether an entry belongs to its maker. Then only the maker and the host can change it.
/// Otherwise all players can remove it, and of two entries for one place the first one stays.
/// </param>
public sealed record DocumentKind(string Name, int MostEntries, int MostEntryBytes, bool IsOwned)
{
    public static readonly DocumentKind Cubes = new("cubes", 20_000, 1, IsOwned: false) { CanBeSeen = BuildingLimits.IsCube },
        Things = new("things", 5000, 400, IsOwned: true);

    private static readonly Lazy<Dictionary<string, DocumentKind>> ByName = new(static () => typeof(DocumentKind).Assembly.GetTypes()
        .SelectMany(static t => t.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
        .Where(static f => f.FieldType == typeof(DocumentKind))
        .Select(static f => (DocumentKind)f.GetValue(null)!)
        .ToDictionary(static k => k.Name));

    /// <summary>Whether games can show an entry. Players could neither remove an invisible entry nor build over it.</summary>
    public Func<DocumentEntry, bool> CanBeSeen { get; private init; } = static _ => true;

    public static IReadOnlyCollection<DocumentKind> All => ByName.Value.Values;

    public static DocumentKind? Find(string? name) => ByName.Value.GetValueOrDefault(name ?? "");
}
