using Kobura.Server.Creations;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Gives a player's own creation a new picture; worlds keep earlier ones too. The new version of a public creation waits for approval. Fields:
/// "kind", "id", "picture" (Base64). Reply: OK.
/// </summary>
[Large]
public sealed class SetCreationPicture(CreationStore creations) : WebAction
{
    private string _picture = "";

    public override void Prepare(Ask ask) => _picture = ask.Kind().HasPicture ? ask.Picture("picture") : throw new Refusal("It has no picture");

    public override async Task<string> Run(Ask ask)
    {
        await creations.AddPicture(ask.Player, ask.Kind(), ask.CreationId(), _picture);
        return Reply.Ok();
    }
}
