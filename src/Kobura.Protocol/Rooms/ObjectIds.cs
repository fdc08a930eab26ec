namespace Kobura.Protocol.Rooms;

/// <summary>
/// Numbers of networked objects. A player makes them without asking, since each has a range of its own; so the
/// number tells who made an object, and the server can tell a forged one.
/// </summary>
public static class ObjectIds
{
    /// <summary>Numbers that each player has.</summary>
    private const int Range = 100_000;

    /// <summary>The highest number that a player can have.</summary>
    public const int MostPlayers = int.MaxValue / Range;

    /// <summary>The <paramref name="count"/>-th number (from 1) of a player.</summary>
    public static int Of(int player, int count) => checked(player * Range) + count;

    public static int MakerOf(int id) => id / Range;

    public static bool IsOf(int player, int id) => id > 0 && MakerOf(id) == player && id % Range != 0;
}
