/*
 * Plans where the hair shell is cut into locks and how low each one hangs. Locks turns the style's
 * numbers into a list that runs round the head from 0 to 1: back, side, fringe, side, back.
 * Columns samples each lock at a few phases, and AddTo builds the grid from the result. The order
 * matters, because AddTo joins each column to the next and so needs locks that follow one another
 * without gaps.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Customization.People;

internal sealed partial class HairShell
{
    /// <summary>The grid lines from crown to edge: place around the head, place in the lock (-1 to 1), lowest height, lean.</summary>
    private IEnumerable<(float Around, float Phase, float Low, float Lean)> Columns(Detail detail)
    {
        foreach (var hairLock in Locks())
        {
            // Broad locks need more corners to run out in a curve.
            bool broad = hairLock.To - hairLock.From > 0.056f && hairLock.From > 0.25f && hairLock.To < 0.75f;
            float[] phases = detail.Level switch
            {
                0 => broad ? [-1f, -0.75f, -0.4f, 0f, 0.4f, 0.75f, 1f] : [-1f, -0.5f, 0f, 0.5f, 1f],
                1 => [-1f, 0f, 1f],
                _ => [-1f, 1f],
            };
            foreach (float phase in phases)
            {
                // Peak moves the tip sideways while the edges stay put: with 0.5, phase 0 goes to
                // place 0.5 but -1 and 1 remain, so neighbouring locks still meet.
                float place = phase + (hairLock.Peak * (1f - (phase * phase)));
                float around = hairLock.From + ((hairLock.To - hairLock.From) * (place + 1f) / 2f);
                float rise = MathF.Pow(MathF.Abs(phase), _style["round", 1.5f]);
                // A far lock ends level at the mean of tip and root; sampled only at its edges,
                // where rise is 1, it would end at its root instead.
                float low = detail.IsFar ? (hairLock.Tip + hairLock.Root) / 2f : hairLock.Tip + ((hairLock.Root - hairLock.Tip) * rise);
                yield return (around, phase, low, hairLock.Lean);
            }
        }
    }

    private List<HairLock> Locks()
    {
        var locks = new List<HairLock>();
        float fringe = _style["fringe", 1.235f];
        float notch = _style["notch", 0.050f];
        float wide = _style["wide", 0.155f];
        int bangs = (int)_style["bangs", 6f];
        float part = 0.5f + _style["part", 0f];
        float sweep = _style["sweep", 0f];
        float sides = _style["sides", 1.075f];
        float sideWide = _style["sidewide", 0.062f];
        float back = _style["back", 1.045f];
        int strands = (int)_style["strands", 9f];
        float backNotch = _style["backnotch", 0.022f];

        Spread(locks, 0f, 0.5f - wide - sideWide, strands / 2f, back, backNotch, 0f);
        locks.Add(new HairLock(0.5f - wide - sideWide, 0.5f - wide, sides, sides + 0.05f, 0f, 0.35f));
        for (int i = 0; i < bangs; i++)
        {
            float from = 0.5f - wide + (2f * wide * i / bangs);
            float to = 0.5f - wide + (2f * wide * (i + 1) / bangs);
            float middle = (from + to) / 2f;
            float away = MathF.Abs(middle - 0.5f) / wide;
            float uneven = (i % 2 == 0 ? 0.012f : -0.006f) * _style["uneven", 1f];
            float apart = MathF.Max(0f, 1f - (MathF.Abs(middle - part) / 0.05f)) * _style["parted", 0f];
            // With six bangs and the usual numbers, the first has its middle at 0.371, so away is
            // 0.83 and the arch lowers it by 0.021: 1.235 + 0.012 - 0.021 = 1.226.
            float tip = fringe + uneven + apart - (away * away * _style["arch", 0.030f]);
            float lean = (sweep + (MathF.Sign(middle - part) * _style["open", 0f])) * (1f - (away * away * 0.9f));
            // A peak beyond 0.5 either way would make places run backwards near one edge and fold
            // the grid.
            locks.Add(new HairLock(from, to, tip, tip + notch, lean, Math.Clamp(lean * 8f, -0.5f, 0.5f)));
        }

        locks.Add(new HairLock(0.5f + wide, 0.5f + wide + sideWide, sides, sides + 0.05f, 0f, -0.35f));
        Spread(locks, 0.5f + wide + sideWide, 1f, strands / 2f, back, backNotch, 0f);
        return locks;
    }

    private static void Spread(List<HairLock> locks, float from, float to, float count, float tip, float notch, float lean)
    {
        // Halves round to the even number, so 9 strands give 4.5 and thus 4 locks a side.
        int whole = Math.Max(1, (int)MathF.Round(count));
        for (int i = 0; i < whole; i++)
        {
            float uneven = i % 2 == 0 ? 0f : notch * 0.35f;
            locks.Add(new HairLock(from + ((to - from) * i / whole), from + ((to - from) * (i + 1) / whole), tip + uneven, tip + notch + uneven, lean, 0f));
        }
    }
}
