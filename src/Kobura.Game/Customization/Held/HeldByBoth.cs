using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Customization;

/// <summary>A stick that both hands hold in all movements. The right hand is nearer to its upper end.</summary>
internal sealed class HeldByBoth : Component
{
    protected override void OnLateFrame(float seconds)
    {
        if (Object.GetAbove<Skeleton>() is not { } bones)
        {
            return;
        }

        var right = bones["RightHand"]!.Point(Equipment.Palm("RightHand"));
        var up = right - bones["LeftHand"]!.Point(Equipment.Palm("LeftHand"));
        var ahead = bones["Spine3"]!.Direction(Vector3.UnitZ);
        if (up.LengthSquared() > 1e-4f)
        {
            up = Vector3.Normalize(up);
            Transform.SetPositionAndRotation(right, Angles.Look(ahead - (up * Vector3.Dot(ahead, up)), up));
        }
    }
}
