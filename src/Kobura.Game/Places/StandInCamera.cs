/*
 * Switches its own camera on only while each other live camera draws to a Target, so that the view
 * has a camera when no other one serves it.
 */
using Kobura.Engine;

namespace Kobura.Game.Places;

public sealed class StandInCamera : Component
{
    private Camera? _camera;

    protected override void OnWake() => _camera = Object.GetOrAdd<Camera>();

    protected override void OnFrame(float seconds)
    {
        bool isAlone = true;
        foreach (var component in World.Live<Camera>())
        {
            isAlone &= component == _camera || ((Camera)component).Target is not null;
        }

        if (_camera!.Enabled != isAlone)
        {
            _camera.Enabled = isAlone;
        }
    }
}
