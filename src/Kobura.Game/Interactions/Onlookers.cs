using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Game.Social;
using Kobura.Stage;

namespace Kobura.Game.Interactions;

/// <summary>Limits what the player reads of others: six lines at once, then one every two seconds. Friends are always told of.</summary>
internal sealed class Onlookers : WorldSystem
{
    private const float NearMetres = 15f;

    private readonly RateLimit _lines = new(2, atOnce: 6);

    /// <summary>Tells the player what somebody nearby does.</summary>
    /// <param name="does">Stands behind the name.</param>
    /// <param name="far">Metres from which the player reads it.</param>
    public static void Read(Avatar? who, string does, float far = NearMetres)
    {
        if (who is { IsOwn: false } && Avatar.Own(who.World) is { } own && Vector3.Distance(own.Transform.Position, who.Transform.Position) < far
            && who.World.Get<Onlookers>().MayTell(who.Object.Get<NetView>()?.Owner?.Account ?? 0))
        {
            who.World.Interface.Notice($"\"{who.Name}\" {does}");
        }
    }

    /// <summary>Whether the player reads one more line about somebody now.</summary>
    public bool MayTell(long account) => !AllStaticMemberVariable.SILENT_MODE
        && (Acquaintances.Instance.IsFriend(account) || _lines.Take(World.Time.RealNow));
}
