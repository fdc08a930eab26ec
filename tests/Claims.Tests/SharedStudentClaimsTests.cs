/*
 * Checks which game may move, fell or speak for a student in a shared room. Ben's game takes a
 * student by creating an object from StudentTemplate with the student's name; Ann's World then
 * shows the student as led, through Animator.IsLed, unless a talk or a pose with her prevents it.
 * The tests change Ben's room inside Meet, pick a student from World and then send states or
 * claims against Ann's game. Where nothing may change, they let time pass with RunFor before or
 * while they check.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Economy;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Multiplayer.Students;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Game.Social;
using Kobura.Game.Story;
using Kobura.Protocol.Rooms;
using Kobura.Server.Rooms;
using Kobura.Stage.People;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

public sealed class SharedStudentClaimsTests(RoomsFixture rooms) : GreedyGame(rooms)
{
    [Fact]
    public async Task Only_the_game_that_moves_a_student_can_make_the_student_speak()
    {
        await Meet(1, () => BensGame.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.School] = "1 OFF BED_TIME" }));
        await Until(() => World.All<Needs>().Count > 0 && World.Get<Navigation>().IsReady);
        var student = World.All<Needs>()[0].Object;
        // The student is within earshot, but too far away for a greeting.
        var (place, line) = (Ann.Transform.Position + (Vector3.UnitX * 7f), 0);
        student.Transform.Position = place;
        // The claims have no effect while Ann's game moves the student; the same claims work once
        // Ben's object exists.
        await RunFor(1f, Speak);
        Assert.False(SpeechBubbles.IsSpeaking(student));
        BensGame.CreateObject(StudentTemplate.Name, place, Quaternion.Identity, [student.Name]);
        await Until(() =>
        {
            Speak();
            return SpeechBubbles.IsSpeaking(student);
        });

        void Speak() => Claim("say line", student.Name, line++ % 8);
    }

    [Fact]
    public async Task A_squatting_student_keeps_a_distance_from_players()
    {
        await Meet(1, () => BensGame.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.School] = "1 OFF BED_TIME" }));
        await Until(() => World.All<Needs>().Count > 0 && World.Get<Navigation>().IsReady);
        var student = World.All<Needs>()[0].Object;
        student.Transform.Position = Ann.Transform.Position + Ann.Transform.Forward;
        var told = BensGame.CreateObject(StudentTemplate.Name, student.Transform.Position, Quaternion.Identity, [student.Name])!;
        await Until(() => student.Get<Animator>()!.IsLed);
        byte[] squats = new byte[14];
        // The place of "Squat" in the order of the layer's states. It goes into bytes 6 and 7, low
        // byte first: 300 would be stored as 44 and 1.
        int number = PersonController.Shared.Layers[PersonController.Body].States.Keys.ToList().IndexOf("Squat");
        (squats[0], squats[6], squats[7], squats[8]) = (1, (byte)number, (byte)(number >> 8), 7);
        var (head, hips) = (student.Get<Skeleton>()!["Head"]!, Ann.Get<Skeleton>()!["Hips"]!);
        Vector3 Gap() => (head.Position - hips.Position) with { Y = 0f };

        // Ben's game tries to move the student ever closer to Ann.
        var shift = Ann.Transform.Forward * 0.6f;
        // Each step takes 5 percent of the remaining gap off the place Ben's game asks for. A game
        // that obeyed would bring head and hips together, but the gap has to stay between 0.3 and
        // 1.
        await RunFor(3f, () =>
        {
            shift -= Gap() * 0.05f;
            BensGame.SetState(told, Ann.Transform.Position + shift, Angles.Look(-Ann.Transform.Forward), squats);
        });
        Assert.Equal("Squat", student.Get<Animator>()!.StateName());
        Assert.InRange(Gap().Length(), 0.3f, 1f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Another_game_cant_take_a_student_who_talks_or_poses_with_the_player(bool poses)
    {
        await Meet(1, () => BensGame.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.School] = "1 OFF BED_TIME" }));
        await Until(() => World.All<Needs>().Count > 0);
        var student = World.All<Needs>()[0].Object;
        student.Transform.Position = Ann.Transform.Position + Vector3.UnitX;
        Assert.True(poses ? student.GetOrAdd<PhotoModel>().Begin()
            : DialogueManager.Instance.StartConversation(student.Get<ConversationTrigger>()!.Conversation, Ann, student));
        // Ann's game must have announced the student as its own, with a state, before Nora arrives
        // to claim the same one.
        await Until(() => BensGame.Objects.Values.Any(o => o.OwnerNumber == World.Room!.Me!.Number && o.Template == StudentTemplate.Name && o.LatestState.Extra.Length > 0));
        var nora = await Another("Nora");
        nora.Join(BensGame.Room!.Name);
        await Until(() => nora.Room is not null);
        // Nora's avatar stands right by the student, so distance can't be the reason why her claim
        // fails.
        nora.CreateObject(AvatarTemplate.Name, student.Transform.Position, Quaternion.Identity);
        nora.CreateObject(StudentTemplate.Name, student.Transform.Position, Quaternion.Identity, [student.Name]);
        await RunFor(1f);
        Assert.False(student.Get<Animator>()!.IsLed);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_student_whom_another_game_moves_stays_for_a_talk_with_the_player(bool talksWithBen)
    {
        await Meet(1, () => BensGame.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.School] = "1 OFF BED_TIME" }));
        await Until(() => World.All<Needs>().Count > 0);
        var student = World.All<Needs>()[0].Object;
        var place = student.Transform.Position = Ann.Transform.Position + Vector3.UnitX;
        Move(place + Vector3.UnitX);
        byte[] state = new byte[14];
        // The last of the 14 bytes tells whether the student talks with Ben. If so, his game keeps
        // the lead until it sends a zero there; if not, Ann's talk takes the student over.
        state[^1] = talksWithBen ? (byte)1 : (byte)0;
        var told = BensGame.CreateObject(StudentTemplate.Name, place, Quaternion.Identity, [student.Name])!;
        BensGame.SetState(told, place, Quaternion.Identity, state);
        await Until(() => student.Get<Animator>()!.IsLed);
        Assert.True(DialogueManager.Instance.StartConversation(student.Get<ConversationTrigger>()!.Conversation, Ann, student));
        await RunFor(2f);
        Assert.Equal(talksWithBen, student.Get<Animator>()!.IsLed);
        if (talksWithBen)
        {
            BensGame.SetState(told, place, Quaternion.Identity, new byte[14]);
            await Until(() => !student.Get<Animator>()!.IsLed);
            await RunFor(1f);
        }

        // Both must be false: Ben's game no longer leads the student, and the talk with Ann still
        // bars another one.
        Assert.False(student.Get<Animator>()!.IsLed || Engagements.Of(student).Can(Bars.Talking));
    }

    [Fact]
    public async Task A_student_who_was_helped_up_cant_be_felled_again_at_once()
    {
        await Meet(1, () => BensGame.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.School] = "1 OFF BED_TIME" }));
        await Until(() => World.All<SharedStudent>().Any(static s => s is { IsMovedHere: true, Student: not null }));
        var shared = World.All<SharedStudent>().First(static s => s is { IsMovedHere: true, Student: not null });
        var student = shared.Student!;

        Ann.Get<ToolBelt>()!.Borrow(RangeBlasters.All[1]);
        World.Run(0.5f);
        Ann.Get<Aiming>()!.Aim();
        byte[] aims = [];
        await Until(() =>
        {
            // A copy of Ann's aiming state. It outlasts her putting the blaster away, so Ben's
            // avatar can go on aiming in IsFelled.
            aims = AnnsState.ToArray();
            Move(student.Transform.Position + Vector3.UnitZ, aims);
            return Ben.Get<Trigger>()!.IsRaised;
        });
        Ann.Get<ToolBelt>()!.Take(null);
        await Until(IsFelled);
        FallingOver.Lift(student);
        await RunFor(4f, () => Assert.False(IsFelled()));
        World.Run(20f);
        await Until(IsFelled);

        // Asks and acts at once: each call moves Ben beside the student and claims a hit, then
        // tells whether the student is down. RunFor above therefore keeps shooting for its whole
        // time, and the student may not fall once.
        bool IsFelled()
        {
            Move(student.Transform.Position + Vector3.UnitZ, aims);
            Claim("hit with paint", new[] { shared.View.Id }, new[] { "" }, new[] { 6 }, false);
            return FallingOver.IsDown(student);
        }
    }

    [Fact]
    public async Task A_student_keeps_the_pose_for_a_photo_when_the_host_comes_back()
    {
        await Meet(1, () => BensGame.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.School] = "1 OFF BED_TIME" }));
        await Until(() => World.All<Needs>().Count > 0);
        // The name is noted now because Ben needs it to come back after leaving.
        string room = BensGame.Room!.Name;
        BensGame.Leave();
        await Until(() => World.Room!.IsMaster);
        var student = World.All<Needs>()[0].Object;
        student.Transform.Position = Ann.Transform.Position + Vector3.UnitX;
        Assert.True(student.GetOrAdd<PhotoModel>().Begin());
        await Until(() => student.Get<PhotoModel>()!.IsReady);
        BensGame.Join(room);
        // Ann stops being the master of the room here, which is the moment when the student could
        // lose the pose.
        await Until(() => BensGame.Room is not null && !World.Room!.IsMaster);
        await RunFor(1f);
        Assert.True(student.Get<PhotoModel>()!.IsOn);
    }
}
