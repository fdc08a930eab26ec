using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Interactions;

/// <summary>
/// Brings a hand of this avatar and one of another together in the middle between them, whatever their sizes. It comes last of all
/// that moves the two, so it is added when it is needed.
/// </summary>
internal sealed class MeetingHands : Component
{
    // Metres between two hands from which they are drawn to each other, and at which they meet.
    private const float Near = 0.42f, Met = 0.2f;
    private const float PerSecond = 6f;

    private static readonly Vector3 Elbow = new(0.35f, -1f, -0.35f);

    private float _much;

    public SceneObject Other { get; set; } = null!;

    /// <summary>"Left" or "Right" of the other one and of this one.</summary>
    public (string Other, string Own) Hands { get; set; }

    public bool HoldOn { get; set; }

    protected override void OnLateFrame(float seconds)
    {
        if (Other.IsDestroyed || Object.GetBelow<Skeleton>() is not { } own || Other.GetBelow<Skeleton>() is not { } other
            || own[Hands.Own + "Hand"] is not { } mine || other[Hands.Other + "Hand"] is not { } theirs)
        {
            return;
        }

        float apart = Vector3.Distance(mine.Position, theirs.Position) / Transform.WorldScale.Y;
        float wanted = HoldOn ? 1f : Math.Clamp((Near - apart) / (Near - Met), 0f, 1f);
        _much += (wanted - _much) * (1f - MathF.Exp(-seconds * PerSecond));
        var middle = (mine.Position + theirs.Position) / 2f;
        Reach(own, Hands.Own, middle);
        Reach(other, Hands.Other, middle);
    }

    private void Reach(Skeleton body, string side, Vector3 place)
    {
        var (upper, lower, hand, chest) = (body[side + "Arm"]!, body[side + "ForeArm"]!, body[side + "Hand"]!, body["Spine3"]!);
        var (upperFree, lowerFree) = (upper.LocalRotation, lower.LocalRotation);
        var elbow = side == "Left" ? Elbow with { X = -Elbow.X } : Elbow;
        LimbSolver.Reach(upper, lower, hand, place, chest.Direction(elbow), -Vector3.UnitZ);
        upper.LocalRotation = Quaternion.Slerp(upperFree, upper.LocalRotation, _much);
        lower.LocalRotation = Quaternion.Slerp(lowerFree, lower.LocalRotation, _much);
    }
}
