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
    public void A_walker_told_at_uneven_times_walks_evenly(int rate)
    {
        var random = new Random(1);
        var glide = new Glide(0, At(0));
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

            float shown = glide.At(now).Position.X;
            speeds.Add((shown - last) * 60);
            last = shown;
        }

        // The first seconds are for learning the sender's rate.
        Assert.All(speeds.Skip(60 * 25), speed => Assert.InRange(speed, 1.7f, 2.3f));
    }

    [Fact]
    public void Who_rested_starts_from_rest_and_who_is_put_elsewhere_does_not_slide_there()
    {
        var glide = new Glide(0, At(0));
        glide.Add(10, At(0.3f));
        Assert.Equal(0, glide.At(10).Position.X);
        Assert.Equal(0.3f, glide.At(10.5).Position.X);

        glide.Add(10.6, At(500));
        Assert.Equal(500, glide.At(10.61).Position.X);

        // Back again, and after a few steps and some waiting once more.
        glide.Add(14, At(440));
        Assert.Equal(440, glide.At(14.01).Position.X);
        glide.Add(14.1, At(440.3f));
        glide.Add(34, At(400));
        Assert.Equal(400, glide.At(34.01).Position.X);
    }

    [Theory]
    [InlineData(2f, 2, 0.0, 14f)]
    [InlineData(2f, 0, 2.0, 14f)]
    [InlineData(13f, 3, 0.0, 115f)]
    [InlineData(13f, 0, 3.0, 115f)]
    public void Who_goes_on_while_a_line_is_stuck_comes_after_and_does_not_leap(float speed, double stuckAtTheirs, double stuckHere, float fastest)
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
                if (time < 10 || time >= 10 + stuckAtTheirs)
                {
                    glide.Add(time, At((float)time * speed));
                }
            }

            float shown = glide.At(now).Position.X;
            steps.Add((shown - last) * 60);
            last = shown;
        }

        Assert.InRange(steps.Max(), speed, fastest);
        Assert.InRange(steps.Min(), -0.1f, 0f);
        Assert.Equal(15 * speed, last, 0.01f);
    }

    [Theory]
    [InlineData(200)]
    [InlineData(7)]
    public void Who_is_put_to_and_fro_all_the_time_does_not_flash_and_ends_where_they_are(float far)
    {
        var glide = new Glide(0, At(0));
        var (flashes, wasFar) = (0, false);
        for (int frame = 1; frame < 600; frame++)
        {
            double now = frame / 60.0;
            if (frame % 3 == 0)
            {
                glide.Add(now, At(frame % 2 * far));
            }

            bool isFar = glide.At(now).Position.X > far / 2f;
            flashes += isFar == wasFar ? 0 : 1;
            wasFar = isFar;
        }

        Assert.InRange(flashes, 5, 30);
        glide.Add(10, At(far * 2));
        Assert.Equal(far * 2, Enumerable.Range(601, 60).Select(frame => glide.At(frame / 60.0).Position.X).Last());
    }

    [Theory]
    [InlineData(180f)]
    [InlineData(70f)]
    public void Who_turns_head_over_heels_all_the_time_does_not_flash_and_ends_as_they_stand(float turn)
    {
        var glide = new Glide(0, At(0));
        var (flashes, wasUp) = (0, true);
        for (int frame = 1; frame < 600; frame++)
        {
            double now = frame / 60.0;
            if (frame % 3 == 0)
            {
                glide.Add(now, At(0) with { Rotation = Angles.ToRotation(frame / 3 * turn, 0f, 0f) });
            }

            flashes += IsUp(now) == wasUp ? 0 : 1;
            wasUp = IsUp(now);
        }

        Assert.InRange(flashes, 0, 30);
        glide.Add(10, At(0) with { Rotation = Angles.ToRotation(180f, 0f, 0f) });
        Assert.False(Enumerable.Range(601, 60).Select(frame => IsUp(frame / 60.0)).Last());

        bool IsUp(double now) => Vector3.Transform(Vector3.UnitY, glide.At(now).Rotation).Y > 0f;
    }

    private static ObjectState At(float x) => new(new Vector3(x, 0, 0), Quaternion.Identity);
}
