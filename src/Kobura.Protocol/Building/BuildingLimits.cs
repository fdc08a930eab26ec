using System.Text;
using Kobura.Protocol.Rooms;

namespace Kobura.Protocol.Building;

/// <summary>What players may place for others in larger rooms.</summary>
public static class BuildingLimits
{
    /// <summary>Rooms with more players get no more water.</summary>
    public const int PlayersWithWater = 4;

    private static readonly string[] Water = ["GROUND_WATER", "lake", "pond"];

    /// <summary>What an entry of <see cref="DocumentKind.Things"/> places; null if that is in no catalogue.</summary>
    public static CatalogueThing? ThingOf(DocumentEntry entry)
    {
        string[] parts = Encoding.UTF8.GetString(entry.Value).Split(' ', 3);
        return parts.Length == 3 ? CatalogueThing.Find(parts[1]) : null;
    }

    public static bool IsWater(CatalogueThing thing) => Water.Contains(thing.Name);
}
