/*
 * Holds which island is selected and how strong its monsters are, and raises Changed when either
 * is set. The strength normally lives in the save. A guest in a room uses _hostDifficulty instead,
 * from EnterRoom until LeaveRoom, so that the guest's own saved value survives the visit.
 */
using Kobura.Engine;
using Kobura.Stage.Saves;

namespace Kobura.Game.SmallAvatars;

/// <summary>The chosen island in the editions with small avatars, and the strength of the monsters there.</summary>
public sealed class Islands : WorldSystem
{
    public const int Own = 0, PlayersWorld = 1, Mushrooms = 2;

    public const int HighestDifficulty = 200;

    // Null unless the player is a guest in a room.
    private int? _hostDifficulty;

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
        get => _hostDifficulty ?? Settings.difficulty;
        set
        {
            // Written to where the getter reads: for a guest with 30 saved, a change to 90 goes to
            // _hostDifficulty and the save keeps 30.
            value = Math.Clamp(value, 0, HighestDifficulty);
            (_hostDifficulty, Settings.difficulty) = _hostDifficulty is null ? ((int?)null, value) : (value, Settings.difficulty);
            Changed?.Invoke();
        }
    }

    private static JSONConfig.SmallAvatarSettings Settings => SaveGame.Instance.newJSON.jsonConfig.smallAvatars;

    internal void EnterRoom(int? difficulty, bool isWorldOfPlayers, bool isGuest)
    {
        // Must come before Difficulty is set, because a non-null _hostDifficulty steers the setter
        // away from the save.
        _hostDifficulty = isGuest ? Difficulty : null;
        Difficulty = difficulty ?? Difficulty;
        Selected = isWorldOfPlayers ? PlayersWorld : Selected;
    }

    internal void LeaveRoom()
    {
        _hostDifficulty = null;
        Changed?.Invoke();
    }
}
