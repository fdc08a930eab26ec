namespace Kobura.Server.Creations.Kinds;

/// <summary>A pose: the angles of a body's joints.</summary>
public sealed class PoseKind : CreationKind
{
    public override string Name => "pose";

    public override int RunesToShare => 2;

    public override int Places => 50;

    public override int MostDataCharacters => 20_000;
}
