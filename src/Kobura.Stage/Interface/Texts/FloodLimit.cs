using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>Limits how many texts of one kind are shown within some seconds. The server sets the limit and the seconds.</summary>
internal sealed class FloodLimit
{
    private readonly List<(string Kind, double At)> _recent = [];

    public bool TryAdd(World world, string kind)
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
