using Kobura.Engine;

namespace Kobura.Game.SmallAvatars;

/// <summary>Where the player goes in the editions with small avatars, and how strong the monsters are there. Kept as long as the game runs.</summary>
public sealed class Islands : WorldSystem
{
    /// <summary>The player's own island, a world that players share, and the island of the monsters.</summary>
    public const int Own = 0, Shared = 1, Mushrooms = 2;

    /// <summary>Players choose up to the last but one; the island itself goes one higher.</summary>
    public const int HighestDifficulty = 200;

    // What the player has chosen, while somebody else's room settles it.
    private int? _own;

    public event Action? Changed;

    /// <summary>Number of the chosen island.</summary>
    public int Selected
    {
        get;
        set
        {
            field = value;
            Changed?.Invoke();
        }
    } = Mushrooms;

    /// <summary>From 0; monsters are stronger the higher it is.</summary>
    public int Difficulty
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, HighestDifficulty);
            Changed?.Invoke();
        }
    } = 1;

    /// <summary>A room has settled where the player goes, and how strong monsters are there.</summary>
    internal void Arrive(int? difficulty, bool isWorldOfPlayers, bool isGuest)
    {
        _own = isGuest ? Difficulty : null;
        Difficulty = difficulty ?? Difficulty;
        Selected = isWorldOfPlayers ? Shared : Selected;
    }

    /// <summary>Strong monsters stay with who likes them.</summary>
    internal void Leave()
    {
        if (_own is { } own)
        {
            (Difficulty, _own) = (own, null);
        }
    }
}
