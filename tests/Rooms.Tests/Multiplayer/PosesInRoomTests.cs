/*
 * Checks how poses, animations, walks and gestures of one player look in another's game, and that
 * quick changes near other bodies are calmed. Most of the tests send calls or states through
 * BensGame and Move, then measure Ben's bones or his PoseEditor in Ann's World; the first goes the
 * other way and reads CallsToBen. The tests for calm movement sample a value over time, drop the
 * first half as settling time and limit how much the rest may change.
 */
using System.Numerics;
using System.Text;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Downloads;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Protocol.Creations;
using Kobura.Protocol.Rooms;
using Kobura.Stage.People;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

public sealed class PosesInRoomTests(RoomsFixture rooms) : GameWithBen(rooms)
{
    private static readonly BodyJoint Arm = BodyJoint.Find("RightArm")!;

    [Fact]
    public async Task A_pose_is_seen_while_it_is_shaped_and_ends_when_the_player_goes_on()
    {
        await Meet(MeadowMap);
        var editor = Ann.GetOrAdd<PoseEditor>();
        editor.Turn(Arm, new Vector3(0f, 0f, 30f));
        await Until(() => Shown(30f));
        editor.Turn(Arm, new Vector3(0f, 0f, 80f));
        await Until(() => Shown(80f));
        // Releasing the editor must send one empty byte array as the last call, which is also how
        // the next test ends Ben's animation.
        editor.Release();
        await Until(() => CallsToBen[^1].Arguments is [byte[] { Length: 0 }]);

        // Looks only at the latest "show pose", so an older angle cannot pass. A missing call, or
        // bytes that do not unpack, give false through `== true`.
        bool Shown(float degrees) => CallsToBen.LastOrDefault(static c => c.Name == "show pose")?.Arguments is [byte[] sent]
            && KeptAnimation.Unpack(sent)?.Frames[0].Pose.turns.Any(t => t.bone == Arm.Bone && MathF.Abs(t.z - degrees) < 1f) == true;
    }

    [Fact]
    public async Task Latecomers_see_an_animation_until_it_ends_and_then_a_handmade_walk()
    {
        KeyFrame At(float degrees) => new() { Pose = new KeptPose { turns = [new() { bone = Arm.Bone, z = degrees }] } };
        // The call is buffered and made from within Meet, so Ann gets it as somebody who comes
        // later.
        await Meet(MeadowMap, () => BensGame.Call(CallTarget.Others, "show pose", [new KeptAnimation { Frames = [At(10f), At(80f)] }.Pack()], buffered: true));
        var editor = Ben.GetOrAdd<PoseEditor>();
        // The order matters: an arm that has not moved yet would already be below 15. Going above
        // 75 and then back below 15 shows that the animation between 10 and 80 runs and returns.
        await Until(() => editor.TurnOf(Arm).Z > 75f);
        await Until(() => editor.TurnOf(Arm).Z < 15f);
        BensGame.Call(CallTarget.Others, "show pose", [Array.Empty<byte>()], buffered: true);
        await Until(() => !editor.IsStill);

        // The walk turns the arm to 80 as well, yet IsStill has to remain false, unlike for a pose
        // that holds the body.
        BensGame.Call(CallTarget.Others, "show walk", [Records.ToJson(At(80f).Pose)]);
        await Until(() => editor.TurnOf(Arm).Z > 79f);
        Assert.False(editor.IsStill);
    }

    [Fact]
    public async Task A_very_fast_animation_does_not_flicker_for_others()
    {
        var body = BodyJoint.Find(KeptPose.Body)!;
        KeyFrame Facing(float degrees) => new() { Pose = new KeptPose { turns = [new() { bone = body.Bone, y = degrees }] }, Takes = 1 };
        await Meet(MeadowMap, () => BensGame.Call(CallTarget.Others, "show pose", [new KeptAnimation { Frames = [Facing(-80f), Facing(80f)], Speed = 400 }.Pack()], buffered: true));
        await Until(() => Ben.Get<AnimationPlayer>()?.Playing is not null);
        World.Run(1f);
        // 150 steps of 0.02 make three seconds. Each sample only says whether the body faces
        // beyond 40 degrees, and at most 18 changes between neighbouring samples are allowed,
        // about six a second.
        bool[] seen = [.. Enumerable.Range(0, 150).Select(_ =>
        {
            World.Step(0.02f);
            return Ben.Get<PoseEditor>()!.TurnOf(body).Y > 40f;
        })];
        Assert.InRange(seen.Zip(seen.Skip(1)).Count(static s => s.First != s.Second), 0, 18);
    }

    [Theory]
    [InlineData("an animation")]
    [InlineData("poses")]
    [InlineData("walks")]
    [InlineData("a walk and gestures")]
    [InlineData("gestures")]
    [InlineData("poses", "ai_zombies/AI_ZombiePrefabAI")]
    [InlineData("poses", "pets/DOG")]
    public async Task Nobody_moves_a_hand_to_and_fro_before_the_hips(string told, string other = "")
    {
        static KeyFrame Reaching(Vector3 arm, Vector3 elbow, Vector3 waist) => new()
        {
            Pose = new KeptPose { turns = [Turn("RightArm", arm), Turn("RightForeArm", elbow), Turn("Spine", waist)] }, Takes = 2,
        };
        static KeptPose.Turn Turn(string bone, Vector3 angles) => new() { bone = bone, x = angles.X, y = angles.Y, z = angles.Z };
        // The two ends lie on either side of `middle`, a Y in the space of Ben's hips, so going
        // from one to the other shows as a crossing.
        KeyFrame[] ends = [Reaching(new(24f, 48f, -11f), new(5f, 15f, -5f), new(40f, -18f, -2f)), Reaching(new(9f, -57f, 42f), new(-1f, 91f, -2f), new(36f, -21f, 15f))];
        float middle = -0.02f;
        await Meet(MeadowMap);
        var (bones, seen) = (Ben.Get<Skeleton>()!, new List<float>());
        Action follow = static () => { };
        if (other.Length > 0)
        {
            // The hand reaches high and far in front of Ben, to the hips of a puppet or an animal.
            (ends, middle) = ([Reaching(new(40f, 0f, 0f), new(0f, 10f, 0f), default), Reaching(new(40f, 0f, 0f), new(0f, 60f, 0f), default)], 0.19f);
            var body = World.Spawn(other);
            // Shifts the whole body by the gap between its hips and a point before Ben's hips. It
            // is run at each check, so the obstacle stays in place when Ben moves.
            follow = () => body.Transform.Position += bones["Hips"]!.Point(new Vector3(0.12f, middle, 0.28f)) - body.Get<Skeleton>()!["Hips"]!.Position;
        }

        byte[][] gestures = [];
        if (told.EndsWith("gestures", StringComparison.Ordinal))
        {
            // Both states are recorded from Ann one after the other, as she can play only one at a
            // time on the arms layer; they are later sent as if they were Ben's.
            gestures = [await Showing("bow"), await Showing(told == "gestures" ? "listen" : PersonController.FreeArmsState)];
            middle = told == "gestures" ? 0.02f : middle;
        }

        double begun = World.Time.RealNow;
        int last = -1;
        await Until(() =>
        {
            follow();
            // Counts half seconds, and its parity picks the end: after 1.2 seconds `now` is 2, so
            // ends[0] is told. The loop stops at 26, after 13 seconds.
            int now = (int)((World.Time.RealNow - begun) / 0.5);
            if (gestures.Length > 0)
            {
                Move(BensAvatar.LatestState.Position, gestures[now % 2]);
            }

            // "walks" sends a new walk at each half second. "a walk and gestures" sends one at the
            // start only, and leaves the movement to the gestures above.
            if (now != last && (told == "walks" || (last < 0 && told == "a walk and gestures")))
            {
                BensGame.Call(CallTarget.Others, "show walk", [Records.ToJson(ends[now % 2].Pose)]);
            }
            else if (now != last && gestures.Length == 0 && (last < 0 || told == "poses"))
            {
                BensGame.Call(CallTarget.Others, "show pose", [new KeptAnimation { Frames = last < 0 && told != "poses" ? ends : [ends[now % 2]] }.Pack()]);
            }

            last = now;
            seen.Add(bones["Hips"]!.InversePoint(bones["RightHandMiddle1"]!.Position).Y);
            return now > 25;
        });

        // If each movement of the hand showed, it would pass the middle more than ten times.
        var later = seen[(seen.Count / 2)..];
        // The comparisons bind tighter than `!=`, so this counts neighbouring samples on different
        // sides of `middle`.
        Assert.InRange(later.Zip(later[1..]).Count(s => s.First < middle != s.Second < middle), 0, 3);

        async Task<byte[]> Showing(string arms)
        {
            Ann.Get<Animator>()!.Play(arms, PersonController.ArmsLayer);
            double played = World.Time.RealNow;
            await Until(() => World.Time.RealNow > played + 0.5);
            // A copy is needed, because Ann's state goes on changing while the next gesture is
            // recorded.
            return AnnsState.ToArray();
        }
    }

    [Theory]
    [InlineData("poses", "Hips", -0.15f)]
    [InlineData("places", "Hips", -0.15f)]
    [InlineData("poses", "Head", 0.1f)]
    public async Task Nobody_pokes_somebody_with_what_they_hold(string told, string bone, float ahead)
    {
        await Meet(MeadowMap);
        // Adds up the bytes of the shown parts whose type names sort at or after TakenUp. Counted
        // from the end of the state, that is where TakenUp's bytes begin, provided the parts lie
        // in ordinal order of name: with 2 bytes for it and 3 after it, that is [^5].
        int length = Ann.Components.OfType<IShown>().Where(static p => string.CompareOrdinal(p.GetType().Name, nameof(TakenUp)) >= 0).Sum(static p => p.Length);
        Ann.Get<TakenUp>()!.Take("PICK_AXE");
        // The length is checked first, as indexing an empty state would throw. A byte above zero
        // means the tool has entered the state that is then copied for Ben.
        await Until(() => AnnsState.Length > 0 && AnnsState.Span[^length] > 0);
        byte[] armed = AnnsState.ToArray();
        Show(15f);
        Move(BensAvatar.LatestState.Position, armed);
        await Until(() => Ben.Get<Equipment>()?.At("RightHand/swings") is not null);
        await WaitSeconds(1f);

        var (body, axe) = (Ann.Get<Skeleton>()![bone]!, Ben.Get<Equipment>()!.At("RightHand/swings")!.Transform);
        var end = new Vector3(0f, 0.6f, 0f);
        // Moves Ben by the gap between the far end of the axe and a point `ahead` of Ann's bone,
        // so the swings below start right at her body. The arm must already be posed and at rest,
        // or the gap would be measured too early.
        var place = Ben.Transform.Position + body.Point(new Vector3(0f, 0f, ahead)) - axe.Point(end);
        Move(place);
        await WaitSeconds(1f);
        var seen = new List<float>();
        double begun = World.Time.RealNow;
        int last = -1;
        await Until(() =>
        {
            int now = (int)((World.Time.RealNow - begun) / 0.4);
            // The sign flips each 0.4 seconds: "poses" turns the arm to 27 or 3 degrees, "places"
            // shifts Ben by 0.12 to either side.
            float way = now % 2 == 0 ? 1f : -1f;
            if (now != last && told == "poses")
            {
                Show(15f + (12f * way));
            }
            else if (now != last)
            {
                Move(place + new Vector3(0f, 0f, 0.12f * way));
            }

            last = now;
            seen.Add(body.InversePoint(axe.Point(end)).Z);
            return now > 25;
        });
        // The told places alone lie 0.24 apart, so a spread of at most 0.1 is only possible if the
        // axe is kept from following them.
        var later = seen[(seen.Count / 2)..];
        Assert.InRange(later.Max() - later.Min(), 0f, 0.1f);

        void Show(float arm) => BensGame.Call(CallTarget.Others, "show pose",
            [new KeptAnimation { Frames = [new() { Pose = new() { turns = [new() { bone = "RightArm", x = arm, z = 8f }] } }] }.Pack()]);
        Task WaitSeconds(double seconds)
        {
            double until = World.Time.RealNow + seconds;
            return Until(() => World.Time.RealNow > until);
        }
    }

    [Theory]
    [InlineData("bow")]
    [InlineData("laugh")]
    [InlineData("guitar")]
    [InlineData("dance-2")]
    [InlineData("Disco", 0.4f)]
    public async Task An_animation_made_from_a_usual_movement_keeps_moving(string movement, float far = 3f)
    {
        // Names unknown to Movements are read from the ready-made things instead; First throws if
        // the name is in neither.
        var clip = Movements.Get(movement)
            ?? MovementBundle.Read(movement, Encoding.UTF8.GetBytes(ReadyMadeThing.All.First(t => t.Name == movement).Data))!;
        await Meet(MeadowMap, () => BensGame.Call(CallTarget.Others, "show pose", [KeptAnimation.Of(clip).Pack()], buffered: true));
        Move(Ann.Transform.Position - new Vector3(0f, 0f, far));
        await Until(() => Ben.Get<AnimationPlayer>()?.Playing is not null && Vector3.Distance(Ben.Transform.Position, Ann.Transform.Position) < far + 0.1f);
        var bones = Ben.Get<Skeleton>()!;
        Vector3 last = default;
        for (int i = 0, still = 0; i < 600; i++)
        {
            World.Step(0.02f);
            // Measured from the hips, so moving the whole body does not count as movement of the
            // hand. In the tuple below, the right side is worked out before `last` is replaced, so
            // the distance is to the previous step.
            var hand = bones["Hips"]!.InversePoint(bones["RightHand"]!.Position);
            (last, still) = (hand, Vector3.Distance(hand, last) < 0.0001f ? still + 1 : 0);
            // 100 still steps are two seconds, which leaves room for a pause within a movement; a
            // frozen animation fails soon after.
            Assert.InRange(still, 0, 100);
        }
    }
}
