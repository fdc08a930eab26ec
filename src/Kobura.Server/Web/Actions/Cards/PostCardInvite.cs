using Kobura.Protocol.Social;
using Kobura.Server.Cards;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>Asks the whole school in the chat for an opponent in the player's waiting battle. Reply: OK.</summary>
public sealed class PostCardInvite(CardMatches matches, Chat chat, RateLimits rates) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        if (await matches.Current(ask.Player.Id) is not { Begun: null } match)
        {
            throw new Refusal("You have no battle that waits for somebody");
        }

        Chat.CheckMayWrite(ask.Player);
        if (!rates.Allows($"card invite {ask.Player.Id}", 2, 1, TimeSpan.FromMinutes(1)))
        {
            throw new Refusal("Wait a moment, then try it again");
        }

        await chat.Post(ask.Player.Id, $"{ChatStyles.CardInvite}†{match.Key}");
        return Reply.Ok();
    }
}
