/*
 * Checks what Ann's world still shows of Ben, or of a third player, once that player is invisible,
 * hidden, put out or blocked. Each test meets on a map, lets Ben's client claim deeds or move, and
 * waits with Until for the effect to arrive in World. Most first wait until the thing in question
 * can be seen, since its absence would otherwise prove nothing. The local functions at the end of
 * the tests read the current state anew at each call, so they can be used inside Until.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Economy;
using Kobura.Game.Interactions;
using Kobura.Game.Minigames;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Game.Rides;
using Kobura.Protocol.Looks;
using Kobura.Server.Rooms;
using Kobura.Stage.Interface;
using Kobura.Stage.Models;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Kobura.Stage.Things;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

public sealed class UnseenPlayerTests(RoomsFixture rooms) : GreedyGame(rooms)
{
    [Fact]
    public async Task A_pets_sign_names_its_owner_and_disappears_with_an_invisible_owner()
    {
        await Meet(MeadowMap);
        Move(Ann.Transform.Position + (Ann.Transform.Forward * 2f));
        await RunFor(1f);
        Claim("bring pets", (string[])["CAT_A"], (string[])["Cleo: I hate you"], (int[])[5], true);
        await Until(() => Signs().Any());
        Assert.Equal(["- Ben: Cleo: I hate you -"], Signs());
        Claim("be unseen", true);
        await Until(() => Disguise.IsInvisible(Ben));
        // The disguise is known by now, but the signs get a few frames to follow it.
        World.Run(0.1f);
        Assert.Empty(Signs());

        IEnumerable<string> Signs() => World.Interface.Screen<PetSigns>()!.Root.Tree().OfType<Label>().Where(static l => l.IsShown).Select(static l => l.Text);
    }

    [Fact]
    public async Task Signs_and_ice_dont_cover_the_players_view()
    {
        await Meet(MeadowMap);
        var (eye, beside) = (World.First<Camera>()!.Transform, Ann.Transform.Position + Vector3.UnitX);
        // The height from Ben's position to a point 0.6 above his head, where the sign is
        // expected. Placing him that much lower brings the sign, not his feet, to 0.8 in front of
        // the camera.
        float above = Person.HeadPosition(Ben).Y - Ben.Transform.Position.Y + 0.6f;
        Assert.Equal(0f, await Shown(eye.Position + (eye.Forward * 0.8f) - (Vector3.UnitY * above)));
        Assert.Equal(1f, await Shown(beside));
        Claim("cast ice", beside + (Vector3.UnitY * 1.7f), Vector3.UnitZ, BensGame.ServerSeconds);
        await Until(() => World.First<Ice>() is not null);
        // The ice was claimed 1.7 above this height, but must stand at the level of the ground
        // beside Ann.
        Assert.Equal(beside.Y, World.First<Ice>()!.Transform.Position.Y, 0.2f);

        async Task<float> Shown(Vector3 from)
        {
            // The last sign must be gone first, or its opacity would be read for the new place.
            await Until(() => World.First<SignAbove>() is null);
            Move(from);
            await Until(() => Vector3.Distance(Ben.Transform.Position, from) < 0.1f);
            // The claim is repeated at each check until a sign appears, so a single claim without
            // effect doesn't stall the test.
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
    public async Task An_invisible_players_sparks_are_invisible_too()
    {
        await Meet(MeadowMap);
        Claim(LookRecord.ClothesDeed, Records.ToJson(new EquippedKoburaTransfer { STROKE_R = 3 }));
        await Until(() => Sparks() > 0);
        Claim("be unseen", true);
        await Until(() => Disguise.IsInvisible(Ben));
        World.Run(0.1f);
        Assert.Equal(0, Sparks());
        Claim("be unseen", false);
        await Until(() => Sparks() > 0);

        Claim("be unseen", true);
        await Until(() => Disguise.IsInvisible(Ben));

        // Ann's extra state now contains a gathered ball. Ben sends the same bytes as his own
        // while invisible, and still only Ann's ball may exist.
        Ann.Get<EnergyBalls>()!.Gather();
        World.Run(0.2f);
        Move(Ben.Transform.Position, Ann.Get<NetView>()!.Extra);
        await RunFor(1f);
        Assert.Single(World.All<EnergyBall>());

        int Sparks() => Ben.AllBelow<ParticleEmitter>().Sum(static e => e.Count);
    }

    [Fact]
    public async Task Paint_disappears_with_a_player_who_is_put_out_or_blocked()
    {
        await Meet(MeadowMap);
        var nora = await Another("Nora");
        nora.Join(BensGame.Room!.Name);
        await Until(() => nora.Room is not null);
        nora.CreateObject(AvatarTemplate.Name, Ann.Transform.Position, Quaternion.Identity);
        await Until(() => World.All<Avatar>().Count == 3);
        var paint = Splashes.Of(World);
        foreach (var painter in World.All<Avatar>())
        {
            // A splash belongs to whoever is acting when it is made. That is how paint can later
            // disappear with its painter, so Acting must be set before each hit and cleared
            // afterwards.
            World.Acting = painter.Object;
            paint.Hit(Ann.Transform.Position + Vector3.UnitY, -Vector3.UnitY);
        }

        World.Acting = null;
        Assert.Equal(3, paint.Count);
        // Of three splashes, one goes with Nora and one with the blocked player, which leaves
        // Ann's.
        BensGame.PutOut(BensGame.Players.Single(static p => p.Name == "Nora"));
        await Until(() => paint.Count == 2);

        await Block();
        await Until(() => paint.Count == 1);
    }

    [Fact]
    public async Task The_name_of_a_hidden_player_appears_nowhere()
    {
        await Meet(FairMap);
        double start = BensGame.ServerSeconds;
        Claim("start game", 3, "01", 1, start, 0);
        Claim("play game", 3, "01", 1, start, 0, BensGame.Me!.Number, true);
        await RunFor(1f);
        Claim("move figure", start, 0, 0);
        Claim("speak quickly", 0, "White");
        await Until(() => IsNamed() == true && CanvasLoggerManager.Instance.Find("Ben").Count > 0);
        await Hide();
        await RunFor(0.1f);
        // IsNamed gives null if there is no figure, and Assert.False fails on null. So the figure
        // must still be there, with only its name switched off.
        Assert.False(IsNamed());

        // Recording starts before Ben leaves, so the notices of his going and of his return are
        // both covered. Hiding him must outlast the new join.
        var read = RecordNotices();
        string room = BensGame.Room!.Name;
        BensGame.Leave();
        await Until(() => World.Room!.Players.Count == 1);
        BensGame.Join(room);
        await Until(() => World.Room!.Players.Count == 2);
        Assert.DoesNotContain(read, static n => n.Contains("Ben", StringComparison.Ordinal));
        Assert.Empty(CanvasLoggerManager.Instance.Find("Ben"));

        bool? IsNamed() => World.All<GameFigure>().FirstOrDefault(static f => f.Owner.Player?.RealName == "Ben")?.Object.Get<MeshRenderer>()!.Enabled;
    }

    [Fact]
    public async Task An_invisible_player_blocks_neither_the_way_nor_the_camera()
    {
        await Meet(MeadowMap);
        var body = Ben.Get<CharacterBody>()!;
        Assert.False(body.IsPassable);
        Claim("be unseen", true);
        // Puts Ben right beside and above Ann, where a solid body would be in the way of a camera
        // looking up past her.
        Move(Ann.Transform.Position + new Vector3(0.5f, 1.2f, 0f));
        await Until(() => body.IsPassable && Vector3.Distance(Ben.Transform.Position, Ann.Transform.Position) < 1.5f);
        var view = World.First<FollowCamera>()!;
        view.LookAt(Ann.Transform.Position + new Vector3(0f, 12f, 8f));
        view.View = CameraView.Phone;
        World.Run(1f);
        // Seen from Ann, the point looked at has an upward share of 12 / √(12² + 8²), about 0.83.
        // A camera pushed aside by Ben's body would fall short of 0.5.
        Assert.True(view.Transform.Forward.Y > 0.5f);
        Claim("be unseen", false);
        await Until(() => !body.IsPassable);
    }
}
