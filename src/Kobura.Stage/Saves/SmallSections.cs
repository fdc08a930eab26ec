using Kobura.Engine;

namespace Kobura.Stage.Saves;

/// <summary>When the document was made.</summary>
public sealed class JSONMiyaneKoburaCondition : LastingRecord
{
    public string dateOfLastLogin = SaveDates.ToText(DateTime.Now);
}

/// <summary>Where the heroine's home is.</summary>
public sealed class JSONMiyanesPosition : LastingRecord
{
    public float sceneMiyanesHomeMiyanePositionX = 0.45f, sceneMiyanesHomeMiyanePositionY = 0.1182332f, sceneMiyanesHomeMiyanePositionZ = 36.89f;
    public float sceneMiyanesHomeMiyaneRotationX, sceneMiyanesHomeMiyaneRotationY = 84f, sceneMiyanesHomeMiyaneRotationZ;
}

/// <summary>Counters of the welcome panel.</summary>
public sealed class JSONAI : LastingRecord
{
    public int rawPlayStreak = 20, rawPlayStreakRecord = 20, rawTotal = 20, rawWheels;
}
