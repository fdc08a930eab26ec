/*
 * Waits for the control's delay, then moves and turns its own object and removes only itself, so
 * one component serves one move.
 */
using Kobura.Engine;
using Kobura.Protocol.Mysteries;
using static Kobura.Protocol.Mysteries.QVRJSONCameraControls;

namespace Kobura.Game.Mysteries;

/// <summary>Puts the camera that it is on somewhere else, after a while.</summary>
public sealed class QVRMoveSequenceCameraWithDelay : Component
{
    public void moveCameraWithDelay(QVRJSONCameraControl control)
    {
        StartRoutine(Steps());

        IEnumerable<Wait> Steps()
        {
            yield return Wait.Seconds(control.delay);
            // A missing position or rotation keeps the value that the transform has after the
            // delay, not the one it had at the call.
            Transform.LocalPosition = control.pos?.ToVector() ?? Transform.LocalPosition;
            Transform.LocalAngles = control.rot?.ToVector() ?? Transform.LocalAngles;
            Destroy();
        }
    }
}
