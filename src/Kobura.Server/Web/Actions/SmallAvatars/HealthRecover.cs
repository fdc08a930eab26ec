using Kobura.Protocol.SmallAvatars;
using Kobura.Server.SmallAvatars;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Uses up something from a small avatar's stock. Field: "recovery", its <see cref="StockKind.RecoveryWord"/>. Reply: OK†message, or
/// NOT_ENOUGH†message.
/// </summary>
[Once]
public sealed class HealthRecover(Stocks stocks, Needs needs) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var kind = StockKind.FindByRecoveryWord(ask.Text("recovery")) ?? throw new Refusal("Nothing helps with that");
        if (!await stocks.Take(ask.Player, kind.Name))
        {
            return Reply.Fields("NOT_ENOUGH", "You have none left");
        }

        if (kind.Name == Needs.Friendship)
        {
            await needs.Fill(ask.Player.Id, Needs.Friendship);
            return Reply.Ok("That feels good");
        }

        return Reply.Ok("That helps");
    }
}
