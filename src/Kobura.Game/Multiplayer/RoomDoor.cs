using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;

namespace Kobura.Game.Multiplayer;

/// <summary>The way to school, where the player waits who starts the program right into a room.</summary>
public static class RoomDoor
{
    private const string Name = "RoomDoor";

    [Scene(Name)]
    public static void Build(Scene scene) => StartupScenes.AddView(scene, 9f);

    /// <summary>Starts the game there.</summary>
    public static void Begin(World world, string room, string? map)
    {
        world.EnterScene(Name);
        GlobalSetUp.MakeManagers();
        world.Interface.Notice("On the way into the room");
        RoomVisit.Instance.Enter(room, map, refused: why =>
        {
            world.Interface.Notice(why, Roles.Failure);
            LoadingScene.Go(AllStaticMemberVariable.GET_SCENE_NAME_START_SCREEN());
        });
    }
}
