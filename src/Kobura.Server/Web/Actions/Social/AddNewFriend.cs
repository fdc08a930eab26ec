using Kobura.Protocol.Social;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>Sends a friend request, or accepts one. Field: "new_friend", an account's number. Reply: OK†message, or TOO_MANY†message.</summary>
public sealed class AddNewFriend(Acquaintances acquaintances) : WebAction
{
    public override async Task<string> Run(Ask ask) => await acquaintances.Add(ask.Player, ask.Account("new_friend")) switch
    {
        null => Reply.Fields("TOO_MANY", "Too many players have not answered you yet"),
        Ties.Friends => Reply.Ok("You are friends now"),
        _ => Reply.Ok("You are friends as soon as they add you too"),
    };
}
