/*
 * Walks its object straight to pointB, then removes itself and calls Arrived once.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Mysteries;

public sealed class QVR_PlotCreatorMoveAtoB : Component
{
    private const float ArrivalMetres = 0.01f;

    public Vector3 pointB { get; set; }

    public float speed { get; set; } = 1f;

    public Action Arrived { get; set; } = static () => { };

    protected override void OnFrame(float seconds)
    {
        var way = pointB - Transform.Position;
        if (way.Length() <= ArrivalMetres)
        {
            Destroy();
            Arrived();
            return;
        }

        // The cap of 1 makes a long frame end on pointB instead of beyond it. The height is left
        // out of the look, which keeps the body upright on slopes.
        Transform.SetPositionAndRotation(Transform.Position + (way * MathF.Min(1f, speed * seconds / way.Length())), Angles.Look(way with { Y = 0f }));
    }
}
