/*
 * Checks what happens to players who hold hands, hug or carry each other: where they are, how they
 * stand and when they part. Ann's game runs in full, while Ben is steered from the test. Most
 * tests call Meet, pair the two with GoWith or BeCarried, then send Ben's place, size or deeds and
 * watch Ann's world in Until. An empty OwnInvitations.Together means that the two have parted.
 * While Ann is led, her CharacterBody is off, so tests wait for it to be enabled before they judge
 * where she stands.
 */
using System.Buffers.Binary;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.GameTests.Multiplayer;
using Kobura.Protocol.Rooms;
using Kobura.Stage.Models;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Interactions;

public sealed class CompanionTests(RoomsFixture rooms) : GameWithInvitations(rooms)
{
    [Fact]
    public async Task The_camera_keeps_its_distance_from_a_player_led_past_walls()
    {
        await Meet();
        var start = Own.Transform.Position;
        // The walls stand 2 m to the side, one every 4 m along the way. Each is 2 m long, so the
        // camera meets a wall and a gap of 2 m in turn.
        for (int i = 0; i < 8; i++)
        {
            Wall(start + new Vector3(2f, 1.5f, -4f * i), new Vector3(0.4f, 3f, 2f));
        }

        await GoWith("HOLD_HANDS", 1);
        var view = World.First<FollowCamera>()!;
        // Without this the camera would swing back behind the avatar instead of staying on the
        // side of the walls.
        view.SwingsBehindAvatar = false;
        view.SwingTo(-90f);
        double begun = World.Time.RealNow;
        float farthest = 0f;
        await Until(() =>
        {
            float gone = (float)(World.Time.RealNow - begun) * 5f;
            Move(start - new Vector3(0f, 0f, gone));
            // Ben walks 5 m each second. The first 20 m are left out so that the camera can
            // settle; the last 10 m count.
            farthest = gone < 20f ? 0f : MathF.Max(farthest, Vector3.Distance(view.Object.Get<Camera>()!.Eye, Own.Transform.Position));
            return gone > 30f;
        });
        // The lower bound matters too: a camera that stayed drawn in close all the way would fail.
        Assert.InRange(farthest, 2.4f, 5f);
    }

    [Fact]
    public async Task A_led_player_does_not_follow_a_leader_who_jumps_far_away()
    {
        await Meet();
        await GoWith("HOLD_HANDS", 1);
        World.Run(1f);
        var place = Own.Transform.Position;
        // Ben jumps a million metres in one state. Ann must be let go and remain within a metre of
        // where she stood.
        Move(new Vector3(0f, 0f, 1_000_000f));
        await Until(() => OwnInvitations.Together.Count == 0 && Own.Get<CharacterBody>()!.Enabled);
        Assert.InRange(Vector3.Distance(Own.Transform.Position, place), 0f, 1f);
    }

    [Theory]
    [InlineData("HUG", "")]
    [InlineData("HOLD_HANDS", "")]
    [InlineData("CARRY", "BACK")]
    public async Task A_led_or_carried_player_stays_upright_when_the_leader_tilts(string what, string way)
    {
        await Meet();
        // Without this, the first request to carry Ann would be refused and only raise the
        // question whether others may carry her.
        SaveGame.Instance.newJSON.jsonConfig.carrying.mayBeCarried = true;
        await GoWith(what, way, 1);

        // Ben's avatar tilts back until it faces the sky.
        var bens = BensObject;
        BensGame.SetState(bens, bens.LatestState.Position, new Quaternion(-0.5f, 0.5f, 0.5f, 0.5f));
        float least = 1f;
        // The tilt itself must end the companionship. Until then the lowest upward part of Ann's
        // axis is kept: 0.8 allows a lean of about 37 degrees, and a second after parting 0.999
        // allows less than 3.
        await Until(() =>
        {
            least = MathF.Min(least, Own.Transform.Up.Y);
            return OwnInvitations.Together.Count == 0;
        });
        Assert.InRange(least, 0.8f, 1.001f);
        World.Run(1f);
        Assert.InRange(Own.Transform.Up.Y, 0.999f, 1.001f);
    }

    [Fact]
    public async Task A_hug_ends_when_one_of_the_two_grows_too_tall()
    {
        await Meet();
        await GoWith("HUG", 1);
        BensGame.Call(CallTarget.Others, "be of size", [290]);
        await Until(() => OwnInvitations.Together.Count == 0);
        Assert.Contains("One of you is too small for that", ShownTexts);
    }

    [Theory]
    [InlineData(0.45f, "")]
    [InlineData(-0.4f, "")]
    [InlineData(0f, "Squat")]
    public async Task In_a_hug_heads_stay_away_from_the_others_hips(float higher, string movement)
    {
        await Meet();
        await GoWith("HUG", 1);
        World.Run(0.6f);
        var bens = BensObject;
        byte[] does = new byte[Own.Get<NetView>()!.Extra.Length];
        // An empty movement is not found and gives -1, which Max turns into state 0.
        int number = Math.Max(0, PersonController.Shared.Layers[PersonController.Body].States.Keys.ToList().IndexOf(movement));
        (does[0], does[6], does[7], does[8]) = (1, (byte)number, (byte)(number >> 8), 1);
        // The movement's number travels in two bytes, low byte first: 300 would be sent as 44 and
        // 1.
        BensGame.SetState(bens, bens.LatestState.Position + new Vector3(0f, higher, 0f), bens.LatestState.Rotation, does);
        var (own, others) = (Own.Get<Skeleton>()!, BensAvatar.Object.Get<Skeleton>()!);
        // Starts above the allowed 0.9, so the test also fails if no gap is ever measured.
        float least = 1f;
        await Until(() =>
        {
            // Gaps count only while Ann is still led; after parting the distance says nothing
            // about the hug.
            if (Own.Get<Companion>()!.Leader is not null)
            {
                least = MathF.Min(least, MathF.Min(Gap(own, others), Gap(others, own)));
            }

            return OwnInvitations.Together.Count == 0;
        });
        Assert.InRange(least, 0.3f, 0.9f);

        static float Gap(Skeleton face, Skeleton hips) => Vector3.Distance(face["Head"]!.Position, hips["Hips"]!.Position);
    }

    [Theory]
    [InlineData("places")]
    [InlineData("tilts")]
    [InlineData("poses")]
    public async Task A_carried_player_does_not_rock_with_the_carrier(string told)
    {
        await Meet();
        SaveGame.Instance.newJSON.jsonConfig.carrying.mayBeCarried = true;
        await GoWith("CARRY", "BACK", 1);
        var (bens, hips, between) = (BensObject, Own.Get<Skeleton>()!["Hips"]!, new List<float>());
        var (place, begun) = (bens.LatestState.Position, World.Time.RealNow);
        // Starts at -1 so that the very first pass already sends a state.
        int last = -1;
        await Until(() =>
        {
            int now = (int)((World.Time.RealNow - begun) / 0.4);
            if (now != last)
            {
                last = now;
                Sway(now % 2);
            }

            // Measuring starts with the eleventh change, after 4.4 seconds, when the start of the
            // carrying has died down.
            if (now > 10)
            {
                // Only the distance between the two hips counts, so moving along together is no
                // rocking.
                between.Add(hips.Position.Z - BensAvatar.Object.Get<Skeleton>()!["Hips"]!.Position.Z);
            }

            return now > 20;
        });
        // Ben sways by 12 cm or 12 degrees, yet the distance may vary by no more than 3 cm.
        Assert.InRange(between.Max() - between.Min(), 0f, 0.03f);

        // Way is 0 or 1, so Ben switches between rest and one side. Each case moves just one
        // thing: the pelvis within a pose, the place or the tilt.
        void Sway(int way)
        {
            if (told == "poses")
            {
                var pose = new KeptPose { turns = [new() { bone = KeptPose.Body }], pelvis = new Vector3(0f, 0.55f, 0.12f * way) };
                BensGame.Call(CallTarget.Others, "show pose", [new KeptAnimation { Frames = [new() { Pose = pose }] }.Pack()]);
            }
            else
            {
                var at = place + new Vector3(0f, 0f, told == "places" ? 0.12f * way : 0f);
                BensGame.SetState(bens, at, Angles.ToRotation(told == "tilts" ? 12f * way : 0f, 0f, 0f));
            }
        }
    }

    [Fact]
    public async Task Agreeing_to_hold_hands_allows_no_embrace()
    {
        await Meet();
        OwnInvitations.Ask(Kind("HOLD_HANDS"), BensAvatar);
        await Until(() => CallsToBen.Count == 1 && OwnInvitations.Question is not null);
        Answer(Reply.Yes);
        await Until(() => OwnInvitations.Together.Count == 1);
        var ben = BensAvatar.Object.Get<Companion>()!;
        // Ben claims an embrace although only holding hands was agreed.
        ShowBenWithAnn("embracing");
        double shown = World.Time.RealNow;
        // A full second lets the claim arrive; without the wait, the null below would prove
        // nothing.
        await Until(() => World.Time.RealNow > shown + 1);
        Assert.Null(ben.How);
        // The same route with the agreed kind must work, which shows that the embrace was turned
        // down and not merely lost.
        ShowBenWithAnn("hand in hand");
        await Until(() => ben.How is not null);
    }

    [Fact]
    public async Task A_carried_player_who_grows_and_shrinks_does_not_rock()
    {
        await Meet();
        // The roles are swapped here: Ann asks and carries, and Ben is the one whose hips are
        // watched.
        OwnInvitations.Ask(Kind("CARRY"), BensAvatar, "ARMS");
        await Until(() => CallsToBen.Count == 1 && OwnInvitations.Question is not null);
        Answer(Reply.Yes);
        await Until(() => OwnInvitations.Together.Count == 1);
        ShowBenWithAnn("carried in arms");
        await Until(() => BensAvatar.Object.Get<Companion>()!.Leader is not null);
        var (hips, begun) = (BensAvatar.Object.Get<Skeleton>()!["Hips"]!, World.Time.RealNow);
        var (turns, last, place, goesUp) = (0, -1, 0f, false);
        await Until(() =>
        {
            int now = (int)((World.Time.RealNow - begun) / 0.7);
            if (now != last)
            {
                last = now;
                BensGame.Call(CallTarget.Others, "be of size", [now % 2 == 0 ? 80 : 120]);
            }

            // Adding height and depth lets one number show movement in either direction.
            float at = hips.Position.Y + hips.Position.Z;
            // Counts changes of direction, ignoring moves up to 3 cm. From 1.00 going up, 1.05 is
            // no turn, but 0.98 after it is one. The first reading is compared with place 0 and
            // may itself count as a turn.
            if (now > 7 && MathF.Abs(at - place) > 0.03f)
            {
                turns += at > place != goesUp ? 1 : 0;
                (place, goesUp) = (at, at > place);
            }

            return now > 17;
        });

        // If each new size showed, the hips would change their direction about ten times.
        Assert.InRange(turns, 0, 4);
    }

    [Fact]
    public async Task A_player_must_allow_being_carried_and_can_be_thrown()
    {
        await Meet();
        Ask("CARRY", "BACK", 1);
        await Until(() => CallsToBen.Count == 1);
        // The first request is refused at once, while Ann is asked whether she allows carrying at
        // all. After her yes, Ben has to ask again, as invitation 2.
        Assert.Equal(Reply.NotAllowed, ReplyIn(CallsToBen[0]));
        World.Run(1.1f);
        Assert.True(World.Interface.Click("yes"));
        await GoWith("CARRY", "BACK", 2);
        World.Run(1f);
        Assert.InRange(Own.Transform.Position.Y - BensAvatar.Transform.Position.Y, 0.1f, 0.5f);

        var from = Own.Transform.Position;
        BensGame.Call(CallTarget.Others, "throw friend", [Own.Get<Avatar>()!.PlayerNumber]);
        await Until(() => OwnInvitations.Together.Count == 0);
        // Parting comes first and landing later, so the distance is taken only when her body is on
        // and touches the ground.
        await Until(() => Own.Get<CharacterBody>()! is { Enabled: true, OnGround: true });
        Assert.InRange(Vector3.Distance(from, Own.Transform.Position), 1f, 5f);

        await GoWith("CARRY", "ARMS", 3);
        // A carrier who leaves the room must also set Ann down, upright and on the ground.
        BensGame.Leave();
        await Until(() => OwnInvitations.Together.Count == 0 && Own.Get<CharacterBody>()! is { Enabled: true, OnGround: true });
        Assert.Equal(1f, Own.Transform.Up.Y, 0.01f);
    }

    [Fact]
    public async Task Hiding_a_player_ends_being_led_by_them()
    {
        await Meet();
        await GoWith("HOLD_HANDS", 1);
        World.Room!.Hide(World.Room!.Players.Single(static p => p.Name == "Ben"), hides: true);
        await Until(() => OwnInvitations.Together.Count == 0 && Own.Get<CharacterBody>()!.Enabled);
        // Ben has to be told as well, or his side would go on leading her.
        await Until(() => CallsToBen.Exists(static c => c.Name == "answer invitation" && ReplyIn(c) == Reply.Over));
    }

    /// <param name="far">Metres that Ben carries Ann: to the middle of a room without a door, or into its wall.</param>
    [Theory]
    [InlineData(12f, 0f, true)]
    [InlineData(9f, 0f, true)]
    [InlineData(8.7f, 0f, true)]
    [InlineData(8.95f, 180f, false)]
    public async Task A_player_carried_into_or_through_a_wall_does_not_end_up_in_a_closed_room(float far, float yaw, bool throws)
    {
        await Meet(isBensRoom: true);
        var start = Own.Transform.Position;
        var middle = start + new Vector3(0f, 0f, 12f);
        // The near wall is centred 3 m before the middle and 0.4 m thick, so it spans 8.8 to 9.2 m
        // from the start. Ben thus ends in the middle of the room at 12, inside the wall at 9 and
        // 8.95, and just before it at 8.7.
        BuildClosedRoom(middle);
        World.Run(5f);
        await BeCarried("BACK");
        var (began, from, to) = (World.Room!.ServerSeconds, BensAvatar.Transform.Position, start + new Vector3(0f, 0f, far));
        await Until(() =>
        {
            // Ben walks for two seconds instead of jumping, because a leader who jumps far away
            // loses his companion.
            Move(Vector3.Lerp(from, to, Math.Min(1f, (float)(World.Room!.ServerSeconds - began) / 2f)), yaw);
            return Vector3.Distance(BensAvatar.Transform.Position with { Y = 0f }, to with { Y = 0f }) < 0.05f;
        });
        World.Run(0.5f);
        if (throws)
        {
            BensGame.Call(CallTarget.Others, "throw friend", [Own.Get<Avatar>()!.PlayerNumber]);
        }
        else
        {
            // Ends invitation 2, the one that was accepted in BeCarried.
            Answer(Reply.Over, 2);
        }

        await Until(() => OwnInvitations.Together.Count == 0);
        World.Run(2f);
        // Ann has to be on the near side of the wall, whose face is at 8.8 m.
        Assert.InRange(Own.Transform.Position.Z - start.Z, -2f, 8.8f);
    }

    [Fact]
    public async Task A_carrier_inside_a_wall_sets_the_player_down_on_her_own_side()
    {
        await Meet(isBensRoom: true);
        var start = Own.Transform.Position;
        // The near wall now spans 1.2 to 1.6 m, and Ben stands in its middle at 1.4, turned
        // towards Ann, before he picks her up.
        BuildClosedRoom(start + new Vector3(0f, 0f, 4.4f));
        World.Run(5f);
        Move(start + new Vector3(0f, 0f, 1.4f), 180f);
        // Waits until Ann's game shows Ben there, since his states arrive with a delay.
        await Until(() => BensAvatar.Transform.Position.Z > start.Z + 1.35f && BensAvatar.Transform.Forward.Z < -0.99f);
        await BeCarried("ARMS");
        Answer(Reply.Over, 2);
        await Until(() => OwnInvitations.Together.Count == 0);
        World.Run(2f);
        Assert.InRange(Own.Transform.Position.Z - start.Z, -2f, 1.2f);
    }

    [Fact]
    public async Task A_player_who_lets_go_of_a_hand_in_a_corner_stays_there()
    {
        await Meet(isBensRoom: true);
        // Ben stops 0.3 m from the faces of both walls, under a roof, which leaves little room to
        // set Ann free.
        var corner = Own.Transform.Position + new Vector3(0f, 0f, 12f);
        Wall(corner + new Vector3(0f, 2f, 0.5f), new(6f, 4f, 0.4f));
        Wall(corner + new Vector3(0.5f, 2f, -3f), new(0.4f, 4f, 6f));
        Wall(corner + new Vector3(0f, 4f, 0f), new(6f, 0.4f, 6f));
        World.Run(5f);
        await GoWith("HOLD_HANDS", 1);

        var (began, from) = (World.Room!.ServerSeconds, BensAvatar.Transform.Position);
        await Until(() =>
        {
            Move(Vector3.Lerp(from, corner, Math.Min(1f, (float)(World.Room!.ServerSeconds - began) / 2f)), 180f);
            return Vector3.Distance(BensAvatar.Transform.Position with { Y = 0f }, corner with { Y = 0f }) < 0.05f;
        });
        World.Run(0.5f);
        // Ann ends it herself here, through her own interface.
        World.Interface.Click("CANCEL");
        await Until(() => OwnInvitations.Together.Count == 0);
        World.Run(1f);
        Assert.InRange(Vector3.Distance(Own.Transform.Position, corner), 0f, 1f);
    }

    /// <summary>Ben asks twice, because the first time Ann's game only asks her whether others may carry her at all.</summary>
    private async Task BeCarried(string way)
    {
        // Needs a game that has not yet allowed carrying and no earlier call to Ben, since it
        // waits for exactly one. The invitation that holds afterwards is number 2.
        Ask("CARRY", way, 1);
        await Until(() => CallsToBen.Count == 1);
        World.Run(1.1f);
        Assert.True(World.Interface.Click("yes"));
        await GoWith("CARRY", way, 2);
        World.Run(1f);
    }

    /// <summary>
    /// Sends Ben's state with Ann as the one he is with. A copy of Ann's extra bytes serves as the
    /// pattern, since both avatars have the same layout.
    /// </summary>
    private void ShowBenWithAnn(string how)
    {
        byte[] told = Own.Get<NetView>()!.Extra.ToArray();
        // The parts lie in order of their type names, so the lengths from Companion onwards give
        // its distance from the end. With 40 bytes and a sum of 25, its part starts at 15: the
        // kind there, Ann's number at 16 to 19 and zeros at 20 to 23.
        int end = Own.Components.OfType<IShown>().Where(static p => string.CompareOrdinal(p.GetType().Name, nameof(Companion)) >= 0).Sum(static p => p.Length);
        told[^end] = (byte)(1 + Companionship.All.Index().Single(c => c.Item.Key == how).Index);
        BinaryPrimitives.WriteInt32LittleEndian(told.AsSpan(told.Length - end + 1), Own.Get<Avatar>()!.PlayerNumber);
        BinaryPrimitives.WriteInt32LittleEndian(told.AsSpan(told.Length - end + 5), 0);
        var avatar = BensObject;
        BensGame.SetState(avatar, avatar.LatestState.Position, Quaternion.Identity, told);
    }
}
