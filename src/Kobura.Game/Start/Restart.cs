using Kobura.Game.Accounts;
using Kobura.Game.Multiplayer;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Start;

/// <summary>The way back to the start, where another account may go on.</summary>
public static class Restart
{
    public static void Go()
    {
        if (AllStaticMemberVariable.basicUser is { userName.Length: > 0 })
        {
            // The next player on this machine reads nothing of friends' lines, nor finds their rooms.
            CanvasLoggerManager.Instance.clear();
            RoomVisit.Instance.PrivateLobby = "";
            RoomVisit.Instance.LeaveLobby();
        }

        AccountProfile.Forget();
        LoadingScene.Go(AllStaticMemberVariable.GET_SCENE_NAME_START_SCREEN());
    }
}
