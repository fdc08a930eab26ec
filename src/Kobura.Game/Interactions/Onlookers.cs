/*
 * Turns deeds of other players into short notices. Tell drops those of the own avatar and those
 * too far away, then asks MayTell, which applies silent mode and the limit for strangers.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Game.Social;
using Kobura.Stage;

namespace Kobura.Game.Interactions;

/// <summary>Shows what other players nearby do. Messages about players who aren't friends are limited.</summary>
internal sealed class Onlookers : WorldSystem
{
    private const float NearMetres = 15f;

    private readonly RateLimit _lines = new(pauseSeconds: 2, atOnce: 6);

    public static void Tell(Avatar? who, string does, float far = NearMetres)
    {
        // MayTell comes last because it can use up part of the limit; distant events mustn't do
        // that.
        if (who is { IsOwn: false } && Avatar.Own(who.World) is { } own && Vector3.Distance(own.Transform.Position, who.Transform.Position) < far
            && who.World.Get<Onlookers>().MayTell(who.Object.Get<NetView>()?.Owner?.Account ?? 0))
        {
            who.World.Interface.Notice($"\"{who.Name}\" {does}");
        }
    }

    /// <summary>
    /// Friends are tested before the limit, so their messages take nothing from it.
    /// </summary>
    public bool MayTell(long account) => !AllStaticMemberVariable.SILENT_MODE
        && (Acquaintances.Instance.IsFriend(account) || _lines.TryTake(World.Time.RealNow));
}
