namespace Kobura.Server.Creations.Kinds;

/// <summary>A style of walking: the angles of the joints that don't move.</summary>
public sealed class WalkKind : CreationKind
{
    public override string Name => "walk";

    public override int RunesToShare => 2;

    public override int Places => 30;

    public override int LargestData => 20_000;
}
