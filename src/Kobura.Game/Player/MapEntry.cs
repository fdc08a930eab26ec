using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Customization.People;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Player;

/// <summary>Puts the player's avatar into a map, with a camera behind it, and opens the heads-up display.</summary>
public sealed class MapEntry : Component
{
    public static void AddTo(Scene scene) => scene.Add("MapEntry").Add<MapEntry>();

    protected override void OnStart()
    {
        GlobalSetUp.MakeManagers();
        var avatar = World.Create(AllStaticMemberVariable.gimmePlayersName());
        avatar.Tag = AllStaticMemberVariable.Tag.PLAYER;
        avatar.Layer = AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC;
        if (World.Find("SPAWNING_POINT_PLAYER") is { } spot)
        {
            avatar.Transform.SetPositionAndRotation(spot.Transform.Position, spot.Transform.Rotation);
        }

        PersonBuilder.Build(avatar, AvatarLook.Of(SaveGame.Instance.getKoburasEquipment()));
        avatar.Add<CharacterBody>();
        var camera = World.Create("MainCamera").Add<FollowCamera>(c => c.Target = avatar.Transform);
        avatar.Add<PlayerControl>(c => c.Eyes = camera.Transform);
        World.Interface.Open<MapHud>();
    }
}
