/*
 * Measures how far the hips of Ben's avatar wander in Ann's game while his client keeps sending
 * changes of place, pose or size close to a body. Both theories call SwayMetres, which prepares
 * the scene from the words in told, sends a message every so many seconds and returns the widest
 * distance seen. Close behind somebody it must stay within 3 centimetres, while ordinary movement
 * must still show at least 10.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Protocol.Rooms;
using Kobura.Stage.Models;
using Kobura.Stage.People;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

public sealed class HipsInRoomTests(RoomsFixture rooms) : GameWithBen(rooms)
{
    [Theory]
    [InlineData("poses")]
    [InlineData("poses", 1.7)]
    [InlineData("places")]
    [InlineData("places", 1.7)]
    [InlineData("heights")]
    [InlineData("turns")]
    [InlineData("sizes")]
    [InlineData("sit-ground bow")]
    [InlineData("sit-ground bow", 0.9)]
    [InlineData("blow-2h-5 blow-1h-3")]
    [InlineData("poses places sizes")]
    [InlineData("seat places", 0.6)]
    [InlineData("places", 0.3, "pets/DOG", 0.6f)]
    [InlineData("places", 0.3, "rides/HORSE/Brown", 1.5f)]
    [InlineData("places", 0.3, "ai_zombies/AI_ZombiePrefabAI")]
    [InlineData("places", 0.3, "practice/dummy")]
    [InlineData("poses", 0.3, "practice/dummy")]
    public async Task Nobody_rocks_their_hips_right_behind_somebody(string told, double every = 0.3, string other = "", float far = 0.5f) =>
        Assert.InRange(await SwayMetres(told, every, other, far), 0f, 0.03f);

    /// <summary>
    /// The same change of height that must be hidden at 0.3 seconds has to be seen at 2.5, so it is
    /// the pace that tells a jump from rocking.
    /// </summary>
    [Theory]
    [InlineData("dance", 0.5f)]
    [InlineData("steps", 0.5f)]
    [InlineData("heights", 0.5f, 2.5)]
    [InlineData("blow-2h-5 blow-1h-3", 0.9f)]
    public async Task Dancing_walking_jumping_and_fencing_near_somebody_stay_visible(string told, float far, double every = 0.5) =>
        Assert.InRange(await SwayMetres(told, every, "", far), 0.1f, 3f);

    private async Task<float> SwayMetres(string told, double every, string other, float far)
    {
        await Meet(MeadowMap);
        var body = Ann;
        if (other.Length > 0)
        {
            // The other body stands 8 metres from Ann, so that she is not the one Ben is close to.
            body = World.Spawn(other, Ann.Transform.Position + (Vector3.UnitX * 8f), Quaternion.Identity);
            await WaitSeconds(2);
        }

        var place = (body.Get<PracticeDummy>()?.Middle ?? body.Transform.Position) with { Y = Ann.Transform.Position.Y } - (Vector3.UnitZ * far);
        var movements = new List<byte[]>();
        // Words that name a state of the body layer are played by Ann, and the bytes her game
        // sends are kept for Ben to repeat. Other words, such as places, are left to Tell.
        foreach (string movement in told.Split(' ').Where(Ann.Get<Animator>()!.Controller!.Layers[PersonController.Body].States.ContainsKey))
        {
            Ann.Get<Animator>()!.Play(movement);
            await WaitSeconds(0.5);
            movements.Add(AnnsState.ToArray());
        }

        Move(place);
        if (told.Contains("seat", StringComparison.Ordinal))
        {
            var seat = World.Create("Seat").Add<Seat>();
            seat.Transform.Position = place;
            seat.Take(Ben);
        }

        if (movements.Count == 0)
        {
            // Without a pose from his game, Ben's avatar would sway by itself.
            Pose(0f);
        }

        await WaitSeconds(6);
        var hips = Ben.Get<Skeleton>()!["Hips"]!;
        var seen = new List<Vector3>();
        for (int i = 0; i < 12 / every; i++)
        {
            Tell(i, i % 2 == 0 ? 1f : -1f);
            // The point lies a little below the hips in the bone's own space, so turning counts as
            // well as shifting. It is sampled at each check of the wait, which also catches swings
            // between two messages.
            await WaitSeconds(every, () => seen.Add(hips.Point(new Vector3(0f, -0.1f, 0f))));
        }

        // The first half is left out, because the game can only recognise rocking after it has
        // seen some of it.
        var later = seen[(seen.Count / 2)..];
        return later.Max(a => later.Max(b => Vector3.Distance(a, b)));

        void Tell(int time, float way)
        {
            if (movements.Count > 0)
            {
                Move(place, movements[time % movements.Count]);
            }

            if (told.Contains("poses", StringComparison.Ordinal))
            {
                Pose(20f * way);
            }

            if (told.Contains("sizes", StringComparison.Ordinal))
            {
                BensGame.Call(CallTarget.Others, "be of size", [way > 0f ? 130 : 100], buffered: true);
            }

            if (told.Contains("places", StringComparison.Ordinal))
            {
                // The place swings by 0.2 metres in all, far more than the 0.03 that may be seen.
                Move(place + (Vector3.UnitZ * 0.1f * way));
            }

            // The words above may be combined, but these three work only when they are the whole
            // text.
            switch (told)
            {
                case "heights":
                    Move(place + (Vector3.UnitY * (0.2f + (0.2f * way))));
                    break;
                case "steps":
                    Move(place + (Vector3.UnitX * 0.1f * time));
                    break;
                case "turns":
                    BensGame.SetState(BensAvatar, place, Quaternion.CreateFromAxisAngle(Vector3.UnitX, 0.2f * way), BensAvatar.LatestState.Extra.ToArray());
                    break;
            }
        }

        void Pose(float lean) => BensGame.Call(CallTarget.Others, "show pose",
            [new KeptAnimation { Frames = [new() { Pose = new() { turns = [new() { bone = KeptPose.Body, x = lean }] } }] }.Pack()], buffered: true);
    }

    private Task WaitSeconds(double seconds, Action? each = null)
    {
        // Real time is used, as messages travel in it. The action runs once more on the check that
        // ends the wait.
        double end = World.Time.RealNow + seconds;
        return Until(() =>
        {
            each?.Invoke();
            return World.Time.RealNow > end;
        });
    }
}
