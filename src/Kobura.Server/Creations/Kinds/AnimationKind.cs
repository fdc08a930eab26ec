namespace Kobura.Server.Creations.Kinds;

/// <summary>An animation: poses one after the other, packed.</summary>
public sealed class AnimationKind : CreationKind
{
    public override string Name => "animation";

    public override int RunesToShare => 2;

    public override int Places => 30;

    public override int LargestData => 600_000;
}
