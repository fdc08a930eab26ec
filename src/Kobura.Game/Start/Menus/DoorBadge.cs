/*
 * Shows how many new things wait behind one or more menu screens, and hides at zero. The
 * constructor picks the matching counters once; Refresh asks them again and shows their sum.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Start;

internal sealed class DoorBadge : Badge
{
    private readonly DoorCount[] _counts;

    public DoorBadge(params IEnumerable<string> screens)
        : base("")
    {
        _counts = [.. Doors.All<DoorCount>().Where(c => screens.Contains(c.Screen))];
        Visible = false;
    }

    /// <summary>The owner calls this each frame, since counts don't report changes.</summary>
    public void Refresh()
    {
        int count = _counts.Sum(static c => c.Count());
        (Text, Visible) = (count.ToString(CultureInfo.CurrentCulture), count > 0);
    }
}
