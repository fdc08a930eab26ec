using Kobura.Protocol.Social;
using Kobura.Server.Social.Contests;

namespace Kobura.Server.Web.Actions;

/// <summary>Removes the player's look from a contest. Field: "fashionID". Reply: OK, FASHION_NOT_FOUND†message or CANNOT_BE_DELETED†message.</summary>
public sealed class DeleteFashion(ContestBook contests) : WebAction
{
    public override async Task<string> Run(Ask ask) =>
        ask.Contest() is { State: not ContestState.Open } ? Reply.Fields("CANNOT_BE_DELETED", "This contest is not open")
        : await contests.Withdraw(ask.Player, ask.Contest()) ? Reply.Ok()
        : Reply.Fields("FASHION_NOT_FOUND", "This look has gone");
}
