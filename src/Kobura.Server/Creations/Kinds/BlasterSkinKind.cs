using Kobura.Server.Web;

namespace Kobura.Server.Creations.Kinds;

/// <summary>A player's picture for the sides of their blasters. Only this player sees it.</summary>
public sealed class BlasterSkinKind : CreationKind
{
    public const string KindName = "blaster-skin";

    public override string Name => KindName;

    public override int PlacesPerPlayer => 20;

    public override int MostDataCharacters => Pictures.MostBase64Characters;

    public override bool IsShared => false;

    public override string Check(string data) => Pictures.Rewrite(data, MostDataCharacters);
}
