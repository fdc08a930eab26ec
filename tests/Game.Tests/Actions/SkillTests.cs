/*
 * Tests skills that the player learns or casts: opening locks, going unseen, bewitching, growing
 * and flying. The constructor enters the map in the QZ edition, and tests that need KX switch
 * afterwards. Most of them start something, let a set time pass and check the state both during
 * and after it, because spells take time to cast, wear off, and held buttons must stop when
 * released.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Economy;
using Kobura.Game.Interactions;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Actions;

public sealed class SkillTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public SkillTests()
    {
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 0;
        // The edition is static and some tests here change it, so it is set anew for each one
        // before the scene is entered.
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.QZ;
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        World.Run(0.5f);
    }

    private World World => _game.World;

    private static SceneObject Avatar => Game.Player.Avatar.Own(GameState.World)!.Object;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_lock_opens_only_with_the_skill()
    {
        var door = World.All<SimpleLock>().First().Object;
        // The prompt belonging to a door is found by its tag, and Act is called on it directly, so
        // no player has to walk up.
        var prompt = Doors.All<Prompt>().First(p => p.Key == door.Tag);
        Assert.False(IsFree());
        prompt.Act(null!, door);
        // The first try is made without the skill and must leave the way blocked, although the
        // prompt was used in the same manner.
        World.Run(0.2f);
        Assert.False(IsFree());
        Skills.Take(Skill.Locks);
        prompt.Act(null!, door);
        World.Run(1f);
        Assert.True(IsFree());
        Assert.True(door.Get<Door>()!.IsOpen);

        // A ray starts one unit up and one in front of the door and goes 1.5 units back through
        // it. The way is free if it hits nothing, so this tests the real obstacle and not only
        // IsOpen.
        bool IsFree() => !World.Get<PhysicsWorld>().Raycast(door.Transform.Point(new(0f, 1f, 1f)), -door.Transform.Forward, out _, 1.5f, -1);
    }

    [Fact]
    public void An_interrupted_spell_has_no_effect_and_can_be_cast_again()
    {
        var unseen = Avatar.Get<Unseen>()!;
        unseen.Toggle();
        World.Run(0.5f);
        // Ends the casting half a second in. Three more seconds pass to show that the effect
        // doesn't arrive late.
        Engagements.Of(Avatar).EndAll();
        World.Run(3f);
        Assert.Null(Avatar.Get<Disguise>());

        unseen.Toggle();
        // A second toggle during the casting takes the first one back, so nothing happens here
        // either.
        unseen.Toggle();
        World.Run(2f);
        Assert.Null(Avatar.Get<Disguise>());

        unseen.Toggle();
        World.Run(2f);
        Assert.Equal((true, false), (Avatar.Get<Disguise>()!.IsUnseen, Avatar.GetBelow<Person>()!.Body.Enabled));
        // The spell wears off by itself in this minute. The Disguise component is still there
        // afterwards; only its IsUnseen is off and the body is shown again.
        World.Run(61f);
        Assert.False(Avatar.Get<Disguise>()!.IsUnseen);
        Assert.True(Avatar.GetBelow<Person>()!.Body.Enabled);
    }

    [Fact]
    public void Magic_in_KX_hits_whoever_stands_in_the_line_of_sight()
    {
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.KX;
        Skills.Take(Skill.Witching);
        var friend = World.Create("Friend");
        // The friend is placed along the camera's direction and not the avatar's, since the line
        // of sight is what counts. Setting Y to 0 keeps them on the ground even if the camera
        // looks down.
        friend.Transform.Position = Avatar.Transform.Position + (UIOptions.Instance.mainCamera1!.Transform.Forward with { Y = 0f } * 3f);
        PersonBuilder.Build(friend, new Look());
        friend.Add<CharacterBody>();
        World.Run(0.2f);
        ActionMenu.Instance.Enter("SKILL");
        ActionMenu.Instance.Press("V1");
        ActionMenu.Instance.Bar.List.Entries.First(static e => e.Text == "Bewitch who is ahead").Use();
        World.Run(4.5f);
        Assert.True(Disguise.HidesAsAnimal(friend));
    }

    [Fact]
    public void Beside_somebody_the_lens_of_a_tiny_player_stays_above_their_hips()
    {
        var friend = World.Create("Friend");
        friend.Transform.Position = Avatar.Transform.Position + new Vector3(0.8f, 0f, 0.5f);
        PersonBuilder.Build(friend, new Look());
        Avatar.Get<Growing>()!.Become(25);
        // The look axis is held at its end for four seconds, so the camera is pushed as far as it
        // will go before its height is compared.
        World.Input.SetAxis("PadLook.Y", 1f);
        World.Run(4f);
        float hips = friend.Get<Skeleton>()!["Hips"]!.Position.Y;
        Assert.True(UIOptions.Instance.mainCamera1!.Transform.Position.Y > hips);
    }

    [Fact]
    public void A_held_button_makes_the_player_grow_on_until_it_is_released()
    {
        ActionMenu.Instance.Enter("GROW");
        World.Input.Press(Key.Digit3);
        World.Run(1.5f);
        int tall = Avatar.Get<Growing>()!.Size;
        World.Input.Release(Key.Digit3);
        // One more second without the key shows that growing has really stopped: the size must be
        // exactly the one read before the release.
        World.Run(1f);
        Assert.InRange(tall, 125, 145);
        Assert.Equal(tall, Avatar.Get<Growing>()!.Size);
    }

    [Fact]
    public void A_flying_avatar_rises_and_sinks_while_a_button_is_held()
    {
        Avatar.Get<Flying>()!.Rise();
        World.Run(2f);
        float low = Height();
        // Both heights are read two seconds after the key was released, so the drift that follows
        // is part of the distance.
        Hold(Key.Digit4, 3f);
        float high = Height();
        Assert.InRange(high - low, 8f, 16f);
        Hold(Key.Digit3, 2f);
        Assert.InRange(high - Height(), 5f, 14f);

        static float Height() => Avatar.Transform.Position.Y;

        void Hold(Key key, float seconds)
        {
            World.Input.Press(key);
            World.Run(seconds);
            World.Input.Release(key);
            World.Run(2f);
        }
    }

    [Theory]
    [InlineData(AllStaticMemberVariable.GAME_SET.QZ, 0, 290, 25)]
    [InlineData(AllStaticMemberVariable.GAME_SET.KX, 60, 120, 60)]
    public void Sizes_have_limits_and_are_earned_in_one_edition(AllStaticMemberVariable.GAME_SET edition, int collected, int tallest, int smallest)
    {
        AllStaticMemberVariable.GAME = edition;
        AllStaticMemberVariable.PLAYER_LOYALTY_TOTAL_COLLECTED = collected;
        var growing = Avatar.Get<Growing>()!;
        Repeat(growing.Grow);
        Assert.Equal(tallest, growing.Size);
        Repeat(growing.Shrink);
        Assert.Equal(smallest, growing.Size);
        // Size is a percentage of the avatar's scale, so 25 has to show as 0.25.
        Assert.Equal(smallest / 100f, Avatar.Transform.LocalScale.Y, 0.01f);

        static void Repeat(Action step)
        {
            // Eighty steps are enough to arrive at either limit, and those left over must not go
            // past it.
            for (int i = 0; i < 80; i++)
            {
                step();
            }
        }
    }
}
