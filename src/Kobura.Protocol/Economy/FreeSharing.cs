namespace Kobura.Protocol.Economy;

/// <summary>In edition QZ a player who has won much at the wheel and came back the next day shares photos without buying that.</summary>
public static class FreeSharing
{
    /// <summary>Slots to win.</summary>
    public const int Wins = 41;

    /// <summary>Days of play in a row that it takes.</summary>
    private const int DaysInRow = 2;

    public static bool IsEarned(int wins, int daysInRow) => wins >= Wins && daysInRow >= DaysInRow;
}
