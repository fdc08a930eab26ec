namespace Kobura.Protocol.Rooms;

/// <summary>
/// Numbers of networked objects. Each player has a range of numbers, so a game can create objects without asking the server. The
/// number shows who made an object, and the server can recognize a forged one.
/// </summary>
public static class ObjectIds
{
    private const int Range = 100_000;

    public const int MostPlayers = int.MaxValue / Range;

    /// <summary>The number of a player's object. The count begins at 1.</summary>
    public static int Of(int player, int count) => checked(player * Range) + count;

    public static int MakerOf(int id) => id / Range;

    public static bool IsOf(int player, int id) => id > 0 && MakerOf(id) == player && id % Range != 0;
}
