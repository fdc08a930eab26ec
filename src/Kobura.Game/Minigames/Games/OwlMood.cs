namespace Kobura.Game.Minigames;

/// <summary>Actions of the owl in <see cref="GreenLight"/>.</summary>
public enum OwlMood
{
    /// <summary>The owl looks away: players may walk.</summary>
    Sings,
    TurnsRound,

    /// <summary>The owl looks at the players: nobody may move.</summary>
    Looks,
    TurnsBack,
}
