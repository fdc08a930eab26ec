
namespace Kobura.Game.Rides;

/// <summary>Which dragons a player may call: where eggs have to be found, those whose eggs were.</summary>
internal static class DragonEggs
{
    public static string WhyNot(RideCoat coat) => "";
}
