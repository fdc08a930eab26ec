/*
 * Draws the interface with a device that the first DrawOverlay creates and OnRemoved disposes.
 */
namespace Kobura.Engine;

public sealed partial class UserInterface
{
    private CanvasDevice? _device;

    public void DrawOverlay(int width, int height, Action calm)
    {
        Resize(width, height);
        var list = Paint();
        if (_device is null)
        {
            _device = new CanvasDevice(World.Log);
            Clipboard = new WindowClipboard();
        }

        _device.Draw(list, _atlas, width, height, 0, list.MenusAt);
        // Runs between the two parts of the paint list, so what lies from MenusAt on is drawn
        // after it.
        calm();
        _device.Draw(list, _atlas, width, height, list.MenusAt, list.Count);
    }

    protected internal override void OnRemoved()
    {
        _device?.Dispose();
        _device = null;
    }
}
