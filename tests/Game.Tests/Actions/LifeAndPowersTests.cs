/*
 * Tests what harms, protects and changes an avatar: a dragon's flame, hits, shields, spells,
 * growing, flying and paint. The base class has already entered the map, so each test adds what it
 * needs, a dragon or a friend, acts on the components and lets game time pass before looking.
 * Waiting times are part of what is tested, since falling, lying and getting up each take their
 * seconds.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Customization;
using Kobura.Game.Interactions;
using Kobura.Game.Player;
using Kobura.Game.Rides;
using Kobura.Stage;
using Kobura.Stage.People;
using Xunit;

namespace Kobura.GameTests.Actions;

public sealed class LifeAndPowersTests : GameInMap
{
    private static Life Life => Avatar.Get<Life>()!;

    [Fact]
    public void A_dragons_sneeze_makes_the_player_hop_about_unless_their_scepter_scares_it()
    {
        var at = Avatar.Transform.Position + Avatar.Transform.Forward;
        // Spawned one step ahead and turned towards the avatar, so that the flame meets it.
        var dragon = World.Spawn("pets/DRAKE", at, Angles.Look(-Avatar.Transform.Forward)).Get<DragonFlame>()!;
        World.Run(0.1f);
        dragon.Sneeze();
        World.Run(1f);
        Assert.Equal("hot-feet", Avatar.Get<Animator>()!.StateName());
        Assert.False(Engagements.Of(Avatar).Can(Bars.Walking));
        World.Run(4f);
        Assert.True(Engagements.Of(Avatar).Can(Bars.Walking));
        // The scepter is put on only after walking is free again, so that what is seen next comes
        // from the second sneeze and not from the first.
        Avatar.Get<HeldLook>()!.Change(static worn => worn.SCEPTER_L = 4);
        World.Run(0.1f);
        dragon.Sneeze();
        World.Run(0.1f);
        Assert.True(Engagements.Of(Avatar).Can(Bars.Walking));
    }

    [Fact]
    public void A_player_without_life_gets_up_again_in_the_same_place()
    {
        var before = Avatar.Transform.Position;
        // The hits add up to 12 against 10 points of life; what is left has to end at exactly 0.
        for (int i = 0; i < 4; i++)
        {
            Life.Take(new Hit(3));
        }

        Assert.Equal(0, Life.Left);
        // RunUntil gives up after eight seconds and returns false, so recovering too late fails as
        // well.
        Assert.True(World.RunUntil(static () => Life.Left == Life.PersonPoints, 8f));
        Assert.False(AllStaticMemberVariable.isSTARTSCENELOADED());
        Assert.InRange(Vector3.Distance(before, Avatar.Transform.Position), 0f, 0.5f);
    }

    [Fact]
    public void A_beaten_player_falls_over_and_gets_up_again_and_a_shield_keeps_hits_off()
    {
        var friend = World.Create("Friend");
        friend.Transform.Position = Avatar.Transform.Position + new Vector3(2f, 0.1f, 0f);
        PersonBuilder.Build(friend, new Look());
        friend.Add<CharacterBody>();
        World.Run(0.2f);
        var life = Life.Of(friend)!;
        life.Take(new Hit(6, Avatar));
        Assert.Equal((4, false), (life.Left, life.IsOut));
        // Only 4 points are left, so this second hit of 6 puts the friend out. After 2.5 seconds
        // they lie with the head low, and six seconds later they stand with full life.
        life.Take(new Hit(6, Avatar));
        World.Run(2.5f);
        Assert.False(Engagements.Of(friend).Can(Bars.Walking));
        Assert.True(friend.Get<Skeleton>()!["Head"]!.Position.Y < friend.Transform.Position.Y + 0.8f);
        World.Run(6f);
        Assert.Equal((Life.PersonPoints, true), (life.Left, Engagements.Of(friend).Can(Bars.Walking)));
        Assert.True(friend.Get<Skeleton>()!["Head"]!.Position.Y > friend.Transform.Position.Y + 0.9f);

        // Now the player is put out with one full hit. The shield button pressed meanwhile must do
        // nothing, and only the press after six seconds raises it.
        Life.Take(new Hit(Life.PersonPoints, friend));
        Menu.Enter("UTIL_LVL3_THROW");
        Menu.Press("V3");
        Assert.False(Avatar.Get<Protection>()!.KeepsOff(Immune.Magic));
        World.Run(6f);
        Menu.Press("V3");
        Life.Take(new Hit(6, friend));
        // Nothing is lost from the hit of 6, because the shield was up before it came.
        Assert.Equal(Life.PersonPoints, Life.Left);
        Menu.Press("V1");
        World.Run(2f);
        Assert.Single(World.All<Ice>());
    }

    [Fact]
    public void Another_avatar_has_the_same_abilities_for_itself()
    {
        var other = World.Create("Friend");
        other.Transform.Position = Avatar.Transform.Position + new Vector3(2f, 0.1f, 0f);
        PersonBuilder.Build(other, new Look());
        other.Add<CharacterBody>();
        // Gives the friend an avatar's components, without which the calls below would find none.
        Doors.Furnish(other, Home.Avatar);
        World.Run(0.2f);
        other.Get<Growing>()!.Become(105);
        other.Get<Flying>()!.Rise();
        // Taken before the shield is up, so 3 of 10 points go and 7 stay.
        other.Get<Life>()!.Take(new Hit(3, Avatar));
        other.Get<Protection>()!.RaiseShield();
        World.Run(1f);
        Assert.True(other.Transform.Position.Y > Avatar.Transform.Position.Y + 1f && other.Transform.LocalScale.Y > 1.04f);
        // The player shares nothing with the friend: they don't fly, and their menu hasn't changed
        // its page.
        Assert.Equal((false, ActionMenu.UsualPage), (Avatar.Get<ThirdPersonCharacter>()!.m_Flying, Menu.Page.Key));
        Assert.Equal((true, false), (other.Get<Protection>()!.KeepsOff(Immune.Magic), Avatar.Get<Protection>()!.KeepsOff(Immune.Magic)));
        Assert.Equal((7, Life.PersonPoints), (other.Get<Life>()!.Left, Life.Left));
    }

    [Fact]
    public void Loading_paint_passes_over_the_kinds_that_are_used_up()
    {
        var paints = Avatar.Get<Paints>()!;
        paints.Add(PaintKind.Fire, 2);
        // Each load is read at once, before the next one changes it. The null in the middle is the
        // turn at which no paint is loaded; kinds that have run out get no turn.
        PaintKind?[] loaded = [.. Enumerable.Range(0, 3).Select(_ =>
        {
            paints.LoadNext();
            return paints.Loaded;
        })];
        Assert.Equal([PaintKind.Fire, null, PaintKind.Fire], loaded);
    }
}
