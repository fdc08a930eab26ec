/*
 * Checks gear twice over: once in a loaded map, where the server's reply arms the avatar and blows
 * are exchanged with a friend, and once as bare arithmetic on Might, without entering a scene.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Combat;
using Kobura.Game.Customization;
using Kobura.Game.Player;
using Kobura.Protocol.Bag;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Actions;

public sealed class GearTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Gear_from_the_bag_is_held_and_swung_and_taken_up_again()
    {
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.YH;
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 0;
        // The reply has to be there before the scene is entered. Least and Most are both 2 and
        // Chance is 0, so a blow does exactly 2 and the result below doesn't depend on luck.
        _game.Web.Replies["getPresence"] = "OK†flower†Hello†Swords/2†Shields/1†††{\"Least\":2,\"Most\":2,\"Armor\":3,\"Critical\":5,\"Chance\":0}";
        _game.World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        _game.World.Run(1f);
        var avatar = Avatar.Own(GameState.World)!.Object;
        Assert.NotNull(avatar.Get<Equipment>()!.At("LeftHand"));

        // The first swing also takes the sword out.
        avatar.Get<Hands>()!.Use();
        _game.World.Run(1f);

        var friend = _game.World.Create("Friend");
        friend.Transform.Position = avatar.Transform.Position + avatar.Transform.Forward;
        PersonBuilder.Build(friend, new Look());
        friend.Add<CharacterBody>();
        Doors.Furnish(friend, Home.Avatar);
        _game.World.Run(0.2f);
        var shown = new List<string>();
        // Listening begins after the first swing, so only texts from the second are collected.
        MotionTextManager.Instance.Shown += shown.Add;
        avatar.Get<Hands>()!.Use();
        _game.World.Run(1f);
        Assert.Equal((Life.PersonPoints - 2L, "+2"), (friend.Get<Life>()!.Left, shown.Last()));
        avatar.Get<Life>()!.Take(new Hit(5, friend));
        // The hit of 5 is lessened by the armor of 3, so 2 points are lost.
        Assert.Equal(Life.PersonPoints - 2, avatar.Get<Life>()!.Left);

        // Both slots are emptied by hand; the gear must return to the right one by itself within a
        // second.
        avatar.Get<Equipment>()!.Put("RightHand", null);
        avatar.Get<Equipment>()!.Put("LeftHand", null);
        _game.World.Run(1f);
        Assert.NotNull(avatar.Get<Equipment>()!.At("RightHand"));
    }

    [Theory]
    [InlineData(0, 0, 2, 3, MotionTextManager.DoColor.Yellow)]
    [InlineData(4, 0, 2, 30, MotionTextManager.DoColor.Orange)]
    [InlineData(0, 100, 2 + 5 + 10, 3 + 5 + 50, MotionTextManager.DoColor.Red)]
    public void Blows_are_as_hard_as_gear_luck_and_boosts_make_them(int special, int chance, long least, long most, MotionTextManager.DoColor color)
    {
        var might = new Might(new GearTotals { Least = 2, Most = 3, Critical = 5 }, Chance: chance, Critical: 10);
        var random = new Random(1);
        Blow[] blows = [.. Enumerable.Range(0, 200).Select(_ => might.Strike(random, special))];
        // Min and Max make this a check of limits: it fails if a blow lies outside them, but the
        // limits themselves needn't be reached.
        Assert.Equal((least, most), (Math.Min(least, blows.Min(static b => b.Damage)), Math.Max(most, blows.Max(static b => b.Damage))));
        Assert.All(blows, b => Assert.Equal(color, b.Color));
        // The boost multiplies only the plain damage. The 55 is the critical part, 5 + 50, so the
        // highest is 9 + 55 = 64.
        Assert.InRange((might with { BoostFactor = 3 }).Strike(random).Damage, 3 * 2, (3 * 3) + 55);
    }
}
