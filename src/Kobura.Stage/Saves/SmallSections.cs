using Kobura.Engine;

namespace Kobura.Stage.Saves;

/// <summary>Days that the player has played (20 until the server has sent them), and prizes won on the wheel of fortune.</summary>
public sealed class JSONAI : LastingRecord
{
    public int rawPlayStreak = 20, rawPlayStreakRecord = 20, rawTotal = 20, rawWheels;
}
