/*
 * Models the water clock of the bell tower: Frame is the fixed part, and the template adds what
 * moves, namely the great wheel, two rows of cogs, falling water, a balance with a bucket, and a
 * small train on rails round the room. Both parts use the same positions, so axles, channels, cord
 * and rails meet the moving pieces. Small components drive the motion frame by frame. Rails and
 * train share OnRails, which turns a distance into a point and a direction.
 */
using System.Collections.Concurrent;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Maps;
using Kobura.Stage.Models;

namespace Kobura.Game.Mysteries;

/// <summary>The origin is the middle of the bell tower.</summary>
internal static class WaterClock
{
    public const string Moving = "mysteries/water-clock";

    /// <summary>
    /// Half the extent of the rail loop along x, measured to the middle of the track; RailZ is the
    /// same along z.
    /// </summary>
    private const float RailX = 2.85f;

    private const float RailZ = 3.62f;

    // Above the doors.
    private const float RailY = 2.6f;

    private const float BendRadius = 0.7f;

    /// <summary>
    /// A quarter of a circle with the bend's radius, about 1.1 m.
    /// </summary>
    private const float CornerLength = BendRadius * MathF.PI / 2f;

    /// <summary>
    /// What the two bends leave of a side: 4.3 m along x and 5.84 m along z.
    /// </summary>
    private const float StraightLengthX = 2f * (RailX - BendRadius), StraightLengthZ = 2f * (RailZ - BendRadius);

    /// <summary>
    /// Two sides of each kind and four corners, about 24.7 m.
    /// </summary>
    private const float RailLength = 2f * (StraightLengthX + StraightLengthZ + (2f * CornerLength));

    /// <summary>
    /// Along the circle on which wheels touch. It is the same for all cogs, as they couldn't mesh
    /// otherwise.
    /// </summary>
    private const float ToothDistance = 0.26f;

    private const float LowerWheelsZ = -3.55f, UpperWheelsZ = -1.92f, BeamZ = -2.25f;

    /// <summary>
    /// Shares x and y with the first of UpperWheels, which sits on the same axle and is given the
    /// same speed.
    /// </summary>
    private static readonly Vector3 WheelPosition = new(0f, 3.95f, -0.9f);
    private static readonly Vector3 StreamPosition = new(-1.02f, 2.3f, BeamZ);
    private static readonly Vector3 CordPosition = new(1.35f, 1.98f, BeamZ);

    // Each wheel meshes with the one before and turns the other way.
    private static readonly (Vector2 At, int Teeth)[] LowerWheels = [(new(0.95f, 1.22f), 28), (new(-0.64f, 1.68f), 12), (new(-1.74f, 0.95f), 20)];
    /// <summary>
    /// Neighbours have to stand as far apart as their radii add up to. In the lower row 28 and 12
    /// teeth give 1.16 + 0.50 m, and the centres are 1.66 m apart. Changing a number of teeth means
    /// moving the wheels.
    /// </summary>
    private static readonly (Vector2 At, int Teeth)[] UpperWheels = [(new(0f, 3.95f), 20), (new(0.62f, 5.84f), 28), (new(-0.3f, 7.22f), 12), (new(0.62f, 8.17f), 20)];

    private static readonly Color[] Metals = [Palette.Mustard, Palette.Brick, Palette.Teal, Palette.Mustard.Shade(0.86f)];

    /// <summary>
    /// Cogs with equal teeth and colour share one model.
    /// </summary>
    private static readonly ConcurrentDictionary<(int Teeth, Color Color), Prop> Cogs = [];
    private static readonly ConcurrentDictionary<float, Prop> Streams = [];

    public static readonly Prop Frame = new(static m =>
    {
        foreach (float x in (ReadOnlySpan<float>)[-1.95f, 1.95f])
        {
            m.Post(Palette.Wood, x, 0f, -2f, 0.2f, 12.1f, 0.2f, 0.02f);
            m.Rod(Palette.WoodDark, new Vector3(x, 2.1f, -2f), new Vector3(x * 0.6f, 2.75f, -2f), 0.06f, 6);
        }

        for (int i = 0; i < 5; i++)
        {
            // The lowest beam stands apart at 2.72 m; the others follow every 2.1 m, at 5, 7.1,
            // 9.2 and 11.3 m.
            float y = i == 0 ? 2.72f : 2.9f + (i * 2.1f);
            m.Post(Palette.Wood, 0f, y, -2f, 4.1f, 0.2f, 0.22f, 0.02f);
            // The upper levels run round the other three walls as well; the lowest has its beam at
            // the back alone.
            if (i > 0)
            {
                m.Post(Palette.WoodDark, 0f, y, 2.04f, 4.2f, 0.2f, 0.16f).Post(Palette.WoodDark, -2.04f, y, 0f, 0.16f, 0.2f, 4.2f)
                    .Post(Palette.WoodDark, 2.04f, y, 0f, 0.16f, 0.2f, 4.2f);
            }
        }

        // Rungs of a ladder, from 2.9 to 11.86 m, between the two uprights that follow.
        for (int i = 0; i < 33; i++)
        {
            m.Rod(Palette.WoodLight, new Vector3(-1.95f, 2.9f + (i * 0.28f), 0.9f), new Vector3(-1.95f, 2.9f + (i * 0.28f), 1.35f), 0.022f, 5);
        }

        foreach (float z in (ReadOnlySpan<float>)[0.9f, 1.35f])
        {
            m.Rod(Palette.WoodLight, new Vector3(-1.95f, 2.8f, z), new Vector3(-1.95f, 12f, z), 0.03f, 5);
        }

        m.Rod(Palette.MetalDark, WheelPosition with { Z = -2f }, WheelPosition with { Z = -0.4f }, 0.07f, 12);
        m.Post(Palette.Wood, 0f, WheelPosition.Y - 0.22f, -0.42f, 4.1f, 0.2f, 0.14f, 0.02f);
        // The first two channels join end to end and slope down towards the great wheel. The third
        // leads from under the wheel to where the second stream starts.
        Channel(m, new Vector3(-2.1f, 6.05f, 0.9f), new Vector3(-1.6f, 5.82f, -0.9f));
        Channel(m, new Vector3(-1.6f, 5.82f, -0.9f), new Vector3(-0.5f, 5.66f, -0.9f));
        Channel(m, new Vector3(-1.02f, 2.5f, -0.5f), StreamPosition + new Vector3(0f, 0.08f, 0.06f));

        // The pairs are radius and height: up the outside, over the rim at 0.42 and down to an
        // inner floor at 0.3. The water at 0.34 lies between floor and rim.
        m.Paint(Palette.Stone).Lathe(StreamPosition with { Y = 0f }, [new(0.56f, 0f), new(0.62f, 0.4f), new(0.52f, 0.42f), new(0.5f, 0.3f), new(0f, 0.3f)], 22);
        m.Paint(Palette.Sky, Finish.Water).Disc(StreamPosition with { Y = 0.34f }, Vector3.UnitY, 0.51f, 22);
        for (int i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 1.1f);
            m.Paint(Palette.StoneDark.Vary(i, 0.1f)).Ball(new Vector3(StreamPosition.X + (sin * 0.7f), 0.06f, StreamPosition.Z + (cos * 0.66f)), new Vector3(0.14f, 0.1f, 0.12f), 1);
        }

        // The cord rises from the balance's end, so its foot has to stay at CordPosition.
        m.Rod(Palette.Cream, CordPosition, CordPosition with { Y = 2.84f }, 0.014f, 5).Rod(Palette.Cream, CordPosition with { Y = 2.84f }, new Vector3(1.5f, 3.1f, UpperWheelsZ), 0.014f, 5)
            .Rod(Palette.Cream, new Vector3(1.5f, 3.1f, UpperWheelsZ), new Vector3(1.5f, 12.4f, UpperWheelsZ), 0.014f, 5)
            .Rod(Palette.Cream, new Vector3(1.5f, 12.4f, UpperWheelsZ), new Vector3(0.5f, 13.2f, 0f), 0.014f, 5);
        foreach (var (at, _) in LowerWheels)
        {
            m.Rod(Palette.MetalDark, new Vector3(at, -3.95f), new Vector3(at, LowerWheelsZ + 0.1f), 0.05f, 10);
        }

        m.Post(Palette.WoodDark, 0f, 0f, -3.86f, 5.2f, 2.6f, 0.06f, 0.01f);
        Rails(m);

        // A second, straight track near the floor with a waggon that stands still.
        foreach (float z in (ReadOnlySpan<float>)[-2.9f, -2.7f])
        {
            m.Rod(Palette.MetalDark, new Vector3(-3.2f, 0.12f, z), new Vector3(3.2f, 0.12f, z), 0.02f, 6);
        }

        Waggon(m, new Vector3(0.4f, 0.14f, -2.8f), Palette.Coral);
        m.SolidPost(new Vector3(0f, 0f, -2.95f), 3.3f, 2.2f, 1.9f);
    });

    [Template(Moving)]
    public static void Build(SceneObject it)
    {
        var wheel = it.AddChild("Wheel", WheelPosition);
        GreatWheel.Build(wheel);
        // One turn takes 40 seconds.
        wheel.Add<Spins>(static s => (s.Axis, s.DegreesPerSecond) = (Vector3.UnitZ, 9f));
        Row(it, UpperWheels, UpperWheelsZ + 0.12f, 9f);
        Row(it, LowerWheels, LowerWheelsZ, -6f);
        // Starts just past the end of the second channel.
        Flow(it, new Vector3(-0.42f, 5.6f, WheelPosition.Z), 0.4f);
        Flow(it, StreamPosition, 0.66f);
        var beam = it.AddChild("Beam", new Vector3(0.15f, 2f, BeamZ));
        Balance.Build(beam);
        // The beam's origin is at x 0.15, so that much is taken off to bring the bucket under the
        // stream. Balance does the same for both its ends.
        var bucket = beam.AddChild("Bucket", new Vector3(StreamPosition.X - 0.15f, -0.42f, 0f));
        Bucket.Build(bucket);
        // The bucket has to be handed over here, as Tips uses it in each frame without asking
        // whether it is there.
        beam.Add<Tips>(t => t.Bucket = bucket.Transform);
        for (int i = 0; i < 3; i++)
        {
            // Distance along the rails, so the waggons also keep it in the bends.
            float behind = i * 0.58f;
            var waggon = it.AddChild("Waggon");
            (i == 0 ? Engine : Passengers).Build(waggon);
            waggon.Add<Runs>(r => r.MetresBehind = behind);
        }
    }

    private static readonly Prop GreatWheel = new(static m =>
    {
        const float WheelRadius = 1.55f, HalfWheelWidth = 0.27f;
        for (int i = 0; i < 20; i++)
        {
            Vector3 way = Round(i, 20), next = Round(i + 1, 20), across = Vector3.UnitZ * HalfWheelWidth;
            foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
            {
                m.Rod(Palette.Wood, (way * WheelRadius) + (across * side), (next * WheelRadius) + (across * side), 0.055f, 6);
                // Five spokes on each side for twenty pieces of rim.
                if (i % 4 == 0)
                {
                    m.Rod(Palette.WoodDark, across * side, (way * WheelRadius) + (across * side), 0.045f, 6);
                }
            }

            // Paddles reach from 1.2 to 1.62 m, a little past the rim at 1.55 m.
            m.Paint(Palette.WoodLight.Vary(i)).Plate((way * 1.2f) - across, way * 0.42f, across * 2f, Vector3.Cross(Vector3.UnitZ, way) * 0.035f);
        }

        m.Rod(Palette.MetalDark, new Vector3(0f, 0f, -HalfWheelWidth - 0.06f), new Vector3(0f, 0f, HalfWheelWidth + 0.06f), 0.16f, 14);
        m.LightAsRoom();
    });

    private static readonly Prop Balance = new(static m =>
    {
        m.Rod(Palette.WoodDark, new Vector3(StreamPosition.X - 0.15f, 0f, 0f), new Vector3(CordPosition.X - 0.15f, 0f, 0f), 0.055f, 8)
            .Rod(Palette.MetalDark, new Vector3(0f, 0f, -0.1f), new Vector3(0f, 0f, 0.12f), 0.09f, 14).Rod(Palette.MetalDark, Vector3.Zero, new Vector3(0f, 0.75f, 0f), 0.025f, 6);
        m.Paint(Palette.Stone).Ball(new Vector3(CordPosition.X - 0.32f, -0.16f, 0f), 0.14f, 2);
        m.LightAsRoom();
    });

    private static readonly Prop Bucket = new(static m =>
    {
        // The bucket's origin is at the height of its rim, with the body below. It tips about that
        // point, and the handle reaches 0.42 up to the beam it hangs from.
        m.Paint(Palette.Teal).Lathe(new Vector3(0f, -0.42f, 0f), [new(0.17f, 0f), new(0.26f, 0.42f), new(0.23f, 0.42f), new(0.2f, 0.32f), new(0f, 0.32f)], 18);
        m.Rod(Palette.Mustard, new Vector3(0f, -0.1f, 0f), new Vector3(0f, -0.06f, 0f), 0.255f, 18);
        foreach (float x in (ReadOnlySpan<float>)[-0.24f, 0.24f])
        {
            m.Rod(Palette.MetalDark, new Vector3(x, 0f, 0f), new Vector3(0f, 0.42f, 0f), 0.014f, 5);
        }

        m.LightAsRoom();
    });

    private static readonly Prop Engine = new(static m =>
    {
        // The engine's front, with the chimney, points to positive x. Runs relies on this.
        Wheels(m, Vector3.Zero);
        m.Post(Palette.Teal, 0f, 0.07f, 0f, 0.46f, 0.05f, 0.24f, 0.01f).Rod(Palette.Teal, new Vector3(-0.04f, 0.21f, 0f), new Vector3(0.23f, 0.21f, 0f), 0.095f, 14)
            .Post(Palette.Mustard, -0.14f, 0.12f, 0f, 0.17f, 0.24f, 0.23f, 0.01f).Post(Palette.Navy, -0.14f, 0.36f, 0f, 0.22f, 0.025f, 0.28f, 0.01f)
            .Rod(Palette.Navy, new Vector3(0.15f, 0.28f, 0f), new Vector3(0.15f, 0.42f, 0f), 0.028f, 10, 0.042f);
        m.LightAsRoom();
    });

    private static readonly Prop Passengers = new(static m =>
    {
        Waggon(m, Vector3.Zero, Palette.Rose);
        m.LightAsRoom();
    });

    /// <summary>
    /// Unit vector in the plane of the wheels, counted from positive x towards positive y. Step 5
    /// of 20 points straight up, and step 20 is step 0 again, which closes rims.
    /// </summary>
    private static Vector3 Round(int i, int count)
    {
        var (sin, cos) = MathF.SinCos(i * MathF.Tau / count);
        return new Vector3(cos, sin, 0f);
    }

    /// <summary>
    /// The teeth times their distance make up the circumference: 28 teeth give 1.16 m.
    /// </summary>
    private static float RadiusOf(int teeth) => teeth * ToothDistance / MathF.Tau;

    /// <param name="speed">Of the first wheel, in degrees a second.</param>
    private static void Row(SceneObject it, (Vector2 At, int Teeth)[] wheels, float z, float speed)
    {
        // Angle of the wheel's first tooth, in radians.
        float phase = 0f;
        for (int i = 0; i < wheels.Length; i++)
        {
            var (at, teeth) = wheels[i];
            // The outer object holds the starting angle and the inner one spins, so the turning
            // can't disturb how the teeth mesh.
            var cog = it.AddChild("Cog", new Vector3(at, z), new Vector3(0f, 0f, phase * 180f / MathF.PI)).AddChild("Turning");
            Cog(teeth, Metals[i % Metals.Length]).Build(cog);
            // A copy for the lambda, which captures variables and not values; speed changes
            // further down.
            float turns = speed;
            cog.Add<Spins>(s => (s.Axis, s.DegreesPerSecond) = (Vector3.UnitZ, turns));
            if (i + 1 < wheels.Length)
            {
                // The next wheel is turned so that its teeth meet the gaps of this one.
                var (next, count) = wheels[i + 1];
                float way = MathF.Atan2(next.Y - at.Y, next.X - at.X);
                // (way - phase) * teeth / Tau counts this wheel's teeth up to the point of
                // contact. If a tooth points exactly there, the count is whole, and the next wheel
                // is turned so that the contact falls half a tooth from its own teeth, in a gap.
                phase = way + MathF.PI - ((0.5f - ((way - phase) * teeth / MathF.Tau)) * MathF.Tau / count);
                // Fewer teeth turn faster, so that the teeth move equally fast where they meet.
                // The lower row goes from -6 to 14 and then to -8.4 degrees a second.
                speed *= -(float)teeth / count;
            }
        }
    }

    private static Prop Cog(int teeth, Color color) => Cogs.GetOrAdd((teeth, color), static key => new Prop(m =>
    {
        // The teeth end 0.06 m beyond far, the circle of contact, and so reach into the
        // neighbour's gaps.
        float far = RadiusOf(key.Teeth), rim = far - 0.07f;
        for (int i = 0; i < key.Teeth; i++)
        {
            // Tooth 0 lies on positive x, which is what phase in Row is measured from.
            var way = Round(i, key.Teeth);
            var side = Vector3.Cross(Vector3.UnitZ, way);
            m.Paint(key.Color).Plate((way * (rim - 0.05f)) - (side * 0.06f) - (Vector3.UnitZ * 0.05f), way * 0.18f, side * 0.12f, Vector3.UnitZ * 0.1f);
            m.Rod(key.Color, way * (rim - 0.06f), Round(i + 1, key.Teeth) * (rim - 0.06f), 0.06f, 6);
        }

        for (int i = 0; i < 5; i++)
        {
            m.Rod(key.Color.Shade(0.86f), Vector3.Zero, Round(i, 5) * (rim - 0.05f), 0.05f, 6);
        }

        m.Rod(key.Color.Shade(0.78f), new Vector3(0f, 0f, -0.07f), new Vector3(0f, 0f, 0.08f), 0.1f + (far * 0.08f), 14);
        m.LightAsRoom();
    }));

    private static void Flow(SceneObject it, Vector3 from, float length)
    {
        // Two objects again: Falls overwrites the local position of the inner one, so the outer
        // one has to carry the place.
        var stream = it.AddChild("Water", from).AddChild("Stream");
        Streams.GetOrAdd(length, static length => new Prop(m =>
        {
            // One drop for every half step, with the two colours taking turns, so the colours
            // repeat after a full step of Falls. A length of 0.4 gives three drops, at 0, 0.15 and
            // 0.3.
            for (int i = 0; i * Falls.Step / 2f < length; i++)
            {
                float wide = 0.062f - (0.01f * (i % 2));
                m.Paint(i % 2 == 0 ? Palette.Sky : Color.Lerp(Palette.Sky, Palette.White, 0.65f), Finish.Inner).Ball(
                    new Vector3(0.012f * ((i % 4) - 1.5f), -i * Falls.Step / 2f, 0f), new Vector3(wide, Falls.Step * 0.62f, wide), 2);
            }
        })).Build(stream);
        stream.Add<Falls>();
    }

    private static void Channel(Model m, Vector3 from, Vector3 to)
    {
        var way = to - from;
        // Half the width, level and across the channel. The direction must not be vertical, since
        // the cross product would be zero and have no length to normalise.
        var side = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, way)) * 0.15f;
        m.Paint(Palette.WoodLight).Plate(from - side, way, side * 2f, Vector3.UnitY * -0.04f);
        m.Paint(Palette.Wood).Plate(from - side, way, Vector3.UnitY * 0.16f, side * 0.22f);
        m.Paint(Palette.Wood).Plate(from + side, way, Vector3.UnitY * 0.16f, side * -0.22f);
        m.Paint(Palette.Sky, Finish.Water).Plate(from - (side * 0.8f) + (Vector3.UnitY * 0.07f), way, side * 1.6f, Vector3.UnitY * 0.005f);
    }

    private static void Rails(Model m)
    {
        const int Steps = 84;
        for (int i = 0; i < Steps; i++)
        {
            // Both ends of a piece take their own direction from OnRails, so neighbouring pieces
            // meet without a gap in the bends. The last piece ends at RailLength, which is the
            // beginning again.
            var (here, way) = OnRails(i * RailLength / Steps);
            var (next, onwards) = OnRails((i + 1) * RailLength / Steps);
            // Cross of up and the direction of travel points into the room; minus side is towards
            // the wall.
            Vector3 side = Vector3.Cross(Vector3.UnitY, way) * 0.1f, far = Vector3.Cross(Vector3.UnitY, onwards) * 0.1f;
            m.Rod(Palette.MetalDark, here + side, next + far, 0.016f, 5).Rod(Palette.MetalDark, here - side, next - far, 0.016f, 5);
            m.Paint(Palette.WoodDark).Plate(here - (side * 1.3f) - (way * 0.03f) - (Vector3.UnitY * 0.03f), side * 2.6f, way * 0.06f, Vector3.UnitY * 0.02f);
            m.Paint(Palette.WoodLight).Plate(here - (side * 1.5f) - (Vector3.UnitY * 0.055f), side * 3f, next - here + (way * 0.02f), Vector3.UnitY * 0.025f);
            // Fourteen brackets, which reach 0.39 m from the middle of the track towards the wall.
            if (i % 6 == 0)
            {
                m.Paint(Palette.Wood).Plate(here - (side * 3.9f) - (way * 0.03f) - (Vector3.UnitY * 0.17f), side * 4.9f, way * 0.06f, Vector3.UnitY * 0.115f);
            }
        }
    }

    /// <summary>Position and direction on the rails around the room, at a distance in metres from their beginning.</summary>
    private static (Vector3 At, Vector3 Way) OnRails(float far)
    {
        // Brings any distance into the loop, negative ones too: -0.58 becomes about 24.1. The last
        // waggons start with such values.
        far = ((far % RailLength) + RailLength) % RailLength;
        // Needs no end condition: each round takes a straight and a corner off far, which is less
        // than four sides together.
        for (int side = 0; ; side++)
        {
            // Each side is worked out as if it were the first, running along x, and then turned by
            // a quarter for every side passed. That is why length and distance from the middle
            // swap between even and odd sides.
            float length = side % 2 == 0 ? StraightLengthX : StraightLengthZ, half = length / 2f, outwards = side % 2 == 0 ? RailZ : RailX;
            var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, side * MathF.PI / 2f);
            if (far < length)
            {
                return (Placed(new Vector3(far - half, RailY, outwards)), Vector3.Transform(Vector3.UnitX, turn));
            }

            far -= length;
            if (far < CornerLength)
            {
                // Arc length over radius gives the angle. At 5 m, 0.7 m are left after the first
                // straight, which is 1 radian into the bend.
                var (sin, cos) = MathF.SinCos(far / BendRadius);
                return (Placed(new Vector3(half + (sin * BendRadius), RailY, outwards - BendRadius + (cos * BendRadius))), Vector3.Transform(new Vector3(cos, 0f, -sin), turn));
            }

            far -= CornerLength;

            Vector3 Placed(Vector3 at) => Vector3.Transform(at, turn);
        }
    }

    private static void Wheels(Model m, Vector3 at)
    {
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            foreach (float axle in (ReadOnlySpan<float>)[-0.14f, 0.14f])
            {
                m.Rod(Palette.MetalDark, at + new Vector3(axle, 0.045f, side * 0.09f), at + new Vector3(axle, 0.045f, side * 0.145f), 0.045f, 14);
            }
        }
    }

    /// <summary>A waggon with its passengers: a feather, a biscuit and a sock.</summary>
    private static void Waggon(Model m, Vector3 at, Color color)
    {
        // Used with the origin for the moving waggons and with a fixed place for the one in Frame.
        Wheels(m, at);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.Post(color, at.X, at.Y + 0.06f, at.Z + (side * 0.12f), 0.46f, 0.14f, 0.02f, 0.006f)
                .Post(color, at.X + (side * 0.22f), at.Y + 0.06f, at.Z, 0.02f, 0.14f, 0.23f, 0.006f);
        }

        m.Post(Palette.Wood, at.X, at.Y + 0.05f, at.Z, 0.45f, 0.03f, 0.23f);
        m.Paint(Palette.White).Rod(at + new Vector3(-0.13f, 0.08f, 0.04f), at + new Vector3(-0.16f, 0.31f, 0f), 0.024f, 7, 0.002f);
        m.Rod(Palette.Mustard, at + new Vector3(-0.01f, 0.19f, 0f), at + new Vector3(0.01f, 0.195f, 0.016f), 0.07f, 16);
        m.Rod(Palette.Leaf, at + new Vector3(0.14f, 0.08f, 0f), at + new Vector3(0.14f, 0.25f, 0f), 0.034f, 10)
            .Rod(Palette.White, at + new Vector3(0.14f, 0.25f, 0f), at + new Vector3(0.14f, 0.28f, 0f), 0.037f, 10);
    }

    /// <summary>Moves water down by one step and then back. Since all steps look alike, it seems to fall without end.</summary>
    private sealed class Falls : Component
    {
        public const float Step = 0.3f;

        private const float MetresPerSecond = 1.7f;

        private float _down;

        protected override void OnFrame(float seconds)
        {
            // The remainder keeps the overshoot of a frame, so the water falls evenly at any frame
            // rate.
            _down = (_down + (MetresPerSecond * seconds)) % Step;
            Transform.LocalPosition = new Vector3(0f, -_down, 0f);
        }
    }

    /// <summary>The bucket sinks while it fills, tips over and swings back.</summary>
    private sealed class Tips : Component
    {
        private const float CycleSeconds = 26f;

        private const float FillingShare = 0.86f;

        /// <summary>
        /// Begins part of the way through the filling, about a third.
        /// </summary>
        private float _time = 8f;

        public Transform Bucket { get; set; } = null!;

        protected override void OnFrame(float seconds)
        {
            _time = (_time + seconds) % CycleSeconds;
            // rest stays 0 for the first 86 percent, about 22.4 s, and runs from 0 to 1 in the
            // last 3.6 s.
            float part = _time / CycleSeconds, rest = MathF.Max(0f, (part - FillingShare) / (1f - FillingShare));
            // Rises from 0 to 1 while filling and falls back to 0 during the rest.
            float sunk = part < FillingShare ? part / FillingShare : 1f - rest;
            // From -4 to 5 degrees. A positive angle lowers the bucket's end, which is at negative
            // x.
            Transform.LocalAngles = new Vector3(0f, 0f, -4f + (9f * sunk));
            // The last angle cancels the beam's, so the bucket hangs upright however the beam
            // stands. The first swings it out to 115 degrees halfway through the rest and back to
            // 0 at its end.
            Bucket.LocalAngles = new Vector3(-115f * MathF.Sin(rest * MathF.PI), 0f, 4f - (9f * sunk));
        }
    }

    /// <summary>
    /// Carries one vehicle round the rails. Each counts its own distance from the same start at the
    /// same speed, so they stay MetresBehind apart without knowing of each other. A round takes
    /// about 77 seconds.
    /// </summary>
    private sealed class Runs : Component
    {
        private const float MetresPerSecond = 0.32f;

        private float _far;

        public float MetresBehind { get; set; }

        protected override void OnFrame(float seconds)
        {
            _far = (_far + (MetresPerSecond * seconds)) % RailLength;
            // May be negative early in a round; OnRails wraps it to the end of the loop.
            var (at, way) = OnRails(_far - MetresBehind);
            Transform.LocalPosition = at;
            // The vehicles are modelled lengthwise along x, so a quarter turn is needed to bring
            // that axis onto the direction of travel.
            Transform.LocalRotation = Angles.Look(way) * Angles.ToRotation(0f, -90f, 0f);
        }
    }
}
