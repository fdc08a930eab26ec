/*
 * Drives two fight scenes through the Guide and takes pictures on the way: one clears the shelves
 * of a paint range, the other walks a companion into a creep trap. Each stop opens its place from
 * the menu and waits until the objects it needs are in the world, because the lines after the wait
 * use them without a null check. No state is kept between the two.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Tour;

internal static class FightStops
{
    [Stop(53)]
    public static void PaintRange(Guide g)
    {
        g.Click("Places");
        g.Click("Paint range");
        g.Until(static () => GameState.World.First<RangeShelves>() is not null && Avatar.Own(GameState.World) is not null, "the paint range");
        g.Watch(2f);
        g.Press(Key.T);
        g.Picture("choose-blaster");
        g.Click("BLASTER1");
        g.Watch(0.5f);
        for (int stand = 1; stand <= 4; stand++)
        {
            g.WalkTo(GameState.World.Find($"Place_Stand_{stand}")!.Transform.Position);
            g.Press(Key.T);
            g.Play(1f);
            if (stand == 1)
            {
                g.Picture("aims-at-shelf");
            }

            // A stall is a set of targets with the same Group, and its distance is that of its
            // first target, along X only. With the player at X 4 and first targets at 1, 5 and 9,
            // the distances are 3, 1 and 5, so the second stall is chosen.
            var stall = GameState.World.All<RangeTarget>().Where(static t => t.Group is not null).GroupBy(static t => t.Group!)
                .MinBy(s => MathF.Abs(s.First().Transform.Position.X - Avatar.Own(GameState.World)!.Transform.Position.X))!;
            foreach (var target in stall)
            {
                ShootDown(g, target);
            }

            g.Press(Key.G);
        }

        g.Picture("cleared-shelves");

        // Messages about the prizes cover the buttons at first.
        g.Watch(9f);
        g.Click("range-challenges");
        g.Watch(2f);
        g.Picture("open-challenges");
        ((Tabs)GameState.World.Interface.Find("range-tabs")!).Index = 1;
        g.Watch(2f);
        g.Picture("done-challenges");
    }

    [Stop(54)]
    public static void Riverside(Guide g)
    {
        g.Click("Places");
        g.Click("School town");
        g.Until(static () => GameState.World.First<CreepTrap>() is not null && Avatar.Own(GameState.World) is not null && GameState.World.Get<Navigation>().IsReady, "the town");
        g.Watch(3f);
        var player = Avatar.Own(GameState.World)!.Object;
        var friend = GameState.World.All<Mind>().Where(static m => m.Object.Tag == AllStaticMemberVariable.Tag.RESPAWN)
            .MinBy(m => Vector3.Distance(m.Transform.Position, player.Transform.Position))!;
        friend.ComeAlong(player);
        g.WalkTo(NearestToTrap(AllStaticMemberVariable.Tag.WEAPON_RIFLE));
        g.Watch(1f);
        g.Press(Key.E);
        g.Watch(1f);
        g.Press(Key.Tab);
        g.WalkTo(GameState.World.First<CreepTrap>()!.Transform.Position);
        g.Until(static () => GameState.World.All<Creep>().Count > 0, "the creeps");
        // A missing Life doesn't match the pattern, so the wait ends only when Life exists and has
        // dropped below PersonPoints.
        g.Until(() => player.Get<Life>() is { Left: < Life.PersonPoints }, "a creep that bumps into the player");
        g.Picture("bumped");
        g.Until(static () => GameState.World.First<PaintBox>() is not null, "a companion who beats a creep");
        g.Picture("box-of-a-creep");
        g.WalkTo(GameState.World.First<PaintBox>()!.Transform.Position);
        g.Until(() => player.Get<Paints>()!.Left(PaintKind.Power) > 0, "power paint");
        g.Picture("power-paint");
    }

    /// <summary>
    /// Distance is measured from the trap, not from the player. Positions are structs, so MinBy
    /// throws on an empty sequence when nothing has the tag.
    /// </summary>
    private static Vector3 NearestToTrap(string tag) => GameState.World.FindAllTagged(tag)
        .Select(static t => t.Transform.Position).MinBy(static p => Vector3.Distance(p, GameState.World.First<CreepTrap>()!.Transform.Position));

    private static void ShootDown(Guide g, RangeTarget target)
    {
        for (int shots = 0; !target.IsDestroyed; shots++)
        {
            // The limit turns an endless loop into an exception that names the target, for
            // instance when shots keep missing.
            if (shots > 20)
            {
                throw new TimeoutException($"Twenty shots at {target.Object.Name}, and it still stands there");
            }

            // IsDestroyed is tested first, so the target's parts aren't read once it is gone. The
            // aim is the middle of the collider in world space, or the target's own position if it
            // has no box.
            g.LookAt(() => target.IsDestroyed ? Vector3.Zero : target.Object.GetBelow<BoxCollider>() is { } box ? box.Transform.Point(box.Center) : target.Transform.Position);
            g.Press(Key.T);
            g.Play(1f);
        }
    }
}
