using System.Numerics;

namespace Kobura.Engine;

public sealed partial class FontFile
{
    // Distance between a curve and the straight pieces that replace it, as a part of the font size.
    private const float MostCurveErrorShare = 0.001f;

    private const int MostPiecesPerCurve = 6;

    /// <summary>In parts of the font size, Y down from the base line.</summary>
    public Outline OutlineOf(int glyph)
    {
        var outline = new Outline();
        Add(outline, glyph, Matrix3x2.CreateScale(_unit, -_unit), 0);
        return outline;
    }

    private void Add(Outline outline, int glyph, Matrix3x2 place, int depth)
    {
        int loca = _tables["loca"];
        int from = _longOffsets ? (int)U32(loca + (glyph * 4)) : U16(loca + (glyph * 2)) * 2;
        int to = _longOffsets ? (int)U32(loca + (glyph * 4) + 4) : U16(loca + (glyph * 2) + 2) * 2;
        if (to <= from || depth > 5)
        {
            return;
        }

        int at = _tables["glyf"] + from;
        int contours = S16(at);
        if (contours < 0)
        {
            AddParts(outline, at + 10, place, depth);
            return;
        }

        AddContours(outline, at, contours, place);
    }

    /// <summary>Adds the parts of a combined glyph, such as a letter with its accent.</summary>
    private void AddParts(Outline outline, int at, Matrix3x2 place, int depth)
    {
        int flags;
        do
        {
            flags = U16(at);
            int glyph = U16(at + 2);
            bool words = (flags & 1) != 0;
            var shift = words ? new Vector2(S16(at + 4), S16(at + 6)) : new Vector2((sbyte)Data[at + 4], (sbyte)Data[at + 5]);
            at += words ? 8 : 6;
            var own = Matrix3x2.Identity;
            if ((flags & 8) != 0)
            {
                own.M11 = own.M22 = S16(at) / 16384f;
                at += 2;
            }
            else if ((flags & 0x40) != 0)
            {
                (own.M11, own.M22) = (S16(at) / 16384f, S16(at + 2) / 16384f);
                at += 4;
            }
            else if ((flags & 0x80) != 0)
            {
                (own.M11, own.M12, own.M21, own.M22) = (S16(at) / 16384f, S16(at + 2) / 16384f, S16(at + 4) / 16384f, S16(at + 6) / 16384f);
                at += 8;
            }

            own.Translation = shift;
            Add(outline, glyph, own * place, depth + 1);
        }
        while ((flags & 0x20) != 0);
    }

    private void AddContours(Outline outline, int at, int contours, Matrix3x2 place)
    {
        int[] ends = new int[contours];
        for (int i = 0; i < contours; i++)
        {
            ends[i] = U16(at + 10 + (i * 2));
        }

        int count = contours == 0 ? 0 : ends[^1] + 1;
        int read = at + 10 + (contours * 2);
        read += 2 + U16(read);
        byte[] flags = new byte[count];
        for (int i = 0; i < count; i++)
        {
            flags[i] = Data[read++];
            if ((flags[i] & 8) != 0)
            {
                for (int repeat = Data[read++]; repeat > 0 && i + 1 < count; repeat--, i++)
                {
                    flags[i + 1] = flags[i];
                }
            }
        }

        var points = new Vector2[count];
        for (int axis = 0; axis < 2; axis++)
        {
            int value = 0;
            for (int i = 0; i < count; i++)
            {
                int small = flags[i] & (axis == 0 ? 2 : 4);
                int same = flags[i] & (axis == 0 ? 16 : 32);
                if (small != 0)
                {
                    value += same != 0 ? Data[read] : -Data[read];
                    read++;
                }
                else if (same == 0)
                {
                    value += S16(read);
                    read += 2;
                }

                points[i][axis] = value;
            }
        }

        int start = 0;
        foreach (int end in ends)
        {
            AddContour(outline, points.AsSpan(start..(end + 1)), flags.AsSpan(start..(end + 1)), place);
            start = end + 1;
        }
    }

    /// <summary>
    /// Points off the curve are control points. Halfway between two successive ones the curve has a point that the file leaves out.
    /// </summary>
    private static void AddContour(Outline outline, ReadOnlySpan<Vector2> points, ReadOnlySpan<byte> flags, Matrix3x2 place)
    {
        if (points.Length < 2)
        {
            return;
        }

        int n = points.Length;
        int first = 0;
        while (first < n && (flags[first] & 1) == 0)
        {
            first++;
        }

        var begin = first < n ? points[first] : (points[0] + points[n - 1]) / 2f;
        first = first < n ? first + 1 : 0;
        outline.MoveTo(Vector2.Transform(begin, place));
        Vector2? control = null;
        for (int k = 0; k < n; k++)
        {
            var point = points[(first + k) % n];
            if ((flags[(first + k) % n] & 1) != 0)
            {
                To(point);
            }
            else
            {
                if (control is { } before)
                {
                    To((before + point) / 2f);
                }

                control = point;
            }
        }

        To(begin);

        void To(Vector2 end)
        {
            if (control is { } c)
            {
                var (middle, to) = (Vector2.Transform(c, place), Vector2.Transform(end, place));
                float bend = (outline.Pen - (2f * middle) + to).Length() / 4f;
                outline.CurveTo(middle, to, Math.Clamp((int)MathF.Ceiling(MathF.Sqrt(bend / MostCurveErrorShare)), 1, MostPiecesPerCurve));
            }
            else
            {
                outline.LineTo(Vector2.Transform(end, place));
            }

            control = null;
        }
    }
}
