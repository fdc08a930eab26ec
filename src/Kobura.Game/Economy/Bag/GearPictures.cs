/*
 * Makes the pictures of gear by photographing the real model in the running world. Of gives a
 * source whose callback starts the Take routine and returns a task; Take completes that task with
 * JPEG bytes, or with null if no photo came in time. Each picture has its own stand, which carries
 * the model and the camera and is destroyed afterwards.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.Bag;
using Kobura.Stage.Interface;
using Kobura.Stage.Things;

namespace Kobura.Game.Economy.Bag;

internal static class GearPictures
{
    public static readonly Color BackgroundColor = Color.FromHex("#FFF8EE");

    private const int PixelsPerCell = 96, JpegQuality = 88;

    private const float StageHeightMetres = -330f;

    private const float MostWaitSeconds = 4f;

    public static PictureSource Of(World world, GearKind kind) => new($"gear-{kind.Category}-{kind.Number}-1", () =>
    {
        var done = new TaskCompletionSource<byte[]?>();
        world.Routines.Start(Take(world, kind, done));
        return done.Task;
    });

    private static IEnumerable<Wait> Take(World world, GearKind kind, TaskCompletionSource<byte[]?> done)
    {
        var stand = world.Create("GearPicture");
        // Kinds stand 4 apart by number and 6 apart by category, so pictures taken at the same
        // time don't show each other's models. Number 3 in a category of value 2 stands at x 12
        // and y -342.
        stand.Transform.Position = new Vector3(kind.Number * 4f, StageHeightMetres - ((int)kind.Category * 6f), 0f);
        var thing = world.Spawn(GearThings.TemplateOf(kind));
        thing.Transform.SetParent(stand.Transform, keepWorld: false);
        thing.Transform.LocalAngles = new Vector3(0f, 18f, kind.Cells > 1 ? 0f : -6f);
        yield return Wait.Frame;

        // The extremes are swapped, so the first renderer's bounds replace both.
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var part in thing.AllBelow<MeshRenderer>())
        {
            (low, high) = (Vector3.Min(low, part.WorldBounds.Min), Vector3.Max(high, part.WorldBounds.Max));
        }

        Picture? picture = null;
        double end = world.Time.RealNow + MostWaitSeconds;
        var size = high - low;
        var eye = world.Create("GearCamera");
        eye.Transform.SetParent(stand.Transform, keepWorld: false);
        eye.Transform.SetPositionAndRotation(((low + high) / 2f) + new Vector3(0f, 0f, 3f), Angles.Look(-Vector3.UnitZ));
        eye.Add<Camera>(c =>
        {
            (c.Order, c.FarMetres, c.Background) = (-1, 6f, BackgroundColor);
            // The picture is Cells times as high as it is wide, so the width counts that many
            // times. A thing 0.5 wide and 1.2 high with two cells gives max(1.2, 1.0) * 0.54 =
            // 0.648.
            c.OrthographicSize = MathF.Max(size.Y, size.X * kind.Cells) * 0.54f;
            c.Target = new Texture(PixelsPerCell, PixelsPerCell * kind.Cells, "gear");
            c.Photographed = taken => picture = taken;
        });
        yield return Wait.Until(() => picture is not null || world.Time.RealNow > end);
        stand.Destroy();
        // Encoding runs on the thread pool, so it doesn't hold up the frame.
        _ = Task.Run(() => done.SetResult(picture is null ? null : PictureFiles.EncodeJpeg(picture, JpegQuality)));
    }
}
