namespace Kobura.Server.Creations.Kinds;

/// <summary>A look of the avatar. Its text is the number of the avatar's stance.</summary>
public sealed class OutfitKind : CreationKind
{
    public const string Word = "outfit";

    public static CreationKind Rule => Named(Word);

    public override string Name => Word;

    public override int Places => 30;

    public override int LargestData => 200_000;

    public override bool IsShared => false;
}
