using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Combat;

/// <summary>The effect of one blow.</summary>
/// <param name="Damage">Points of life that the blow takes.</param>
/// <param name="Color">Colour of the number above the target.</param>
/// <param name="Size">Size of the number above the target.</param>
public readonly record struct Blow(long Damage, MotionTextManager.DoColor Color, int Size)
{
    public Hit By(SceneObject whom) => new(Damage, whom) { Color = Color, Size = Size, Tickles = true };
}
