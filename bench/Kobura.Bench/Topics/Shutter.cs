using Kobura.Engine;

namespace Kobura.Bench.Topics;

/// <summary>What a photo of 1920x1080 adds to the frame in which it is taken. Writing it to the disk goes on beside the game.</summary>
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
        yard.Work();
        double drawing = yard.Work();

        // Who has written a photo gives it back.
        yard.Window.BeforeFrame += () => camera.Photographed = static taken => taken.GiveBack();
        yield return new Row("Taking a photo of 1920x1080 out of the graphics card", yard.Work() - drawing, "ms", 10d);
    }
}
