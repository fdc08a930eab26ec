using Kobura.Engine;
using Kobura.Protocol.Texts;

namespace Kobura.Stage.Things;

/// <summary>A colour in which a ride can be called: a row of the table "rides".</summary>
/// <param name="Ride">Key of its kind.</param>
/// <param name="Key">By which all games know it.</param>
/// <param name="Title">What players read.</param>
public sealed record RideCoat(string Ride, string Key, string Title, Color Main, Color Second)
{
    private static readonly Lazy<RideCoat[]> Table = new(static () =>
        [.. TextTable.Read("rides").Rows.Select(static r => new RideCoat(r[0], r[1], r[2], Color.FromHex(r[3]), Color.FromHex(r[4])))]);

    public static IReadOnlyList<RideCoat> All => Table.Value;

    /// <summary>The template of a ride that has it.</summary>
    public string Template => $"rides/{Ride}/{Key}";
}
