using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>Notes that letters were read: the one of that number, or all of them. Field: id. Reply: OK.</summary>
[Answers("seenMessageLog", "seenMessageLogAll")]
public sealed class SeenMessageLog(Letters letters) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        long? id = ask.Func == "seenMessageLogAll" ? null : ask.Account("id");
        await letters.See(ask.Player.Id, id);
        return Reply.Ok();
    }
}
