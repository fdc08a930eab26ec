using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Customization.Motions;
using Kobura.Game.Customization.People;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Resources.Saves;
using Kobura.Game.Story;
using Kobura.Game.Things;
using Kobura.Game.Things.Animals;

namespace Kobura.Game.Player;

/// <summary>Puts the player's avatar into a map, with a camera behind it, and opens the heads-up display.</summary>
public sealed class MapEntry : Component
{
    private const float OfferTime = 20f;

    public static void AddTo(Scene scene) => scene.Add("MapEntry").Add<MapEntry>();

    protected override void OnStart()
    {
        GlobalSetUp.MakeManagers();
        QuestManager.Instance.loadQuestsFromSaveGameFile();
        var avatar = World.Create(AllStaticMemberVariable.gimmePlayersName());
        avatar.Tag = AllStaticMemberVariable.Tag.PLAYER;
        avatar.Layer = AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC;
        if (World.Find("SPAWNING_POINT_PLAYER") is { } spot)
        {
            avatar.Transform.SetPositionAndRotation(spot.Transform.Position, spot.Transform.Rotation);
        }

        PersonBuilder.Build(avatar, AvatarLook.Of(SaveGame.Instance.getKoburasEquipment()));
        HeldThings.Show(avatar, SaveGame.Instance.getKoburasEquipment());
        avatar.Add<Avatar>(static a => a.IsOwn = true);
        avatar.Add<CharacterBody>();
        avatar.Add<BackOnGround>();
        var last = avatar.Add<LastPlace>();
        bool isBack = SaveGame.Instance.newJSON.jsonConfig.autoLoadLastPos && last.IsElsewhere && last.Return();
        Doors.Furnish(World, Home.Map);
        FirstSteps.Offer(World);
        var camera = World.Create("MainCamera").Add<FollowCamera>(c => c.Target = avatar.Transform);
        UIOptions.Instance.setPlayer(avatar, camera.Object.Get<Camera>());
        avatar.Get<ThirdPersonCharacter>()!.applySavedStyles();
        avatar.Add<ThirdPersonUserControl>().updateMainCamera(camera.Transform);
        Doors.Furnish(camera.Object, Home.View);
        Doors.Furnish(avatar, Home.Avatar);
        Doors.Furnish(avatar, Home.OwnAvatar);
        LooseThings.AddTo(World, World.ActiveScene.Name);
        StartRoutine(StrayAnimal.Appear(World, avatar.Transform.Position, count: 3));
        SchoolClock.Instance.Light(World.ActiveScene);
        if (!isBack && last.IsElsewhere)
        {
            StartRoutine(OfferLastPlace(World.Interface.Screen<MapHud>()!, last));
        }
    }

    protected override void OnDestroy()
    {
        if (UIOptions.Exists)
        {
            UIOptions.Instance.setPlayer(null, null);
        }
    }

    private static IEnumerable<Wait> OfferLastPlace(MapHud hud, LastPlace last)
    {
        hud.Offer("GoBack", "Back to where you were", () =>
        {
            if (!last.Return())
            {
                hud.Interface.Notice("Nobody can stand there any more", Roles.Failure);
            }
        });
        yield return Wait.Seconds(OfferTime);
        hud.Withdraw("GoBack");
    }
}
