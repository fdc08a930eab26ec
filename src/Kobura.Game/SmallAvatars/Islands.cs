using Kobura.Engine;
using Kobura.Stage.Saves;

namespace Kobura.Game.SmallAvatars;

/// <summary>The chosen island in the editions with small avatars, and the strength of the monsters there.</summary>
public sealed class Islands : WorldSystem
{
    /// <summary>The player's own island, a world that players share, and the island of the monsters.</summary>
    public const int Own = 0, Shared = 1, Mushrooms = 2;

    /// <summary>Highest difficulty, which only the island's rings reach. The menu ends one lower.</summary>
    public const int HighestDifficulty = 200;

    // Difficulty in the room of another player; null elsewhere.
    private int? _difficultyThere;

    public event Action? Changed;

    public int Selected
    {
        get;
        set
        {
            field = value;
            Changed?.Invoke();
        }
    } = Mushrooms;

    /// <summary>Difficulty, from 0. Monsters are stronger the higher it is.</summary>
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

    /// <summary>Takes over the island and the difficulty of a room.</summary>
    internal void Arrive(int? difficulty, bool isWorldOfPlayers, bool isGuest)
    {
        _difficultyThere = isGuest ? Difficulty : null;
        Difficulty = difficulty ?? Difficulty;
        Selected = isWorldOfPlayers ? Shared : Selected;
    }

    /// <summary>Restores the player's own difficulty after a visit.</summary>
    internal void Leave()
    {
        _difficultyThere = null;
        Changed?.Invoke();
    }
}
