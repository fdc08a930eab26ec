using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Customization;
using Kobura.Game.Interactions;
using Kobura.Game.Island;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Multiplayer.Students;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Game.Rides;
using Kobura.Protocol.Rooms;
using Kobura.Stage.Interface;
using Kobura.Stage.Models;
using Kobura.Stage.People;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

/// <summary>Somebody whom Ann has blocked or hidden does whatever others feel in the same room.</summary>
public sealed class UnseenPlayerTests(RoomsFixture rooms) : GreedyGame(rooms)
{
    private const int School = 1, MushroomIsland = 21;

    // Degrees in which a blaster points at the ground.
    private const byte Down = 80;

    /// <summary>One would write on walls, and nobody knew whom to send away.</summary>
    [Fact]
    public async Task Nobody_paints_or_points_at_things_who_is_unseen_and_whose_name_stands_nowhere_is_told()
    {
        await Meet(Meadow);
        byte[] shoots = Shooting(3, Down);
        var (near, paint) = (Bens.Latest.Position, Splashes.Of(World));
        var read = Notices();
        Assert.True(await Paints(near));
        Assert.Empty(read);

        // Up there the camera never looks, and who that was is soon forgotten. So it is where the host wants no hugs.
        World.Get<HouseRules>().ForbiddenByHost = Customs.Pairs;
        Move(near + (Vector3.UnitY * 30f), AnnShows);
        await For(1f);
        World.Run(60f);
        Assert.True(await Paints(near + (Vector3.UnitY * 30f)));
        Assert.Equal(["\"Ben\" paints here"], read);
        Claim("be unseen", true);
        await Until(() => Disguise.Conceals(Ben));
        Assert.False(await Paints(near));

        async Task<bool> Paints(Vector3 from)
        {
            Move(from, shoots);
            await Until(() => Vector3.Distance(Ben.Transform.Position, from) < 0.5f);
            await For(1f);
            int spots = paint.Count;
            await For(2f);
            return paint.Count > spots | World.All<Laser>().Count > 0;
        }
    }

    [Fact]
    public async Task Where_the_host_wants_no_names_over_heads_the_player_reads_who_paints()
    {
        await Meet(Meadow, () => BensGame.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.Names] = "Hidden" }));
        byte[] shoots = Shooting(3, Down);
        var read = Notices();

        // From nearer the prompt has told it.
        var away = Ann.Transform.Position + (Ann.Transform.Forward * 7f);
        Move(away);
        await For(1f);
        World.Run(60f);
        Move(away, shoots);
        await Until(() => Splashes.Of(World).Count > 0);
        Assert.Equal(["\"Ben\" paints here"], read);
    }

    [Fact]
    public async Task A_pet_that_somebody_has_left_beside_others_says_nothing_in_their_names()
    {
        await Meet(Meadow);
        Move(Ann.Transform.Position + (Ann.Transform.Forward * 2f));
        await For(1f);
        Claim("bring pets", (string[])["CAT_A"], (string[])["Cleo: I hate you"], (int[])[5], true);
        await Until(() => Signs().Any());
        Assert.Equal(["- Ben: Cleo: I hate you -"], Signs());
        Claim("be unseen", true);
        await Until(() => Disguise.Conceals(Ben));
        World.Run(0.1f);
        Assert.Empty(Signs());

        IEnumerable<string> Signs() => World.Interface.Screen<PetSigns>()!.Root.Tree().OfType<Label>().Where(static l => l.IsShown).Select(static l => l.Text);
    }

    [Fact]
    public async Task Whose_music_comes_from_behind_is_told_once()
    {
        await Meet(Meadow);
        var read = Notices();
        byte[] rests = AnnShows.ToArray();
        Ann.Get<TakenUp>()!.Take(ActionOption.Read("equipment", "Instruments").First().Key);
        World.Run(0.2f);
        await Until(() => AnnShows.Span.SequenceEqual(Ann.Get<NetView>()!.Extra.Span));
        byte[] plays = AnnShows.ToArray();
        var behind = World.First<Camera>()!.Transform.Position - (Ann.Transform.Forward * 6f);
        Move(behind, rests);
        await Until(() => Vector3.Distance(Ben.Transform.Position, behind) < 0.5f);
        World.Run(61f);
        Move(behind, plays);
        await Until(() => Ben.Get<SoundSource>() is { IsPlaying: true });
        World.Run(70f);
        Assert.Equal(["\"Ben\" plays music"], read.Where(static r => r.Contains("music", StringComparison.Ordinal)));
    }

    [Fact]
    public async Task Nobody_holds_signs_or_ice_before_the_players_eyes()
    {
        await Meet(Meadow);
        var (eye, beside) = (World.First<Camera>()!.Transform, Ann.Transform.Position + Vector3.UnitX);
        float above = Person.HeadOf(Ben).Y - Ben.Transform.Position.Y + 0.6f;
        Assert.Equal(0f, await Shown(eye.Position + (eye.Forward * 0.8f) - (Vector3.UnitY * above)));
        Assert.Equal(1f, await Shown(beside));
        Claim("cast ice", beside + (Vector3.UnitY * 1.7f), Vector3.UnitZ, BensGame.ServerTime);
        await Until(() => World.First<Ice>() is not null);
        Assert.Equal(beside.Y, World.First<Ice>()!.Transform.Position.Y, 0.2f);

        async Task<float> Shown(Vector3 from)
        {
            await Until(() => World.First<SignAbove>() is null);
            Move(from);
            await Until(() => Vector3.Distance(Ben.Transform.Position, from) < 0.1f);
            await Until(() =>
            {
                Claim("show feeling", "ANGER");
                return World.First<SignAbove>() is not null;
            });
            World.Run(2f);
            return World.First<SignAbove>()!.Object.GetBelow<MeshRenderer>()!.Opacity;
        }
    }

    [Fact]
    public async Task What_somebody_writes_with_a_dummy_goes_with_a_block_and_nobody_unseen_pulls_one()
    {
        await Meet(School, () => BensGame.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.School] = "0 OFF BED_TIME" }));
        var (dummy, paint, near) = (World.First<PracticeDummy>()!, Splashes.Of(World), Bens.Latest.Position);
        byte[] pulls = With<Dragging>(Ann.Get<NetView>()!.Extra.ToArray(), (byte)(1 + dummy.Number));
        int steps = 0;
        await Until(() =>
        {
            Move(near + (Vector3.UnitX * (++steps / 30 % 4)), pulls);
            return paint.Count > 3;
        });
        Claim("be unseen", true);
        await Until(() => !Ben.Get<Dragging>()!.IsPulling);
        await Block();
        await Until(() => paint.Count == 0);
    }

    [Fact]
    public async Task Only_whom_one_sees_has_students_paint_and_that_goes_with_a_block()
    {
        await Meet(School, () => BensGame.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.School] = "1 OFF BED_TIME" }));
        await Until(() => World.All<Needs>().Count > 0);
        var (student, paint, at) = (World.All<Needs>()[0].Object, Splashes.Of(World), Ann.Transform.Position);
        var bens = BensGame.CreateObject(StudentTemplate.Name, at + Vector3.UnitX, Quaternion.Identity, [student.Name])!;
        byte[] shoots = new byte[14];
        var below = at - (Vector3.UnitY * 20f);
        Move(below);
        await Until(() => Vector3.Distance(Ben.Transform.Position, below) < 1f);
        await For(4f, Shoot);
        Assert.Equal((true, 0), (student.Get<HeldBlaster>()?.IsThere == true, paint.Count));
        Move(at + (Vector3.UnitX * 3f));
        await Until(() =>
        {
            Shoot();
            return paint.Count > 0;
        });
        await Block();
        await Until(() => paint.Count == 0);

        void Shoot()
        {
            shoots[^2] = (byte)(1 + ((int)(World.Time.RealNow * 2d) % 100));
            BensGame.SetState(bens, at + Vector3.UnitX, Quaternion.Identity, shoots.ToArray());
        }
    }

    /// <summary>What an avatar shows that shoots with paint.</summary>
    /// <param name="told">By its trigger.</param>
    private byte[] Shooting(params byte[] told)
    {
        Ann.Get<ToolBelt>()!.Borrow(RangeBlasters.All[^1]);
        Ann.Get<Aiming>()!.Aim();
        World.Run(0.5f);
        byte[] shoots = With<Trigger>(Ann.Get<NetView>()!.Extra.ToArray(), told);
        Ann.Get<ToolBelt>()!.LayAllDown();
        return shoots;
    }

    /// <summary>Parts of avatars stand there by their names.</summary>
    private byte[] With<T>(byte[] shown, params byte[] told)
        where T : IShown
    {
        byte[] all = [.. shown];
        var parts = Ann.Components.OfType<IShown>().OrderBy(static p => p.GetType().Name, StringComparer.Ordinal);
        told.CopyTo(all, all.Length - parts.SkipWhile(static p => p is not T).Sum(static p => p.Length));
        return all;
    }
}
