using Kobura.Engine;
using Kobura.Stage.Saves;

namespace Kobura.Game.SmallAvatars;

/// <summary>The chosen island in the editions with small avatars, and the strength of the monsters there.</summary>
public sealed class Islands : WorldSystem
{
    public const int Own = 0, Shared = 1, Mushrooms = 2;

    public const int HighestDifficulty = 200;

    // Null unless the player is a guest in a room.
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

    internal void Arrive(int? difficulty, bool isWorldOfPlayers, bool isGuest)
    {
        _difficultyThere = isGuest ? Difficulty : null;
        Difficulty = difficulty ?? Difficulty;
        Selected = isWorldOfPlayers ? Shared : Selected;
    }

    internal void Leave()
    {
        _difficultyThere = null;
        Changed?.Invoke();
    }
}
