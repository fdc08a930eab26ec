namespace Kobura.Protocol.Rooms;

/// <summary>
/// Numbers of networked objects. Each player has a range of numbers, so a game can create objects without asking the server. The
/// number shows who made an object, and the server can recognize a forged one.
/// </summary>
public static class ObjectIds
{
    /// <summary>Numbers in each player's range.</summary>
    private const int Range = 100_000;

    /// <summary>Highest number of a player.</summary>
    public const int MostPlayers = int.MaxValue / Range;

    /// <summary>A player's number for an object, by its count from 1.</summary>
    public static int Of(int player, int count) => checked(player * Range) + count;

    public static int MakerOf(int id) => id / Range;

    public static bool IsOf(int player, int id) => id > 0 && MakerOf(id) == player && id % Range != 0;
}
