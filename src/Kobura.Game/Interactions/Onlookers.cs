using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Interactions;

/// <summary>Those who stand near somebody read what that one does.</summary>
internal sealed class Onlookers : Component
{
    private const float Near = 15f;

    // Lines about whoever does much: the player has other things to read.
    private readonly Ration _lines = new(2, atOnce: 3);

    // On the player's own avatar: however many others do something, as much is read of all of them together.
    private readonly Ration _read = new(2, atOnce: 6);

    /// <summary>They read the name and what follows it. Who does it knows already.</summary>
    /// <param name="far">Metres from which one reads it.</param>
    /// <returns>Whether it is there to read.</returns>
    public static bool Read(Avatar? who, string does, float far = Near)
    {
        if (who is { IsOwn: false } && !AllStaticMemberVariable.SILENT_MODE
            && Avatar.Own(who.World) is { } own && Vector3.Distance(own.Transform.Position, who.Transform.Position) < far
            && who.Object.GetOrAdd<Onlookers>()._lines.Take(who.World.Time.RealNow)
            && own.Object.GetOrAdd<Onlookers>()._read.Take(who.World.Time.RealNow))
        {
            who.World.Interface.Notice($"\"{who.Name}\" {does}");
            return true;
        }

        return false;
    }
}
