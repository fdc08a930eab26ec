using Kobura.Protocol.Looks;

namespace Kobura.Server.Creations.Kinds;

/// <summary>An outfit in one of the player's numbered places. Its category is the number.</summary>
public sealed class SlotKind : CreationKind
{
    public override string Name => "slot";

    public override int PlacesPerPlayer => 9;

    public override int MostDataCharacters => LookRecord.MostBase64Characters;

    public override bool IsShared => false;
}
