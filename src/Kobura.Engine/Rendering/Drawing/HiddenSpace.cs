/*
 * Keeps a picture of 320 x 180 pixels with the nearness, 1 / distance, of the closest surface at
 * each pixel. For each view, Begin empties it, Add draws the triangles of covers into it,
 * CloseCracks fills small holes, and Hides compares boxes with it, so the calls need this order.
 * Nearness is used because it changes evenly across a flat surface in the picture, unlike
 * distance. In doubt a box counts as visible, so a mistake of that kind costs only drawing time.
 */
using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// Finds hidden things with a small depth picture of large surfaces. The processor draws it, because the graphics card would answer too late.
/// </summary>
public sealed class HiddenSpace
{
    private const int PixelsWide = 320;
    private const int PixelsHigh = 180;

    private const float NearPlaneMetres = 0.1f;

    /// <summary>Above 1, because surfaces would hide themselves otherwise.</summary>
    private const float HidingDistanceRatio = 1.002f;

    /// <summary>Ratio between the distances of a box's far and near end.</summary>
    private const float DeepBoxRatio = 1.5f;

    /// <summary>
    /// Each halving doubles the number of parts, so a box is judged in 32 parts at most.
    /// </summary>
    private const int MostHalvings = 5;

    /// <summary>1 / distance for each pixel; 0 without a surface.</summary>
    private readonly float[] _nearness = new float[PixelsWide * PixelsHigh];

    /// <summary>
    /// Cutting a triangle at the near plane leaves four corners at most. All calls of Add share
    /// this array.
    /// </summary>
    private readonly Vector3[] _corners = new Vector3[4];
    private Matrix4x4 _view;
    private float _frontSign;

    public void Begin(in Matrix4x4 viewProjection, bool isFlipped = false)
    {
        Array.Clear(_nearness);
        (_view, _frontSign) = (viewProjection, isFlipped ? 1f : -1f);
    }

    public void Add(in Cover cover, in Matrix4x4 world)
    {
        var matrix = cover.Place * world * _view;
        var parts = cover.Parts;
        // Nine numbers are the three corners of one triangle.
        for (int i = 0; i < parts.Length; i += 9)
        {
            var (a, b, c) = (ToClipSpace(At(parts[i..]), matrix), ToClipSpace(At(parts[(i + 3)..]), matrix), ToClipSpace(At(parts[(i + 6)..]), matrix));
            // The sign of this product tells which side of the triangle faces the viewer. It needs
            // no division by W, so it also works before clipping, when corners may lie behind the
            // viewer.
            if (!IsOutsidePicture(a, b, c) && Vector3.Dot(a, Vector3.Cross(b, c)) * _frontSign > 0f)
            {
                int count = 0;
                AddClippedEdge(a, b, ref count);
                AddClippedEdge(b, c, ref count);
                AddClippedEdge(c, a, ref count);
                if (count > 2)
                {
                    Fill(_corners.AsSpan(0, count));
                }
            }
        }

        static Vector3 At(ReadOnlySpan<ushort> corner) => new(corner[0], corner[1], corner[2]);
    }

    /// <summary>
    /// Closes tiny holes between neighbouring surfaces, such as a window and its wall. Whole rooms would count as visible through them.
    /// </summary>
    public void CloseCracks()
    {
        // The margins leave room for reading two pixels further in each direction.
        for (int y = 2; y < PixelsHigh - 2; y++)
        {
            for (int x = 2; x <= PixelsWide - 2 - Vector<float>.Count; x += Vector<float>.Count)
            {
                int at = (y * PixelsWide) + x;
                var (left, right, above, below) = (At(at - 1), At(at + 1), At(at - PixelsWide), At(at + PixelsWide));
                // Closes a hole one pixel high and up to two wide; the next line does the same for
                // upright holes. With 0.5 all around and two empty pixels side by side, the left
                // one finds 0 at its right but 0.5 one further, so it becomes 0.5.
                var flat = Vector.Min(Vector.Min(above, below), Vector.Min(Vector.Max(left, At(at - 2)), Vector.Max(right, At(at + 2))));
                var steep = Vector.Min(Vector.Min(left, right), Vector.Min(Vector.Max(above, At(at - (2 * PixelsWide))), Vector.Max(below, At(at + (2 * PixelsWide)))));
                Vector.Max(At(at), Vector.Max(flat, steep)).CopyTo(_nearness, at);
            }
        }

        Vector<float> At(int place) => new(_nearness, place);
    }

    /// <summary>May be false for a hidden box.</summary>
    public bool Hides(in Bounds box)
    {
        var size = box.Size;
        // The box becomes one corner and three edges in clip space. The other corners are sums of
        // these, which saves seven matrix products.
        return Hides(
            ToClipSpace(box.Min, _view),
            new Vector3(_view.M11, _view.M12, _view.M14) * size.X,
            new Vector3(_view.M21, _view.M22, _view.M24) * size.Y,
            new Vector3(_view.M31, _view.M32, _view.M34) * size.Z,
            MostHalvings);
    }

    /// <summary>
    /// Some hidden boxes look visible as a whole, so their halves are judged. A long box behind a slanting wall has a near end that is nearer than
    /// the wall's far end. A deep box is smaller than the rectangle around its corners.
    /// </summary>
    private bool Hides(Vector3 first, Vector3 across, Vector3 up, Vector3 ahead, int cuts, bool isDeep = false)
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        var (nearest, farthest) = (0f, float.MaxValue);
        for (int i = 0; i < 8; i++)
        {
            // The bits of i choose the edges to add: 5 gives first + across + ahead.
            var corner = first + ((i & 1) * across) + (((i >> 1) & 1) * up) + ((i >> 2) * ahead);
            if (corner.Z < NearPlaneMetres)
            {
                // A corner this near, or behind the viewer, can't be divided by its distance, so
                // the box counts as visible.
                return false;
            }

            var at = ToPixel(corner);
            (min, max) = (Vector2.Min(min, at.AsVector2()), Vector2.Max(max, at.AsVector2()));
            (nearest, farthest) = (MathF.Max(nearest, at.Z), MathF.Min(farthest, at.Z));
        }

        // One more pixel on each side, because a surface hides a pixel if it covers the pixel's middle.
        var (left, right) = (Math.Clamp((int)min.X - 1, 0, PixelsWide - 1), Math.Clamp((int)max.X + 1, 0, PixelsWide - 1));
        var (top, bottom) = (Math.Clamp((int)min.Y - 1, 0, PixelsHigh - 1), Math.Clamp((int)max.Y + 1, 0, PixelsHigh - 1));
        float least = float.MaxValue;
        for (int y = top; y <= bottom; y++)
        {
            foreach (float nearness in _nearness.AsSpan((y * PixelsWide) + left, right - left + 1))
            {
                least = nearness < least ? nearness : least;
            }

            // Here the picture shows nothing in front of even the far end of the box. Halving
            // helps only if the box is deep, as with ends at 2 m and 4 m: 0.5 > 0.25 * 1.5. The
            // halves inherit that mark, though they are less deep themselves.
            if (least < farthest * HidingDistanceRatio)
            {
                isDeep |= nearest > farthest * DeepBoxRatio;
                if (!isDeep)
                {
                    return false;
                }

                break;
            }
        }

        // The farthest surface in the rectangle must be nearer than the nearest corner. For a
        // corner at 10 m, that means a nearness of 0.1002, or about 9.98 m.
        if (least >= nearest * HidingDistanceRatio || cuts == 0)
        {
            return least >= nearest * HidingDistanceRatio;
        }

        // Z is the distance here, so the edge that spans the most depth is cut. Both halves must
        // be hidden.
        var (wide, high, deep) = (MathF.Abs(across.Z), MathF.Abs(up.Z), MathF.Abs(ahead.Z));
        if (wide >= high && wide >= deep)
        {
            across /= 2f;
            return Hides(first, across, up, ahead, cuts - 1, isDeep) && Hides(first + across, across, up, ahead, cuts - 1, isDeep);
        }

        if (high >= deep)
        {
            up /= 2f;
            return Hides(first, across, up, ahead, cuts - 1, isDeep) && Hides(first + up, across, up, ahead, cuts - 1, isDeep);
        }

        ahead /= 2f;
        return Hides(first, across, up, ahead, cuts - 1, isDeep) && Hides(first + ahead, across, up, ahead, cuts - 1, isDeep);
    }

    private static bool IsOutsidePicture(Vector3 a, Vector3 b, Vector3 c) =>
        (a.X > a.Z && b.X > b.Z && c.X > c.Z) || (a.X < -a.Z && b.X < -b.Z && c.X < -c.Z)
        || (a.Y > a.Z && b.Y > b.Z && c.Y > c.Z) || (a.Y < -a.Z && b.Y < -b.Z && c.Y < -c.Z);

    /// <summary>The clip coordinates X, Y and W.</summary>
    private static Vector3 ToClipSpace(Vector3 at, in Matrix4x4 matrix)
    {
        var clip = Vector4.Transform(at, matrix);
        return new Vector3(clip.X, clip.Y, clip.W);
    }

    /// <summary>Z of the result is 1 / distance.</summary>
    private static Vector3 ToPixel(Vector3 seen) =>
        new(((seen.X / seen.Z) + 1f) * (PixelsWide / 2f), ((seen.Y / seen.Z) + 1f) * (PixelsHigh / 2f), 1f / seen.Z);

    /// <summary>
    /// Adds the start of the edge if it lies in front of the near plane, and the crossing point if
    /// the edge passes through it. From 0.3 to -0.1, the crossing is at (0.1 - 0.3) / (-0.1 - 0.3)
    /// = 0.5 of the way.
    /// </summary>
    private void AddClippedEdge(Vector3 from, Vector3 to, ref int count)
    {
        if (from.Z >= NearPlaneMetres)
        {
            _corners[count++] = ToPixel(from);
        }

        if (from.Z >= NearPlaneMetres != to.Z >= NearPlaneMetres)
        {
            _corners[count++] = ToPixel(Vector3.Lerp(from, to, (NearPlaneMetres - from.Z) / (to.Z - from.Z)));
        }
    }

    private void Fill(ReadOnlySpan<Vector3> corners)
    {
        var (low, high) = (corners[0].Y, corners[0].Y);
        foreach (var corner in corners)
        {
            (low, high) = (MathF.Min(low, corner.Y), MathF.Max(high, corner.Y));
        }

        // Only rows whose middle lies inside are filled: from 2.3 to 5.6, these are rows 2 to 5.
        // The limits are applied before the conversion, because far corners may exceed the range
        // of int.
        int last = (int)MathF.Min(PixelsHigh, MathF.Ceiling(high - 0.5f));
        int row = (int)MathF.Max(0f, MathF.Ceiling(low - 0.5f));
        if (row >= last)
        {
            return;
        }

        // The corners lie in one plane of X, Y and nearness, and its normal gives the change of
        // nearness per pixel. A shape without area has no usable slope and is left out.
        var normal = Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]);
        var slope = new Vector2(normal.X, normal.Y) / -normal.Z;
        if (!float.IsFinite(slope.X + slope.Y))
        {
            return;
        }

        var steps = Vector<float>.Indices * slope.X;
        for (int y = row; y < last; y++)
        {
            float middle = y + 0.5f;
            var (left, right) = (float.MaxValue, float.MinValue);
            for (int i = 0; i < corners.Length; i++)
            {
                var (a, b) = (corners[i], corners[i + 1 < corners.Length ? i + 1 : 0]);

                // Neighbouring surfaces calculate their common edge in the same direction, or gaps would remain.
                (a, b) = a.Y <= b.Y ? (a, b) : (b, a);
                // Including only the lower end counts a shared corner once and skips level edges,
                // which would divide by zero.
                if (a.Y <= middle && b.Y > middle)
                {
                    float x = a.X + ((middle - a.Y) * (b.X - a.X) / (b.Y - a.Y));
                    (left, right) = (MathF.Min(left, x), MathF.Max(right, x));
                }
            }

            // If no edge crosses the row, left is the greatest float, so first and end are both
            // 320 and nothing is filled.
            int first = (int)Math.Clamp(MathF.Ceiling(left - 0.5f), 0f, PixelsWide);
            int end = (int)Math.Clamp(MathF.Ceiling(right - 0.5f), first, PixelsWide);
            float nearness = corners[0].Z + ((first + 0.5f - corners[0].X) * slope.X) + ((middle - corners[0].Y) * slope.Y);
            var pixels = _nearness.AsSpan((y * PixelsWide) + first, end - first);
            int done = 0;
            for (; done <= pixels.Length - Vector<float>.Count; done += Vector<float>.Count)
            {
                var some = pixels.Slice(done, Vector<float>.Count);
                // The greater nearness wins, so the order in which surfaces are added doesn't
                // matter.
                Vector.Max(new Vector<float>(some), new Vector<float>(nearness + (done * slope.X)) + steps).CopyTo(some);
            }

            // The remaining pixels don't fill a whole vector.
            for (; done < pixels.Length; done++)
            {
                pixels[done] = MathF.Max(pixels[done], nearness + (done * slope.X));
            }
        }
    }
}
