namespace Kobura.Game.Minigames;

/// <summary>What the owl of <see cref="GreenLight"/> does.</summary>
public enum OwlMood
{
    /// <summary>Its back is turned: all may walk.</summary>
    Sings,
    TurnsRound,

    /// <summary>Nobody may move.</summary>
    Looks,
    TurnsBack,
}
