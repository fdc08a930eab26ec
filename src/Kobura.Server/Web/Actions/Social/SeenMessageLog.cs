using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>Marks one letter as read, or all letters. Field: "id", the letter's number. Reply: OK.</summary>
[Answers("seenMessageLog", "seenMessageLogAll")]
public sealed class SeenMessageLog(Letters letters) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        long? id = ask.Func == "seenMessageLogAll" ? null : ask.Account("id");
        await letters.MarkRead(ask.Player.Id, id);
        return Reply.Ok();
    }
}
