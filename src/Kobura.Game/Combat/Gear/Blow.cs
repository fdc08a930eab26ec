using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Interface;

namespace Kobura.Game.Combat;

/// <summary>What one blow does.</summary>
/// <param name="Damage">Points of life that it takes.</param>
/// <param name="Color">Of the number above whom it meets.</param>
/// <param name="Size">Of that number.</param>
public readonly record struct Blow(long Damage, MotionTextManager.DoColor Color, int Size)
{
    /// <summary>Lets the damage rise above whom it has met.</summary>
    public void ShowOver(SceneObject whom) =>
        MotionTextManager.Instance.instentiateTextWithMotion3d(Damage.ToString(CultureInfo.CurrentCulture), whom.Transform, Size, Color, doRandom: true);
}
