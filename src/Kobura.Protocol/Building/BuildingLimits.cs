using System.Globalization;
using System.Text;
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Texts;

namespace Kobura.Protocol.Building;

public static class BuildingLimits
{
    public const int MostPlayersWithWater = 4;

    public const int MostRoomWeight = 20_000;

    public const int LandSideCubes = 34, LandHeightCubes = 20;

    /// <summary>The lower bits of a cube hold its kind, and the two bits above them its quarter turns.</summary>
    public const int CubeKindBits = 5;

    private static readonly Lazy<HashSet<int>> CubeKinds =
        new(static () => [.. TextTable.Read("cubes").Rows.Select(static row => int.Parse(row.Field, CultureInfo.InvariantCulture))]);

    private static readonly string[] Water = ["GROUND_WATER", "lake", "pond"];

    /// <summary>The thing that an entry of <see cref="DocumentKind.Things"/> places; null if the catalogue doesn't have it.</summary>
    public static CatalogueThing? ThingOf(DocumentEntry entry)
    {
        string[] parts = Encoding.UTF8.GetString(entry.Value).Split(' ', 3);
        return parts.Length == 3 ? CatalogueThing.Find(parts[1]) : null;
    }

    public static int WeightOf(DocumentEntry entry) => ThingOf(entry)?.Weight ?? 0;

    public static bool IsCube(DocumentEntry entry) => entry is { Number: >= 0 and < LandSideCubes * LandSideCubes * LandHeightCubes, Value: [var cube] }
        && cube >> (CubeKindBits + 2) == 0 && CubeKinds.Value.Contains(cube & ((1 << CubeKindBits) - 1));

    public static bool IsWater(CatalogueThing thing) => Water.Contains(thing.Name);
}
