namespace Kobura.Protocol.Rooms;

/// <summary>
/// Numbers of networked objects. Each player has a range of numbers, so a game can create objects without asking the server. The
/// number shows who made an object, and the server can recognize a forged one.
/// </summary>
public static class ObjectIds
{
    private const int IdsPerPlayer = 100_000;

    public const int HighestPlayerNumber = int.MaxValue / IdsPerPlayer;

    /// <summary>The number of a player's object. The count begins at 1.</summary>
    public static int Of(int player, int count) => checked(player * IdsPerPlayer) + count;

    public static int MakerOf(int id) => id / IdsPerPlayer;

    public static bool IsOf(int player, int id) => id > 0 && MakerOf(id) == player && id % IdsPerPlayer != 0;
}
