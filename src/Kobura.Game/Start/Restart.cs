using Kobura.Game.Accounts;
using Kobura.Game.Multiplayer;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Start;

/// <summary>Returns to the start scene and loads the player's profile again, for example after a change of account.</summary>
public static class Restart
{
    public static void Go()
    {
        if (AllStaticMemberVariable.basicUser is { userName.Length: > 0 })
        {
            // Removes friends' lines and rooms, which the next player on this machine must not see.
            CanvasLoggerManager.Instance.clear();
            RoomVisit.Instance.PrivateLobbyWord = "";
            RoomVisit.Instance.LeaveLobby();
        }

        AccountProfile.Forget();
        LoadingScene.Go(AllStaticMemberVariable.GET_SCENE_NAME_START_SCREEN());
    }
}
