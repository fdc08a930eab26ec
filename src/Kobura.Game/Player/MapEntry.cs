/*
 * Sets up a map when its scene starts: managers and quests first, then the avatar, its camera and
 * controls, and last the offer to go back to the saved place. CreateAvatar also decides whether
 * this is a shared room and sets _room, which the later steps of OnStart read, so it must run
 * before them. Going back without asking happens only outside rooms and stories; otherwise the
 * player may get a button in MapHud for a minute. OnDestroy takes the avatar out of UIOptions and
 * ends the room visit.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Places;
using Kobura.Game.Places.Story;
using Kobura.Game.Rides;
using Kobura.Game.Start;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Player;

/// <summary>Puts the player's avatar into a map, with a camera behind it, and opens the heads-up display.</summary>
public sealed class MapEntry : Component
{
    private const float OfferSeconds = 60f;

    private RoomWorld? _room;

    public static void AddTo(Scene scene) => scene.Add("MapEntry").Add<MapEntry>();

    protected override void OnStart()
    {
        GlobalSetUp.MakeManagers();
        QuestManager.Instance.loadQuestsFromSaveGameFile();
        var avatar = CreateAvatar();
        avatar.Name = AllStaticMemberVariable.gimmePlayersName();
        var last = avatar.Add<LastPlace>();

        bool isStory = Tale.At(World.ActiveScene.Name) is not null;
        // Return stands last because it moves the avatar: it runs only when the other conditions
        // hold. It also comes before the camera is made, which then starts out with an avatar that
        // is already in place.
        bool isBack = _room is null && !isStory && SaveGame.Instance.newJSON.jsonConfig.autoLoadLastPos && last.CanReturn && last.Return();
        Doors.Furnish(World, Home.Map);
        FirstSteps.Offer(World);
        var camera = World.Create("MainCamera").Add<FollowCamera>(c => c.Target = avatar.Transform);
        UIOptions.Instance.setPlayer(avatar, camera.Object.Get<Camera>());
        avatar.Get<ThirdPersonCharacter>()!.applySavedStyles();
        avatar.Add<ThirdPersonUserControl>().updateMainCamera(camera.Transform);
        Doors.Furnish(camera.Object, Home.View);
        Doors.Furnish(avatar, Home.OwnAvatar);
        LooseThings.AddTo(World, World.ActiveScene.Name);
        RoomVisit.Instance.OnMapReady();
        SchoolClock.Instance.Light(World.ActiveScene);
        if (!isStory)
        {
            StartRoutine(StrayAnimal.Appear(World, avatar.Transform.Position, count: 3));
        }

        if (_room is null && !isStory && !isBack && last.CanReturn)
        {
            StartRoutine(OfferLastPlace(World.Interface.Screen<MapHud>()!, last.Return));
        }
        else if (_room is null && isStory && !SceneManagerStoryModus.Instance.HasTravelled && last.WayBackInStory() is { } back)
        {
            StartRoutine(OfferLastPlace(World.Interface.Screen<MapHud>()!, back));
        }
    }

    protected override void OnDestroy()
    {
        // Asking for Exists first avoids touching a manager that is already gone when the scene is
        // torn down.
        if (UIOptions.Exists)
        {
            UIOptions.Instance.setPlayer(null, null);
        }

        if (RoomVisit.Exists)
        {
            RoomVisit.Instance.End(_room?.Client);
        }
    }

    private SceneObject CreateAvatar()
    {
        _room = RoomVisit.Instance.CreateRoomWorld();
        var spot = World.Find("SPAWNING_POINT_PLAYER")?.Transform;
        var places = World.Find("PlayerStarts")?.Children.ToArray() ?? [];
        var (at, turn) = (spot?.Position ?? default, spot?.Rotation ?? Quaternion.Identity);
        if (_room?.Client.Me is not { } me)
        {
            return World.Spawn(AvatarTemplate.Name, at, turn);
        }

        // Spreads players over the starts by their number: with 3 starts, number 7 gets index 1.
        // Without starts the spawning point serves, and the rotation comes from there in both
        // cases.
        at = places.Length > 0 ? places[me.Number % places.Length].Transform.Position : at;
        return _room.Make(AvatarTemplate.Name, at, turn, SharedLook.OwnAvatarData)!.Object;
    }

    private static IEnumerable<Wait> OfferLastPlace(MapHud hud, Func<bool> returns)
    {
        hud.Offer("GoBack", "Back to where you were", () =>
        {
            // An avatar without engagements may go at once. If Free refuses, nothing moves and no
            // notice appears; the notice is only for a way back that fails.
            if (Engagements.Own?.Free(Bars.Travelling) != false && !returns())
            {
                hud.Interface.Notice("Nobody can stand there any more", Roles.Failure);
            }
        });
        yield return Wait.Seconds(OfferSeconds);
        hud.Withdraw("GoBack");
    }
}
