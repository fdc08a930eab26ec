namespace Kobura.Game.Accounts;

/// <summary>Texts from the server to show, and the numbers behind them.</summary>
public sealed class PlayDays
{
    public string PlayStreak = "", PlayStreakRecord = "", TotalTimesPlayed = "", NextSpinsIn = "", Spins = "";

    public int SpinsLeft, RawPlayStreak, RawPlayStreakRecord, RawTotal;
}
