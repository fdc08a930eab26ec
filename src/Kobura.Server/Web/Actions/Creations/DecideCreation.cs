using System.Globalization;
using Kobura.Server.Creations;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// A moderator's decision about a creation. Fields: "kind", "id"; "approve", 1 or 0; "rating", 0 to 5; "category"; "plain", 1 to put it last in
/// lists; "saved", which may be missing, the time of the version that the moderator has seen, as ticks of universal time. Reply: OK.
/// </summary>
[Allow(Who.Moderator)]
public sealed class DecideCreation(CreationStore creations) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        await creations.Decide(
            ask.Player, ask.Kind(), ask.CreationId(), ask.Number("approve", 0, 1) == 1, ask.Optional("rating").Length > 0 ? ask.Number("rating", 0, 5) : 0,
            ask.Optional("category", 60), ask.Optional("plain") == "1",
            long.TryParse(ask.Optional("saved"), NumberStyles.None, CultureInfo.InvariantCulture, out long saved) ? saved : null);
        return Reply.Ok();
    }
}
