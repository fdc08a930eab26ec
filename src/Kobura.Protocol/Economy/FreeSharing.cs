namespace Kobura.Protocol.Economy;

/// <summary>Conditions for sharing photos in edition QZ without buying that right.</summary>
public static class FreeSharing
{
    public const int Wins = 41;

    private const int DaysInRow = 2;

    public static bool IsEarned(int wins, int daysInRow) => wins >= Wins && daysInRow >= DaysInRow;
}
