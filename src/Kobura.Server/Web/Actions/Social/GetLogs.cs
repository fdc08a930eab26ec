using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>The newest letters and notices. Reply: JSON of an <see cref="Protocol.Social.Inbox"/>.</summary>
[ReadsOnly]
public sealed class GetLogs(Letters letters) : WebAction
{
    public override async Task<string> Run(Ask ask) =>
        Reply.Record(await letters.Of(ask.Player.Id));
}
