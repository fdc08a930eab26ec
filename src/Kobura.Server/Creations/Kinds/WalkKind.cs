namespace Kobura.Server.Creations.Kinds;

public sealed class WalkKind : CreationKind
{
    public override string Name => "walk";

    public override int RunesToShare => 2;

    public override int Places => 30;

    public override int MostDataCharacters => 20_000;
}
