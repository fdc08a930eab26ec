using Kobura.Server.SmallAvatars;

namespace Kobura.Server.Web.Actions;

/// <summary>All numbers of the player's small avatar. Reply: JSON with the same fields as in the profile.</summary>
[ReadsOnly]
public sealed class GetImportantValues(FigureFields figure) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var fields = new Dictionary<string, object>();
        await figure.Add(fields, ask.Player);
        return Reply.Record(fields);
    }
}
