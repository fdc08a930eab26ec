using System.Text;
using Kobura.Protocol.Rooms;

namespace Kobura.Protocol.Building;

/// <summary>What players may place for others in larger rooms.</summary>
public static class BuildingLimits
{
    /// <summary>Rooms with more players get no more water.</summary>
    public const int PlayersWithWater = 4;

    /// <summary>
    /// What all that stands in a room may weigh, since every game there has to draw it: twice as much as a world that is loaded at once, for
    /// what grows there by hand.
    /// </summary>
    public const int Heaviest = 20_000;

    private static readonly string[] Water = ["GROUND_WATER", "lake", "pond"];

    /// <summary>What an entry of <see cref="DocumentKind.Things"/> places; null if that is in no catalogue.</summary>
    public static CatalogueThing? ThingOf(DocumentEntry entry)
    {
        string[] parts = Encoding.UTF8.GetString(entry.Value).Split(' ', 3);
        return parts.Length == 3 ? CatalogueThing.Find(parts[1]) : null;
    }

    public static int WeightOf(DocumentEntry entry) => ThingOf(entry)?.Weight ?? 0;

    public static bool IsWater(CatalogueThing thing) => Water.Contains(thing.Name);
}
