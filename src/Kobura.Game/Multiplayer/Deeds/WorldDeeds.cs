using Kobura.Engine;

namespace Kobura.Game.Multiplayer;

public static class WorldDeeds
{
    /// <summary>Runs a deed for the whole room. Returns false if it isn't allowed now.</summary>
    public static bool Do(this World world, RoomDeed deed) => world.Get<RoomDeeds>().Do(deed);
}
