namespace Kobura.Game.Accounts;

/// <summary>
/// On how many days the player has played, and how many wheel spins are left: texts from the server to show, and the numbers behind them.
/// </summary>
public sealed class PlayDays
{
    public string PlayStreak = "", PlayStreakRecord = "", TotalTimesPlayed = "", NextSpinsIn = "", Spins = "";

    public int SpinsLeft, RawPlayStreak, RawPlayStreakRecord, RawTotal;
}
