/*
 * Shows the frame rate in the top left corner, averaged over at least half a second. Show adds the
 * counter to the kept scene or closes it, and does nothing if that state is already reached.
 * OnFrame counts frames and real time, and starts both anew after each update.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

public sealed class FrameCounter : Screen
{
    private const float UpdateSeconds = 0.5f;

    private readonly Label _text = new() { Verbatim = true, Bold = true, TextSize = 14f, Color = Color.White, OutlineColor = MotionTextColors.DarkOutline };
    private float _secondsSinceUpdate;
    private int _frames;

    public override ScreenKind Kind => ScreenKind.Hud;

    public override int Order => 301;

    public static void Show(World world, bool on)
    {
        var shown = world.Interface.Screen<FrameCounter>();
        if (on && shown is null)
        {
            world.KeptScene.Add("FrameCounter").Add<FrameCounter>();
        }
        else if (!on)
        {
            shown?.Close();
        }
    }

    protected override Widget Build()
    {
        (_text.Name, _text.Anchor, _text.Margin) = ("frames", Anchor.TopLeft, new Edges(8f, 4f, 0f, 0f));
        return _text;
    }

    protected override void OnFrame(float seconds)
    {
        _secondsSinceUpdate += World.Time.RealDelta;
        _frames++;
        if (_secondsSinceUpdate >= UpdateSeconds)
        {
            // Divides by the time that has really passed, which can exceed the interval: 31 frames
            // in 0.51 s give 61.
            _text.Text = $"{_frames / _secondsSinceUpdate:0} FPS";
            (_secondsSinceUpdate, _frames) = (0f, 0);
        }
    }
}
