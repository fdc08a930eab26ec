/*
 * Builds the lofts of an outfit from rings, listed from the top, or the shoulder, to the hem.
 * Cut's constructor calls these methods with numbers from the outfit. Past the visible edge, rings
 * turn inward and shrink. Their order matters: HalfSizeAt and VisiblePixels walk a loft from its
 * start and stop at the hem, so the inner rings must stay last.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal sealed partial class Cut
{
    private static Loft MakeTrunk(float hem, float loose, float flare, float broad, bool skirt)
    {
        var rings = new List<Ring>
        {
            Ring.Flat(0.986f, 0.044f, 0.045f),
            Ring.Flat(0.972f, 0.060f, 0.053f),
            Ring.Flat(0.960f, 0.087f + broad, 0.061f, 0f, 2.1f),
            Ring.Flat(0.942f, 0.111f + broad, 0.069f, 0f, 2.2f),
            Ring.Flat(0.870f, 0.120f + broad + (loose * 0.3f), 0.081f + (loose * 0.5f), 0f, 2.3f),
        };
        foreach (var (height, side, depth) in new[] { (0.79f, 0.112f, 0.083f), (0.70f, 0.109f, 0.081f), (0.64f, 0.115f, 0.085f), (0.55f, 0.127f, 0.095f), (0.44f, 0.138f, 0.108f) })
        {
            // Keeps each ring clear of the hem ring that follows. A hem of 0.6 keeps 0.79, 0.70
            // and 0.64 and drops the lower two.
            if (height > hem + 0.03f)
            {
                rings.Add(Wide(height, side, depth));
            }
        }

        var last = Wide(hem, hem < 0.55f ? 0.147f : 0.126f, hem < 0.55f ? 0.118f : 0.094f);
        rings.Add(last);
        rings.Add(last with { Center = last.Center - new Vector3(0f, 0.002f, 0f), Side = last.Side - 0.004f, Front = last.Front - 0.004f, Back = last.Back - 0.004f });
        if (hem > 0.5f)
        {
            // The trunk goes on below the hem: as wide as trousers, which show there, but slim under a skirt, so that it never pokes through.
            rings.Add(Ring.Flat(hem - 0.005f, skirt ? 0.100f : 0.112f, skirt ? 0.070f : 0.077f, 0f, 2.2f));
            rings.Add(Ring.Flat(0.53f, skirt ? 0.060f : 0.114f, skirt ? 0.035f : 0.073f, 0f, 2.3f));
            rings.Add(Ring.Flat(0.500f, skirt ? 0.040f : 0.090f, skirt ? 0.020f : 0.058f, 0f, 2.2f));
            rings.Add(Ring.Flat(0.485f, 0f, 0f));
        }
        else
        {
            // A long top is closed just above its hem, so that its floor lies inside the edge.
            rings.Add(Ring.Flat(hem + 0.004f, last.Side * 0.55f, last.Front * 0.55f));
            rings.Add(Ring.Flat(hem + 0.002f, 0f, 0f));
        }

        return new Loft([.. rings]);

        Ring Wide(float height, float side, float depth)
        {
            // Flare begins below 0.70: with a flare of 0.2, a hem at 0.6 is 0.02 m wider on each
            // side.
            float open = flare * MathF.Max(0f, 0.70f - height);
            return Ring.Flat(height, side + broad + loose + open, depth + loose + open, 0f, 2.2f);
        }
    }

    private static Loft MakeSleeve(float wide, float loose, float end)
    {
        Ring At(float down, float radius, float depth) =>
            Ring.Across(BodyBones.Shoulder + (BodyBones.RightArmDirection * down), BodyBones.RightArmDirection, radius, depth);
        float l = loose * 0.45f;
        // Towards the cuff, more of wide is added, from 0.2 of it at 0.070 to all of it at the
        // end, so the shoulder keeps its fit. The last two rings go back 2 cm into the sleeve and
        // close it there. The rings stay in order only while end is above 0.22.
        return new Loft(
            At(-0.034f, 0f, 0f), At(-0.030f, 0.014f, 0.019f), At(-0.017f, 0.0215f + l, 0.031f + l), At(0.010f, 0.0310f + l, 0.040f + l),
            At(0.070f, 0.0355f + l + (wide * 0.2f), 0.041f + l + (wide * 0.3f)), At(0.135f, 0.0335f + l + (wide * 0.4f), 0.036f + l + (wide * 0.5f)),
            At(0.165f, 0.0335f + l + (wide * 0.5f), 0.036f + l + (wide * 0.6f)), At(0.195f, 0.0340f + l + (wide * 0.6f), 0.036f + l + (wide * 0.7f)),
            At(end - 0.025f, 0.0335f + l + (wide * 0.9f), 0.035f + l + wide), At(end, 0.0325f + l + wide, 0.034f + l + (wide * 1.1f)),
            At(end + 0.001f, 0.029f + l + wide, 0.030f + l + (wide * 1.1f)), At(end - 0.02f, 0.02f, 0.02f), At(end - 0.022f, 0f, 0f));
    }

    private static Loft MakeLeg(float loose, float bell)
    {
        Ring At(float height, float side, float depth, float z = 0f) => new(new Vector3(LegX, height, z), side + loose, depth + loose, depth + loose);
        // Bell widens only the lower part, by 0.4 of it at 0.18 and all of it at 0.085; loose
        // widens the whole leg.
        return new Loft(
            At(0.575f, 0.040f, 0.058f), At(0.53f, 0.049f, 0.069f), At(0.45f, 0.050f, 0.063f), At(0.30f, 0.044f, 0.048f, 0.003f),
            At(0.18f, 0.042f + (bell * 0.4f), 0.044f + (bell * 0.4f)), At(0.085f, 0.036f + bell, 0.038f + bell),
            At(0.083f, 0.030f + bell, 0.032f + bell), At(0.095f, 0f, 0f));
    }

    private static Loft MakeShoe(float high)
    {
        Ring At(float height, float side, float front, float back) => new(new Vector3(LegX, height, 0f), side, front, back, 2.1f);
        // Only the two top rings follow high, so a boot gets a longer shaft while everything from
        // 0.078 down keeps its shape.
        return new Loft(
            At(0.092f + high, 0.034f, 0.035f, 0.034f), At(0.094f + high, 0.0395f, 0.042f, 0.040f), At(0.078f, 0.042f, 0.054f, 0.043f), At(0.062f, 0.045f, 0.082f, 0.046f),
            At(0.040f, 0.049f, 0.104f, 0.049f), At(0.016f, 0.050f, 0.110f, 0.050f), At(0.014f, 0.053f, 0.114f, 0.053f), At(0.001f, 0.052f, 0.112f, 0.052f),
            At(0f, 0f, 0f, 0f));
    }

    /// <param name="cover">Height of the top's hem. Above this height the skirt is narrower, so that it stays inside the top.</param>
    private static Loft MakeSkirt(float hem, float flare, float waist, int pleats, float cover)
    {
        var rings = new List<Ring>();
        const int Rings = 5;
        for (int i = 0; i <= Rings; i++)
        {
            float t = i / (float)Rings;
            float height = float.Lerp(waist, hem, t);
            float under = height > cover ? 0.010f : 0f;
            // At the hem the bracket is 1. With flare 1, waist 0.672 and hem 0.295 the skirt opens
            // by 0.377 * 0.235 = 0.089 m, which makes its half width 0.202 m there.
            float open = flare * ((0.25f * MathF.Sin(t * MathF.PI / 2f)) + (0.75f * MathF.Pow(t, 1.25f))) * (waist - hem) * 0.235f;
            rings.Add(Ring.Flat(height, 0.1135f + open - under, 0.0840f + (open * 1.05f) - under, 0f, 2.1f));
        }

        var last = rings[^1];
        rings.Add(last with { Center = last.Center + new Vector3(0f, 0.001f, 0f), Side = last.Side - 0.006f, Front = last.Front - 0.006f, Back = last.Back - 0.006f });
        rings.Add(Ring.Flat(hem + 0.006f, last.Side * 0.55f, last.Front * 0.55f));
        rings.Add(Ring.Flat(hem + 0.004f, 0f, 0f));
        var loft = new Loft([.. rings]);
        // Where the hem ring lies along the length is known only from a finished loft, so a plain
        // one is built first.
        float end = loft.AlongRing(Rings);
        // Pleats are a cosine scaled to 6 mm, which ends just past the hem, so the closed
        // underside stays flat. A whole number of pleats lets the wave meet itself where around
        // goes from 1 back to 0.
        return pleats == 0
            ? loft
            : new Loft([.. rings])
            {
                Relief = (around, along) => along > end + 0.01f
                    ? 0f
                    : 0.0060f * BodyBones.Ramp(0.25f, 0.9f, along / end) * MathF.Cos(around * pleats * MathF.Tau),
            };
    }
}
