using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Combat;

/// <param name="Size">Size of the number above the target.</param>
public readonly record struct Blow(long Damage, MotionTextManager.DoColor Color, int Size)
{
    public Hit By(SceneObject whom) => new(Damage, whom) { Color = Color, NumberSize = Size, Tickles = true };
}
