/*
 * Checks puppets that belong to the room while Ben's game controls them, and after Ann's game
 * takes over. Ben's side is only a client that creates the object and sets its state, so damage
 * that Ann's world reports to him changes nothing until he leaves. Tell writes the state bytes
 * that Ann's Puppet reads, and Shot builds hits on a named part.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

public sealed class PuppetsInRoomTests(RoomsFixture rooms) : GameWithBen(rooms)
{
    [Fact]
    public async Task A_latecomer_sees_which_parts_a_puppet_lacks_and_continues_with_it_when_the_master_leaves()
    {
        RoomObject made = null!;
        await Meet(MeadowMap, () => made = BensGame.CreateObject(PuppetTemplate.Name, new Vector3(0f, 0f, 4f), Quaternion.Identity, ofRoom: true)!);
        Tell(made, gone: "LeftLegDown LeftHand", left: 20, most: 60);
        // The pattern also demands that there is exactly one puppet, which the next line relies
        // on.
        await Until(() => World.All<Puppet>() is [{ Left: 20 }]);
        var puppet = World.All<Puppet>()[0];
        // A puppet without a lower leg crawls.
        Assert.Equal((false, true, false), (puppet.IsControlledHere, puppet.IsCrawling, puppet.Has("LeftHand")));

        HitWithPaint.HitTargets(World, Ann, [Shot(puppet, "Torso"), Shot(puppet, "Torso")], cuts: false);
        await Until(() => CallsToBen.Exists(static c => c.Name == "hit with paint"));
        // The hit was passed on to Ben, but Left stays at 20, because only the game in control may
        // lower it.
        Assert.Equal(20, puppet.Left);

        // Ann's finishing move has no effect: only Ben's game could take the puppet apart.
        var place = Ann.Transform.Position;
        Ann.Transform.Position = puppet.Transform.Position - Vector3.UnitZ;
        World.Do(new EndPuppet(made.Id, 4));
        await Until(() => puppet.IsEnding);
        Assert.True(World.RunUntil(() => !puppet.IsEnding, 20f));
        Ann.Transform.Position = place;

        // Ann's game inherits the puppet with the values last told: 20 of 60, and still crawling.
        BensGame.Leave();
        await Until(() => puppet.IsControlledHere);
        Assert.Equal((20, 60, true), (puppet.Left, puppet.Most, puppet.IsCrawling));
        // Repeated until a shot counts, now that Ann's own game decides.
        await Until(() =>
        {
            HitWithPaint.HitTargets(World, Ann, [Shot(puppet, "Torso")], cuts: false);
            return puppet.Left < 20;
        });

        puppet.Object.Get<NavAgent>()!.Warp(Ann.Transform.Position + new Vector3(0f, 0f, 1f));
        // Once the deed is accepted or the ending runs, it is not tried again. This time the
        // puppet must really be destroyed.
        await Until(() => World.Do(new EndPuppet(made.Id, 4)) || puppet.IsEnding);
        await Until(() => puppet.IsDestroyed);
    }

    [Fact]
    public async Task Nobody_has_a_puppet_rock_its_hips_right_behind_somebody()
    {
        await Meet(MeadowMap);
        var (place, turn, way) = (Ann.Transform.Position, Ann.Transform.Rotation, Ann.Transform.Forward);
        var made = BensGame.CreateObject(PuppetTemplate.Name, place - (way * 0.5f), turn, ofRoom: true)!;
        await Until(() => World.Live<Puppet>().Count == 1);
        var hips = World.All<Puppet>()[0].Object.Get<Skeleton>()!["Hips"]!;
        var seen = new List<float>();
        for (int i = 0; i < 24; i++)
        {
            // The told place jumps between 0.4 and 0.6 behind Ann each 0.2 seconds. Followed
            // faithfully, the hips would swing by up to 0.2; only 0.03 is allowed in the later
            // half.
            BensGame.SetState(made, place - (way * (i % 2 == 0 ? 0.4f : 0.6f)), turn);
            double began = World.Time.RealNow;
            await Until(() =>
            {
                seen.Add(Vector3.Dot(hips.Position - place, way));
                return World.Time.RealNow - began > 0.2;
            });
        }

        var later = seen[(seen.Count / 2)..];
        Assert.InRange(later.Max() - later.Min(), 0f, 0.03f);
    }

    private static Shot Shot(Puppet puppet, string part)
    {
        // First throws if no collider has that name, so `part` must be one that the puppet still
        // has.
        var box = puppet.Object.AllBelow<BoxCollider>().First(c => c.Object.Name == part);
        return new(box, Life.Of(box), 5);
    }

    private void Tell(RoomObject puppet, string gone, short left, short most)
    {
        byte[] state = new byte[Puppet.StateBytes];
        // The puppet's own values fill the last eight bytes: the bits of the lost parts from 0,
        // `left` from 4 and `most` from 6. Both must be short, as a wider number would overrun its
        // two bytes. The bytes before them stay zero.
        var told = state.AsSpan()[^8..];
        BitConverter.TryWriteBytes(told, Puppet.BitsOf(gone.Split(' ')));
        BitConverter.TryWriteBytes(told[4..], left);
        BitConverter.TryWriteBytes(told[6..], most);
        BensGame.SetState(puppet, new Vector3(0f, 0f, 4f), Quaternion.Identity, state);
    }
}
