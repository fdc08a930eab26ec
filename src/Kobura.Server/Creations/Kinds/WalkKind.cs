namespace Kobura.Server.Creations.Kinds;

/// <summary>A style of walking: the angles of joints that keep still while the rest of the body walks.</summary>
public sealed class WalkKind : CreationKind
{
    public override string Name => "walk";

    public override int RunesToShare => 2;

    public override int PlacesPerPlayer => 30;

    public override int MostDataCharacters => 20_000;
}
