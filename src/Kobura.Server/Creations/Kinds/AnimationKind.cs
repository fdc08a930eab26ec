namespace Kobura.Server.Creations.Kinds;

/// <summary>An animation: packed data with successive poses.</summary>
public sealed class AnimationKind : CreationKind
{
    public override string Name => "animation";

    public override int RunesToShare => 2;

    public override int Places => 30;

    public override int MostDataCharacters => 600_000;
}
