using Kobura.Protocol.Social;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Reports a player. Fields: "player", an account's number; "kind", a number of <see cref="ReportKind"/>; "view", which may be missing: a picture of
/// the reported player's buildings or room (JPEG or PNG). Reply: OK.
/// </summary>
[Large]
[ReadsOnly]
public sealed class FlagUsername(Moderation moderation) : WebAction
{
    private string _view = "";

    public override void Prepare(Ask ask) => _view = ask.Optional("view", Pictures.MostBase64Characters).Length > 0 ? ask.Picture("view") : "";

    public override async Task<string> Run(Ask ask)
    {
        await moderation.Report(ask.Player, ask.Account(), (ReportKind)ask.Number("kind", 0, (int)ReportKind.Building), view: _view);
        return Reply.Ok();
    }
}
