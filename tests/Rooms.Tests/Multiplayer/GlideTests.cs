/*
 * Feeds a Glide timestamped positions as if they came over a connection, and reads back the
 * position it shows frame by frame. The tests run on a made-up clock: they pass the time to Add
 * and StateAt themselves, so nothing really waits. Things move along X only, so the difference of
 * X between two frames, times 60, is the shown speed.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Protocol.Rooms;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

public sealed class GlideTests
{
    [Theory]
    [InlineData(20)]
    [InlineData(7)]
    [InlineData(1)]
    public void A_walker_whose_positions_arrive_unevenly_walks_evenly(int rate)
    {
        var random = new Random(1);
        var glide = new Glide(0, At(0));
        // Positions are taken at even times but arrive up to 0.08 seconds late, and in order,
        // since an early one waits in the queue behind a late one. They cover 40 seconds and the
        // loop ends at 39, so Peek never meets an empty queue.
        var told = Enumerable.Range(1, rate * 40).Select(i => (double)i / rate).Select(time => (Time: time, Arrives: time + (random.NextDouble() * 0.08)));
        var waiting = new Queue<(double Time, double Arrives)>(told);
        var (last, speeds) = (0f, new List<float>());
        for (double now = 0; now < 39; now += 1 / 60.0)
        {
            while (waiting.Peek().Arrives <= now)
            {
                double time = waiting.Dequeue().Time;
                glide.Add(time, At((float)time * 2));
            }

            float shown = glide.StateAt(now).Position.X;
            speeds.Add((shown - last) * 60);
            last = shown;
        }

        // At first the game still learns the sender's rate.
        Assert.All(speeds.Skip(60 * 25), speed => Assert.InRange(speed, 1.7f, 2.3f));
    }

    [Fact]
    public void An_avatar_starts_from_its_resting_place_and_does_not_slide_to_a_distant_one()
    {
        var glide = new Glide(0, At(0));
        glide.Add(10, At(0.3f));
        Assert.Equal(0, glide.StateAt(10).Position.X);
        Assert.Equal(0.3f, glide.StateAt(10.5).Position.X);

        glide.Add(10.6, At(500));
        Assert.Equal(500, glide.StateAt(10.61).Position.X);

        glide.Add(14, At(440));
        Assert.Equal(440, glide.StateAt(14.01).Position.X);
        glide.Add(14.1, At(440.3f));
        // Going 40.3 metres in 19.9 seconds would be a walk of about 2 metres per second, yet the
        // avatar must appear there at once.
        glide.Add(34, At(400));
        Assert.Equal(400, glide.StateAt(34.01).Position.X);
    }

    [Theory]
    [InlineData(2f, 2, 0.0, 14f)]
    [InlineData(2f, 0, 2.0, 14f)]
    [InlineData(13f, 3, 0.0, 115f)]
    [InlineData(13f, 0, 3.0, 115f)]
    public void A_walker_catches_up_without_a_leap_after_the_connection_was_stuck(float speed, double stuckAtTheirs, double stuckHere, float fastest)
    {
        var glide = new Glide(0, At(0));
        var (last, steps) = (0f, new List<float>());
        int told = 0;
        for (int frame = 1; frame < 1200; frame++)
        {
            double now = frame / 60.0;
            while (told < 7 * 15 && (now < 10 || now >= 10 + stuckHere) && (told + 1) / 7.0 < now)
            {
                double time = ++told / 7.0;
                // Positions from the time when their side was stuck are lost for good; those held
                // up here come in a single frame, about 14 of them after 2 seconds.
                if (time < 10 || time >= 10 + stuckAtTheirs)
                {
                    glide.Add(time, At((float)time * speed));
                }
            }

            float shown = glide.StateAt(now).Position.X;
            steps.Add((shown - last) * 60);
            last = shown;
        }

        Assert.InRange(steps.Max(), speed, fastest);
        Assert.InRange(steps.Min(), -0.1f, 0f);
        Assert.Equal(15 * speed, last, 0.01f);
    }

    private static ObjectState At(float x) => new(new Vector3(x, 0, 0), Quaternion.Identity);
}
