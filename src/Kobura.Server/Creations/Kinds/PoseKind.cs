/*
 * Sets the name and limits of poses and leaves all other behaviour to CreationKind.
 */
namespace Kobura.Server.Creations.Kinds;

public sealed class PoseKind : CreationKind
{
    public override string Name => "pose";

    public override int RunesToShare => 2;

    public override int PlacesPerPlayer => 50;

    public override int MostDataCharacters => 20_000;
}
