/*
 * Checks that Ann's game keeps bodies apart when another player's states would push them into each
 * other. Ben's connection sends the same awkward place over and over for a few hundred frames, and
 * the tests then measure the distance between bones or objects in Ann's world. The exceptions are
 * checked too: a carried student stays in the carrier's arms, and somebody upright beside Ann
 * stays put. StateOf and NumberOf build the state bytes that make a remote body take up a named
 * movement.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Multiplayer.Students;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Game.Rides;
using Kobura.Protocol.Rooms;
using Kobura.Stage;
using Kobura.Stage.People;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

public sealed class FacesInRoomTests(RoomsFixture rooms) : GameWithBen(rooms)
{
    [Theory]
    [InlineData(AvatarTemplate.Name)]
    [InlineData(AvatarTemplate.Name, 50, true)]
    [InlineData(AvatarTemplate.Name, 200, true)]
    [InlineData("WOLF")]
    [InlineData("pets/DOG")]
    [InlineData("ai_zombies/AI_ZombiePrefabAI")]
    public async Task Nobody_has_a_face_at_somebodys_hips(string who, int size = 100, bool isAtStudent = false)
    {
        await Meet(MeadowMap);
        var other = isAtStudent ? World.Spawn("people/girl", Ann.Transform.Position + (Vector3.UnitX * 4f)) : Ann;
        // A slash marks a template path, while a bare word is an animal that Ben's avatar turns
        // into. The avatar's own template name is let through separately.
        bool isPlayer = !who.Contains('/', StringComparison.Ordinal) || who == AvatarTemplate.Name;
        var told = isPlayer ? BensAvatar : BensGame.CreateObject(who, Ben.Transform.Position, Quaternion.Identity, ofRoom: true)!;
        await Until(() => World.First<RoomWorld>()!.Find(told.Id) is not null);
        var it = World.First<RoomWorld>()!.Find(told.Id)!.Object;
        if (who == "WOLF")
        {
            BensGame.Call(CallTarget.All, "be animal", [who]);
            await Until(() => Disguise.HidesAsAnimal(it));
        }
        else if (isPlayer && size != 100)
        {
            BensGame.Call(CallTarget.Others, "be of size", [size], buffered: true);
            await Until(() => it.Get<Growing>()!.Size == size);
        }

        World.Run(0.5f);
        var bones = who == "WOLF" ? it.AllBelow<Skeleton>().Last() : it.Get<Skeleton>()!;
        // At size 200 Ben's hips are at the height of the other's face, so the pair is swapped:
        // his hips are measured against the other's head. Otherwise it is his head against the
        // other's hips.
        var (face, hips) = size > 100 ? (other.Get<Skeleton>()!["Head"]!, bones["Hips"]!) : (bones["Head"]!, other.Get<Skeleton>()!["Hips"]!);
        var (moved, stays) = size > 100 ? (hips, face) : (face, hips);
        // The bone's offset from the object's position. Taking it off below makes Ben send the
        // position that brings the bone itself, not the feet, to 0.15 in front of the other's.
        var shift = moved.Position - it.Transform.Position;
        int frames = 0;
        await Until(() =>
        {
            BensGame.SetState(told, stays.Position + (other.Transform.Forward * 0.15f) - shift, it.Transform.Rotation, told.LatestState.Extra.ToArray());
            return ++frames > 200;
        });
        // Height is left out. Ben asked for 0.15, so at least 0.3 shows that he was held off, and
        // at most 1 that he was not thrown far away.
        Assert.InRange(((face.Position - hips.Position) with { Y = 0f }).Length(), 0.3f, 1f);
    }

    [Theory]
    [InlineData("lie", "lie-front", 0f)]
    [InlineData("lie", "crawl-wait", 0f)]
    [InlineData("crawl-wait", "sit-knees", -0.35f)]
    [InlineData("lie", "crawl-wait", 0f, true)]
    public async Task Nobody_is_on_top_of_a_lying_player_or_close_behind_a_crawling_one(string ann, string movement, float ahead, bool isEnding = false)
    {
        await Meet(MeadowMap);
        Move(Ann.Transform.Position + (Vector3.UnitZ * 2f));
        Ann.Get<Animator>()!.Play(ann);
        var told = BensGame.CreateObject("ai_zombies/AI_ZombiePrefabAI", Ann.Transform.Position, Quaternion.Identity, ofRoom: true)!;
        await Until(() => World.First<RoomWorld>()!.Find(told.Id) is not null);
        var it = World.First<RoomWorld>()!.Find(told.Id)!.Object;
        byte[] does = new byte[Puppet.StateBytes];
        StateOf(movement).CopyTo(does, 0);
        does[^4] = does[^2] = 100;
        int frames = 0;
        await Until(() =>
        {
            // Until the puppet is in the ending state that the case wants, the call is repeated
            // and the count starts over, so the full run of frames happens in that state.
            if (it.Get<Puppet>()!.IsEnding != isEnding)
            {
                BensGame.Call(CallTarget.All, "end puppet", [told.Id, 4]);
                frames = 0;
            }

            // Overwrites the last byte written by StateOf: it is 0 for frames 0 to 49, then 1, and
            // 2 at frame 100.
            does[8] = (byte)(frames / 50);
            BensGame.SetState(told, Ann.Transform.Position + (Ann.Transform.Forward * ahead), Ann.Transform.Rotation, does.ToArray());
            return ++frames > 100;
        });
        // Both must still be in the movements they were given, so the distance comes from shifting
        // and not from a change of pose.
        Assert.Equal((ann, movement), (Ann.Get<Animator>()!.StateName(), it.Get<Animator>()!.StateName()));
        Assert.InRange(((it.Get<Skeleton>()!["Hips"]!.Position - Ann.Get<Skeleton>()!["Hips"]!.Position) with { Y = 0f }).Length(), 0.45f, 1f);
    }

    [Fact]
    public async Task Another_players_pet_makes_room_for_a_crawling_player()
    {
        await Meet(MeadowMap);
        BensGame.Call(CallTarget.Others, "bring pets", [new[] { "DOG" }, new[] { "" }, new[] { 10 }, false], buffered: true);
        await Until(() => Ben.Get<PetOwner>()!.Shown.Count == 1);
        var pet = Ben.Get<PetOwner>()!.Shown[0];

        // Ben's pet now wants to go to the place where Ann stands.
        Move(Ann.Transform.Position - new Vector3(1.7f, 0f, 0.6f));
        int frames = 0;
        await Until(() => ++frames > 300);
        var rests = pet.Transform.Position;
        // Exact equality over 20 steps of 0.02 seconds rules out a pet that trembles between two
        // places.
        for (int i = 0; i < 20; i++)
        {
            World.Step(0.02f);
            Assert.Equal(rests, pet.Transform.Position);
        }

        // Ann is set down right on the resting pet, so the pet is the one that has to give way.
        Ann.Transform.Position = pet.Transform.Position;
        Ann.Get<Animator>()!.Play("crawl-wait");
        World.Run(1f);
        Assert.InRange(((pet.Transform.Position - Ann.Get<Skeleton>()!["Hips"]!.Position) with { Y = 0f }).Length(), 0.45f, 2f);
    }

    [Fact]
    public async Task A_student_carried_by_another_player_lies_in_their_arms()
    {
        await Meet(1, () => BensGame.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.School] = "1 OFF BED_TIME" }));
        await Until(() => World.All<Needs>().Count > 0);
        var student = World.All<Needs>()[0].Object;
        byte[] carries = new byte[Ann.Get<NetView>()!.Extra.Length];
        StateOf("Moving").CopyTo(carries, 0);
        (carries[9], carries[10], carries[11]) = NumberOf("Cradle", PersonController.ArmsLayer);
        Move(Ben.Transform.Position, carries);
        var told = BensGame.CreateObject(StudentTemplate.Name, Ben.Transform.Position, Quaternion.Identity, [student.Name])!;
        var arms = Companionship.All.First(static c => c.Key == "carried in arms");
        byte[] lies = [.. StateOf("Cradled"), 0, 0];
        int frames = 0;
        await Until(() =>
        {
            // Worked out again each frame from where Ann's world shows Ben, so the state sent is
            // the exact carrying place. Ending within 0.05 of it shows that keeping bodies apart
            // does not pull the student out of his arms.
            var (at, turn) = arms.Place(Ben, student);
            BensGame.SetState(told, at, turn, lies);
            return ++frames > 200;
        });
        Assert.InRange(Vector3.Distance(student.Transform.Position, arms.Place(Ben, student).At), 0f, 0.05f);
    }

    [Fact]
    public async Task Students_whom_another_game_puts_on_a_lying_player_lie_side_by_side()
    {
        await Meet(1, () => BensGame.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.School] = "3 OFF BED_TIME" }));
        SceneObject[] students = [];
        await Until(() => (students = [.. World.All<Mind>().Select(static m => m.Object).Where(static o => o.Tag == AllStaticMemberVariable.Tag.RESPAWN).Take(4)]).Length == 4);
        Ann.Get<Animator>()!.Play("lie");
        RoomObject[] told = [.. students.Select(s => BensGame.CreateObject(StudentTemplate.Name, Ann.Transform.Position, Quaternion.Identity, [s.Name], ofRoom: true)!)];
        byte[] lies = [.. StateOf("lie-front"), 0, 0];
        int frames = 0;
        await Until(() =>
        {
            Array.ForEach(told, t => BensGame.SetState(t, Ann.Transform.Position, Ann.Transform.Rotation, lies));
            return ++frames > 400;
        });
        // Students no longer led by Ben's states are left out, but at most one may drop out: with
        // Ann there must be 4 or 5 bodies.
        Vector3[] hips = [.. students.Where(static s => s.Get<Animator>()!.IsLed).Append(Ann).Select(static s => s.Get<Skeleton>()!["Hips"]!.Position with { Y = 0f })];
        Assert.InRange(hips.Length, 4, 5);
        // Each body is compared with those before it, so no pair is measured twice: five bodies
        // give 0 + 1 + 2 + 3 + 4 = 10 pairs.
        Assert.All(hips.Index(), one => Assert.All(hips[..one.Index], other => Assert.InRange(Vector3.Distance(one.Item, other), 0.4f, 9f)));
    }

    [Fact]
    public async Task Somebody_upright_close_beside_a_player_stays_there()
    {
        await Meet(MeadowMap);
        // At 0.38 to the side this is nearer than the 0.45 asked for around a lying player, yet
        // nobody upright may be moved from it.
        var place = Ann.Transform.Position + (Ann.Transform.Right * 0.38f);
        var told = BensGame.CreateObject("ai_zombies/AI_ZombiePrefabAI", place, Quaternion.Identity, ofRoom: true)!;
        await Until(() => World.First<RoomWorld>()!.Find(told.Id) is not null);
        var it = World.First<RoomWorld>()!.Find(told.Id)!.Object;
        int frames = 0;
        await Until(() =>
        {
            BensGame.SetState(told, place, Quaternion.Identity, told.LatestState.Extra.ToArray());
            return ++frames > 200;
        });
        Assert.InRange(Vector3.Distance(place, it.Transform.Position), 0f, 0.03f);
    }

    /// <summary>
    /// Gives the first twelve bytes of a state: byte 0 is 1, bytes 6 to 8 hold the body movement
    /// and the rest stay zero. Callers add or copy in what their kind of object needs beyond that.
    /// </summary>
    private static byte[] StateOf(string movement)
    {
        byte[] does = new byte[12];
        does[0] = 1;
        (does[6], does[7], does[8]) = NumberOf(movement, PersonController.Body);
        return does;
    }

    /// <summary>
    /// A movement is sent as its position among the layer's states, low byte first: position 300
    /// would give 44 and 1, as 300 = 256 + 44. A name the layer lacks gives -1, which becomes 255
    /// and 255, so the spelling must match.
    /// </summary>
    private static (byte, byte, byte) NumberOf(string movement, int layer)
    {
        int number = PersonController.Shared.Layers[layer].States.Keys.ToList().IndexOf(movement);
        return ((byte)number, (byte)(number >> 8), 1);
    }
}
