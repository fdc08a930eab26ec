using System.Globalization;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Start;

/// <summary>How much waits behind one or more doors of the start menu; hidden as long as nothing does.</summary>
internal sealed class DoorBadge : Badge
{
    private readonly DoorCount[] _counts;

    public DoorBadge(params IEnumerable<string> screens)
        : base("")
    {
        _counts = [.. Doors.All<DoorCount>().Where(c => screens.Contains(c.Screen))];
        Visible = false;
    }

    /// <summary>Call it each frame: what waits changes from many sides.</summary>
    public void Refresh()
    {
        int count = _counts.Sum(static c => c.Count());
        (Text, Visible) = (count.ToString(CultureInfo.CurrentCulture), count > 0);
    }
}
