/*
 * Passes photos through Pictures.Rewrite, so the text that Check returns, not the text it was
 * given, is the one to keep.
 */
using Kobura.Server.Web;

namespace Kobura.Server.Creations.Kinds;

public sealed class PhotoKind : CreationKind
{
    public override string Name => "photo";

    public override int PlacesPerPlayer => 50;

    public override int MostDataCharacters => 400_000;

    public override (string Key, string Title)? SharingSkill => ("share_photo", "Sharing photos");

    public override bool HasCodes => true;

    public override string Check(string data) => Pictures.Rewrite(data, MostDataCharacters);
}
