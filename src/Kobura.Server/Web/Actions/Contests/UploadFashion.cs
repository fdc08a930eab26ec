using System.Text;
using Kobura.Protocol.Looks;
using Kobura.Server.Social.Contests;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Enters the player's look in a contest. Fields: "fashionID"; "idle", the number of the standing style; "equipment", Base64 of the clothes. Reply:
/// OK, or DUPLICATE†message.
/// </summary>
public sealed class UploadFashion(ContestBook contests) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        string look = Encoding.UTF8.GetString(Convert.FromBase64String(ask.Base64("equipment", LookRecord.MostBase64Characters)));
        return await contests.Enter(ask.Player, ask.Edition, ask.Contest(), look, ask.Number("idle", 0, 100))
            ? Reply.Ok()
            : Reply.Fields("DUPLICATE", "You have a look in this contest already");
    }
}
