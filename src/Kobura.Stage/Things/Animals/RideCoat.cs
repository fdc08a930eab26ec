using Kobura.Engine;
using Kobura.Protocol.Texts;

namespace Kobura.Stage.Things;

/// <summary>One of the colours that a kind of ride can have: a row of the table "rides".</summary>
/// <param name="Ride">Key of the ride's kind.</param>
/// <param name="Key">The coat's key, which all game versions share.</param>
public sealed record RideCoat(string Ride, string Key, string Title, Color Main, Color Second)
{
    private static readonly Lazy<RideCoat[]> Table = new(static () =>
        [.. TextTable.Read("rides").Rows.Select(static r => new RideCoat(r[0], r[1], r[2], Color.FromHex(r[3]), Color.FromHex(r[4])))]);

    public static IReadOnlyList<RideCoat> All => Table.Value;

    public string Template => $"rides/{Ride}/{Key}";
}
