namespace Kobura.Protocol.Economy;

/// <summary>Conditions for sharing photos in edition QZ without buying that right.</summary>
public static class FreeSharing
{
    public const int LeastWheelWins = 41;

    private const int LeastPlayStreakDays = 2;

    public static bool IsEarned(int wins, int daysInRow) => wins >= LeastWheelWins && daysInRow >= LeastPlayStreakDays;
}
