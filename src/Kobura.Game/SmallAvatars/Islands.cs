using Kobura.Engine;
using Kobura.Stage.Saves;

namespace Kobura.Game.SmallAvatars;

/// <summary>Where the player goes in the editions with small avatars, and how strong the monsters are there.</summary>
public sealed class Islands : WorldSystem
{
    /// <summary>The player's own island, a world that players share, and the island of the monsters.</summary>
    public const int Own = 0, Shared = 1, Mushrooms = 2;

    /// <summary>Players choose up to the last but one; the island itself goes one higher.</summary>
    public const int HighestDifficulty = 200;

    // What another player's room has settled.
    private int? _difficultyThere;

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
        get => _difficultyThere ?? Kept.difficulty;
        set
        {
            value = Math.Clamp(value, 0, HighestDifficulty);
            (_difficultyThere, Kept.difficulty) = _difficultyThere is null ? ((int?)null, value) : (value, Kept.difficulty);
            Changed?.Invoke();
        }
    }

    private static JSONConfig.SmallAvatarSettings Kept => SaveGame.Instance.newJSON.jsonConfig.smallAvatars;

    /// <summary>A room has settled where the player goes, and how strong monsters are there.</summary>
    internal void Arrive(int? difficulty, bool isWorldOfPlayers, bool isGuest)
    {
        _difficultyThere = isGuest ? Difficulty : null;
        Difficulty = difficulty ?? Difficulty;
        Selected = isWorldOfPlayers ? Shared : Selected;
    }

    /// <summary>After a visit the own difficulty is back.</summary>
    internal void Leave()
    {
        _difficultyThere = null;
        Changed?.Invoke();
    }
}
