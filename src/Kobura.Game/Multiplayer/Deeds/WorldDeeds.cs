using Kobura.Engine;

namespace Kobura.Game.Multiplayer;

public static class WorldDeeds
{
    /// <summary>Does something that the whole room sees, or says that it isn't allowed now.</summary>
    public static bool Do(this World world, RoomDeed deed) => world.Get<RoomDeeds>().Do(deed);
}
