namespace Kobura.Server.Creations.Kinds;

/// <summary>A look of the avatar. Its text is the number of the avatar's stance.</summary>
public sealed class OutfitKind : CreationKind
{
    public override string Name => "outfit";

    public override int Places => 30;

    /// <summary>It is no look as others see it: things that the player built come with their names.</summary>
    public override int LargestData => 60_000;

    public override bool IsShared => false;
}
