using Kobura.Engine;

namespace Kobura.Bench.Topics;

/// <summary>Measures how much taking a photo of 1920x1080 delays a frame. Writing the file isn't measured, because a worker does that.</summary>
internal sealed class Shutter : ITopic
{
    public IEnumerable<Row> Measure()
    {
        using var yard = new Yard(Quality.Low);
        var world = yard.Game.World;
        var view = world.Find("Viewer")!;
        var eye = world.Create("Photo");
        eye.Transform.SetPositionAndRotation(view.Transform.Position, view.Transform.Rotation);
        var camera = eye.Add<Camera>(static c => (c.Order, c.Target) = (-1, new Texture(1920, 1080, "photo")));
        yard.MeasureWork();
        double drawing = yard.MeasureWork();

        yard.Window.BeforeFrame += () => camera.Photographed = static taken => taken.RecyclePixels();
        yield return new Row("Taking a photo of 1920x1080 out of the graphics card", yard.MeasureWork() - drawing, "ms", 10d);
    }
}
