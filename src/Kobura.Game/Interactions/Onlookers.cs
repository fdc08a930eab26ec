using System.Numerics;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Interactions;

/// <summary>Those who stand near somebody read what that one does.</summary>
internal static class Onlookers
{
    private const float Near = 15f;

    /// <summary>They read the name and what follows it. Who does it knows already, and whom somebody has blocked isn't talked of.</summary>
    public static void Read(Avatar? who, string does)
    {
        if (who is { IsOwn: false } && !AllStaticMemberVariable.SILENT_MODE && !Prank.IsUnwelcome(who.Object)
            && Avatar.Own(who.World) is { } own && Vector3.Distance(own.Transform.Position, who.Transform.Position) < Near)
        {
            who.World.Interface.Notice($"\"{who.Name}\" {does}");
        }
    }
}
