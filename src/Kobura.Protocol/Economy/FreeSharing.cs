namespace Kobura.Protocol.Economy;

/// <summary>Conditions for sharing photos in edition QZ without buying that right.</summary>
public static class FreeSharing
{
    /// <summary>Slots of the wheel that the player must have won.</summary>
    public const int Wins = 41;

    /// <summary>Days in a row on which the player must have played.</summary>
    private const int DaysInRow = 2;

    public static bool IsEarned(int wins, int daysInRow) => wins >= Wins && daysInRow >= DaysInRow;
}
