using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Customization;
using Kobura.Game.Customization.People;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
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
        _game.Web.Replies["getPresence"] = "OK†flower†Hello†Swords/2†Shields/1†††{\"Least\":2,\"Most\":2,\"Armor\":3,\"Critical\":5,\"Chance\":0}";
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
        var shown = new List<string>();
        MotionTextManager.Instance.Shown += shown.Add;
        avatar.Get<Hands>()!.Use();
        _game.World.Run(1f);
        Assert.Equal((Life.Full - 2, "2"), (friend.Get<Life>()!.Left, shown.Last()));
        avatar.Get<Life>()!.Take(new Hit(5, friend));
        Assert.Equal(Life.Full - 2, avatar.Get<Life>()!.Left);

        var fighter = avatar.Get<Fighter>()!;
        (fighter.Potion, fighter.Boost) = (3, 4);
        Assert.Equal((24L, MotionTextManager.DoColor.Yellow), (fighter.Strike().Damage, fighter.Strike().Color));
        Assert.All(Enumerable.Range(0, 50), _ => Assert.InRange(fighter.Strike(special: 4).Damage, 24, 240));
        AllStaticMemberVariable.basicUser = new BasicUser { vw_critical_chance = 34, vw_critical_chance_multi = 3, vw_critical_damage = 1, vw_critical_damage_multi = 10 };
        Assert.InRange(fighter.Strike().Damage, 24 + 5 + 10, 24 + 5 + 50);

        avatar.Get<Equipment>()!.Put("RightHand", null);
        avatar.Get<Equipment>()!.Put("LeftHand", null);
        _game.World.Run(1f);
        Assert.NotNull(avatar.Get<Equipment>()!.At("RightHand"));
    }
}
