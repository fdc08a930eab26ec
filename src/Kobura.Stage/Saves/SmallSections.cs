using Kobura.Engine;

namespace Kobura.Stage.Saves;

/// <summary>Counters of the welcome panel.</summary>
public sealed class JSONAI : LastingRecord
{
    public int rawPlayStreak = 20, rawPlayStreakRecord = 20, rawTotal = 20, rawWheels;
}
