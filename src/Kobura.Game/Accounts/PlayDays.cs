namespace Kobura.Game.Accounts;

/// <summary>The player's days of play and spins, as the server sends them: texts to show, and the numbers behind them.</summary>
public sealed class PlayDays
{
    public string PlayStreak = "", PlayStreakRecord = "", TotalTimesPlayed = "", NextSpinsIn = "", Spins = "";

    public int SpinsLeft, RawPlayStreak, RawPlayStreakRecord, RawTotal;
}
