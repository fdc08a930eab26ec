/*
 * Turns one part's numbers into a row of locks that together fill the stretch between "from" and
 * "to" around the form. Weights from the Widths pattern share out that stretch, and each lock's
 * place in the row then shapes its tip height, sweep and bend. HairParts draws each lock as it is
 * yielded, since the sequence is computed only while it is read.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>Locks side by side. Their widths and lengths vary in a fixed pattern, so that neighbours differ.</summary>
internal static class HairGroup
{
    private static readonly float[] Widths = [0.40f, -0.35f, 0.15f, -0.45f, 0.35f, -0.10f, 0.05f];
    private static readonly float[] Heights = [0f, 1f, -0.4f, 0.8f, -0.2f, 0.5f, 0.1f];

    // Locks beside the face hang back, or they would hide the eyes from the side.
    private const float SideSweepShareOfCircle = -0.06f;

    public static IEnumerable<HairLock> On(Loft form, HairPart group)
    {
        int count = (int)group["count", 5f];
        // The seed shifts where the patterns start. It must not be negative, because the remainder
        // would then index before the array.
        int seed = (int)group["seed", 0f];
        var (from, to) = (group["from", 0.36f], group["to", 0.64f]);
        float rhythm = group["rhythm", 1f];
        float low = group["low", 1.20f];
        float root = HairCap.AlongAt(form, group["top", 1.40f]);
        float part = group["part", (from + to) / 2f];
        // Only the ratios of these weights count, as they are divided by their sum. With 5 locks,
        // seed 0 and rhythm 1 they are 1.40, 0.65, 1.15, 0.55 and 1.35, so the first lock takes
        // 1.40 / 5.10 of the 0.28 stretch, about 0.077.
        float[] widths = [.. Enumerable.Range(0, count).Select(i => 1f + (rhythm * Widths[(i + seed) % Widths.Length]))];
        float sum = widths.Sum();
        float swept = group["sweep", group["both", 0f] > 0f ? SideSweepShareOfCircle : 0f];
        float left = from;
        for (int i = 0; i < count; i++)
        {
            float wide = widths[i] / sum * (to - from);
            float middle = left + (wide / 2f);
            left += wide;
            // Runs from -1 at "from" to 1 at "to". In the next line its fourth power bends mainly
            // the outer locks: at 0.5 only a sixteenth of "arch" applies.
            float aside = count == 1 ? 0f : (((middle - from) / (to - from)) - 0.5f) * 2f;
            float tip = low - (group["arch", 0f] * aside * aside * aside * aside) + (group["slope", 0f] * aside) + (group["uneven", 0.015f] * Heights[(i + seed) % Heights.Length]);
            // Locks on either side of the parting sweep away from it, and the outermost ones by as
            // little as 0.4 of "open".
            float sweep = swept + (group["open", 0f] * MathF.Sign(middle - part) * (1f - (0.6f * MathF.Abs(aside))));
            yield return new HairLock(
                new Vector2(middle + ((part - middle) * group["gather", 0.3f]), root),
                new Vector2(middle + sweep, HairCap.AlongAt(form, tip)), wide / 2f * group["wide", 1.3f])
            {
                Thick = group["thick", 0.009f],
                LiftMetres = group["lift", 0f] + ((i + seed) % 2 == 0 ? 0.0045f : 0f),
                TipOutMetres = group["out", 0f] * (1f + (0.35f * Heights[(i + seed + 2) % Heights.Length])),
                TaperShare = group["point", 0.6f],
                TipRoundness = group["round", 1.6f],
                TipBend = group["bend", 0.012f] * MathF.Sign(middle + 1e-4f - part),
                WaveWidth = group["wave", 0f],
                WaveCount = group["waves", 2f],
                Neck = group["neck", 0.9f],
                Light = group["light", 1f],
            };
        }
    }
}
