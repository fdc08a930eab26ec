namespace Kobura.Server.Creations.Kinds;

/// <summary>An outfit of the avatar. Its text is the number of the avatar's stance.</summary>
public sealed class OutfitKind : CreationKind
{
    public override string Name => "outfit";

    public override int PlacesPerPlayer => 30;

    public override int MostDataCharacters => 60_000;

    public override bool IsShared => false;
}
