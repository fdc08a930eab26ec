using System.Numerics;

namespace Kobura.Engine;

/// <summary>Tightens a path through its portals like a string, so that it turns only at corners.</summary>
internal static class NavString
{
    public static void Pull(Vector3 from, Vector3 to, List<NavPortal> portals, int first, int end, List<NavCorner> corners)
    {
        var (apex, left, right) = (from, from, from);
        int leftAt = first - 1;
        int rightAt = first - 1;
        for (int i = first; i <= end; i++)
        {
            var (nextLeft, nextRight) = i < end ? (portals[i].Left, portals[i].Right) : (to, to);
            if (Side(apex, right, nextRight) >= 0f)
            {
                if (Same(apex, right) || Side(apex, left, nextRight) < 0f)
                {
                    (right, rightAt) = (nextRight, i);
                }
                else
                {
                    // The right side has crossed the left one: the path turns at the left corner.
                    corners.Add(new NavCorner(left));
                    (apex, right, i) = (left, left, leftAt);
                    rightAt = i;
                    continue;
                }
            }

            if (Side(apex, left, nextLeft) <= 0f)
            {
                if (Same(apex, left) || Side(apex, right, nextLeft) > 0f)
                {
                    (left, leftAt) = (nextLeft, i);
                }
                else
                {
                    corners.Add(new NavCorner(right));
                    (apex, left, i) = (right, right, rightAt);
                    leftAt = i;
                }
            }
        }

        corners.Add(new NavCorner(to));
    }

    /// <summary>Above 0 when c lies to the left of the way from a to b, seen from above.</summary>
    private static float Side(Vector3 a, Vector3 b, Vector3 c) => ((b.X - a.X) * (c.Z - a.Z)) - ((b.Z - a.Z) * (c.X - a.X));

    private static bool Same(Vector3 a, Vector3 b) => MathF.Abs(a.X - b.X) + MathF.Abs(a.Z - b.Z) < 1e-5f;
}
