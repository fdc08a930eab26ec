using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>Lets only so many texts of one kind through at a time; the server says how many, and for how long they count.</summary>
internal sealed class FloodLimit
{
    private readonly List<(string Kind, double At)> _recent = [];

    public bool Allows(World world, string kind)
    {
        double now = world.Time.RealNow;
        _recent.RemoveAll(r => now - r.At > AllStaticMemberVariable.AISettings.IGNORE_EXECUTION_LIMIT_TIME());
        if (_recent.Count(r => r.Kind == kind) > AllStaticMemberVariable.AISettings.MAX_MESSAGES_SHOWING_SAME_TIME())
        {
            return false;
        }

        _recent.Add((kind, now));
        return true;
    }
}
