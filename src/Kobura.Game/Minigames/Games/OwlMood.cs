namespace Kobura.Game.Minigames;

public enum OwlMood
{
    /// <summary>The owl looks away: players may walk.</summary>
    Sings,
    TurnsRound,

    Looks,
    TurnsBack,
}
