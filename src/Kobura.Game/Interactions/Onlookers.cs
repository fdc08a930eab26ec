using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Interactions;

/// <summary>Those who stand near somebody read what that one does.</summary>
internal sealed class Onlookers : Component
{
    private const float Near = 15f;

    // Seconds from one line to the next about whoever does much, after a few at once: the player has other things to read.
    private const double Pause = 2, AtOnce = 2 * Pause;

    private double _next = double.MinValue;

    /// <summary>They read the name and what follows it. Who does it knows already, and whom somebody has blocked isn't talked of.</summary>
    /// <param name="far">Metres from which one reads it.</param>
    public static void Read(Avatar? who, string does, float far = Near)
    {
        if (who is { IsOwn: false } && !AllStaticMemberVariable.SILENT_MODE && !Prank.IsUnwelcome(who.Object)
            && Avatar.Own(who.World) is { } own && Vector3.Distance(own.Transform.Position, who.Transform.Position) < far
            && who.Object.GetOrAdd<Onlookers>().HaveTime())
        {
            who.World.Interface.Notice($"\"{who.Name}\" {does}");
        }
    }

    private bool HaveTime()
    {
        double now = World.Time.RealNow;
        _next = Math.Max(_next, now - AtOnce);
        bool have = _next <= now;
        _next += have ? Pause : 0;
        return have;
    }
}
