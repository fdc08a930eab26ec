/*
 * Sets the name and limits of animations; everything else about the kind comes from CreationKind.
 */
namespace Kobura.Server.Creations.Kinds;

public sealed class AnimationKind : CreationKind
{
    public override string Name => "animation";

    public override int RunesToShare => 2;

    public override int PlacesPerPlayer => 30;

    public override int MostDataCharacters => 600_000;
}
