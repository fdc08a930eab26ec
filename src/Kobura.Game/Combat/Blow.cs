using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Combat;

/// <summary>What one blow does.</summary>
/// <param name="Damage">Points of life that it takes.</param>
/// <param name="Color">Of the number above whom it meets.</param>
/// <param name="Size">Of that number.</param>
public readonly record struct Blow(long Damage, MotionTextManager.DoColor Color, int Size)
{
    /// <summary>The same as a hit with a toy.</summary>
    public Hit By(SceneObject whom) => new(Damage, whom) { Color = Color, Size = Size, Tickles = true };
}
