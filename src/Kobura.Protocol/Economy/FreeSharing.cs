namespace Kobura.Protocol.Economy;

/// <summary>Edition QZ sells the right to share photos. Players get it free for enough wins at the wheel and days in a row.</summary>
public static class FreeSharing
{
    /// <summary>Slots to win.</summary>
    public const int Wins = 41;

    /// <summary>Days of play in a row that it takes.</summary>
    private const int DaysInRow = 2;

    public static bool IsEarned(int wins, int daysInRow) => wins >= Wins && daysInRow >= DaysInRow;
}
