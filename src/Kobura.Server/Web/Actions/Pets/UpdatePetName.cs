using Kobura.Server.Pets;

namespace Kobura.Server.Web.Actions;

/// <summary>Renames a pet. Fields: petid, petName. Reply: OK†message†name.</summary>
public sealed class UpdatePetName(Nests nests, PetNames names) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var it = await nests.Pet(ask.Player, ask).ConfigureAwait(false);
        string name = names.Clean(ask.Text("petName"));
        it.Name = name.Length > 0 ? name : throw new Refusal("It can't be called that");
        return Reply.Ok("Renamed", name);
    }
}
