namespace Kobura.Game.Minigames;

/// <summary>What the owl of <see cref="GreenLight"/> does.</summary>
public enum OwlMood
{
    /// <summary>The owl looks away: players may walk.</summary>
    Sings,
    TurnsRound,

    /// <summary>The owl looks at the players: nobody may move.</summary>
    Looks,
    TurnsBack,
}
