using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Game.Social;
using Kobura.Stage;

namespace Kobura.Game.Interactions;

/// <summary>Limits the rate of messages about players who aren't friends.</summary>
internal sealed class Onlookers : WorldSystem
{
    /// <summary>Metres within which the player reads about others.</summary>
    private const float NearMetres = 15f;

    private readonly RateLimit _lines = new(pauseSeconds: 2, atOnce: 6);

    /// <summary>Shows a message about another player nearby.</summary>
    /// <param name="does">Text after the person's name.</param>
    public static void Read(Avatar? who, string does, float far = NearMetres)
    {
        if (who is { IsOwn: false } && Avatar.Own(who.World) is { } own && Vector3.Distance(own.Transform.Position, who.Transform.Position) < far
            && who.World.Get<Onlookers>().MayTell(who.Object.Get<NetView>()?.Owner?.Account ?? 0))
        {
            who.World.Interface.Notice($"\"{who.Name}\" {does}");
        }
    }

    public bool MayTell(long account) => !AllStaticMemberVariable.SILENT_MODE
        && (Acquaintances.Instance.IsFriend(account) || _lines.Take(World.Time.RealNow));
}
