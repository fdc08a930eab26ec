using Kobura.Server.Creations;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Puts a new version into the place of the old one; what was public waits for approval again. Fields: kind, id, data (Base64); picture
/// (Base64) for kinds that have one. Reply: OK.
/// </summary>
[Large]
public sealed class UpdateCreation(CreationStore creations, Wording wording) : WebAction
{
    private string _data = "", _picture = "";

    public override void Prepare(Ask ask)
    {
        var kind = ask.Kind();
        _data = kind.Check(ask.Base64("data", kind.LargestData));
        _picture = kind.HasPicture ? ask.Picture("picture") : "";
    }

    public override async Task<string> Run(Ask ask)
    {
        var kind = ask.Kind();
        kind.CheckTexts(_data, wording);
        await creations.Replace(ask.Player, kind, ask.CreationId(), _data, _picture).ConfigureAwait(false);
        return Reply.Ok();
    }
}
