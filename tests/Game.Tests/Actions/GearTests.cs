using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Customization;
using Kobura.Game.Customization.People;
using Kobura.Game.Foundation;
using Kobura.Game.Places.Building;
using Kobura.Game.Player;
using Kobura.Game.Resources.Saves;
using Xunit;

namespace Kobura.GameTests.Actions;

/// <summary>What players have in their hands in the bag, they have in their hands in the maps.</summary>
public sealed class GearTests : IDisposable
{
    private readonly GameFixture _game = new(new Catalogue(typeof(Model).Assembly));

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Gear_from_the_bag_is_held_and_swung_and_taken_up_again()
    {
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.YH;
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 0;
        _game.Web.Replies["getPresence"] = "OK†flower†Hello†Swords/2†Shields/1";
        _game.World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        _game.World.Run(1f);
        var avatar = UIOptions.Instance.targetPlayer!;
        Assert.NotNull(avatar.Get<Equipment>()!.At("LeftHand"));

        var friend = _game.World.Create("Friend");
        friend.Transform.Position = avatar.Transform.Position + avatar.Transform.Forward;
        PersonBuilder.Build(friend, new Look());
        friend.Add<CharacterBody>();
        Doors.Furnish(friend, Home.Avatar);
        _game.World.Run(0.2f);
        avatar.Get<Hands>()!.Use();
        _game.World.Run(1f);
        Assert.True(friend.Get<Life>()!.Left < Life.Full);

        avatar.Get<Equipment>()!.Put("RightHand", null);
        avatar.Get<Equipment>()!.Put("LeftHand", null);
        _game.World.Run(1f);
        Assert.NotNull(avatar.Get<Equipment>()!.At("RightHand"));
    }
}
