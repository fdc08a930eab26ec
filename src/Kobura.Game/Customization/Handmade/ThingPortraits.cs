/*
 * Photographs handmade things and single templates for lists and albums. Each picture gets a
 * temporary stage in the world, where the model is built, framed by a camera and removed again.
 * Both Of methods wrap this as a picture source whose task is completed by a routine. All ways
 * lead through the Take that guards the stage, which lets one picture be taken at a time, and then
 * TakeNow. JPEG encoding for the picture sources runs on a worker thread.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.Looks;
using Kobura.Stage.Interface;

namespace Kobura.Game.Customization.Handmade;

public sealed class ThingPortraits : WorldSystem
{
    public static readonly (int Width, int Height) ListPicturePixels = (456, 252);

    public static readonly (int Width, int Height) AlbumPicturePixels = (1280, 720);

    public static readonly Color PlainBackground = Color.FromHex("#CBC6D2");

    private const float FieldOfViewDegrees = 24f;

    /// <summary>
    /// Applies to the wait for models and again to the wait for the camera, so one picture can take
    /// about twice as long.
    /// </summary>
    private const float MostWaitSeconds = 3f;

    private const int JpegQuality = 85;

    private static readonly Vector3 StagePosition = new(80f, -300f, 0f), CameraDirection = new(0.3f, 0.25f, 1f);

    /// <summary>
    /// All stages stand at the same position, so two at once would get into each other's pictures.
    /// </summary>
    private bool _isTaking;

    /// <param name="key">Identifies the picture in caches, so it must change with the parts.</param>
    public PictureSource Of(string key, Func<Task<HandmadeThing.Tree?>> parts) => new(key, () =>
    {
        // Created when the source is asked for its picture, so the parts are loaded no earlier
        // than that.
        var done = new TaskCompletionSource<byte[]?>();
        World.Routines.Start(Take(parts(), done));
        return done.Task;
    });

    /// <summary>
    /// Characters other than ASCII letters and digits become hyphens in the key: "hat/blue_2" gives
    /// "model-hat-blue-2".
    /// </summary>
    public PictureSource Of(string template) => new($"model-{string.Concat(template.Select(static c => char.IsAsciiLetterOrDigit(c) ? c : '-'))}", () =>
    {
        var done = new TaskCompletionSource<byte[]?>();
        World.Routines.Start(Take(
            stage => World.Spawn(template).Transform.SetParent(stage.Transform, keepWorld: false), ListPicturePixels, PlainBackground,
            picture => Task.Run(() => done.SetResult(picture is null ? null : ToFile(picture)))));
        return done.Task;
    });

    public static byte[] ToFile(Picture picture) => PictureFiles.EncodeJpeg(picture, JpegQuality);

    /// <param name="done">Gets null if no picture could be taken.</param>
    public IEnumerable<Wait> Take(HandmadeThing.Tree parts, (int Width, int Height) size, Color background, Action<Picture?> done) =>
        Take(stage => Build(parts, stage), size, background, done);

    private static void Build(HandmadeThing.Tree parts, SceneObject stage)
    {
        foreach (var part in parts.jsonUserGeneratedItemList)
        {
            PartObjects.Make(part, stage.Transform);
        }
    }

    private IEnumerable<Wait> Take(Action<SceneObject> build, (int Width, int Height) size, Color background, Action<Picture?> done)
    {
        yield return Wait.Until(() => !_isTaking);
        // No wait lies between the check and this line, so no other routine can take the stage in
        // between.
        _isTaking = true;
        var stage = World.Create("thing portrait");
        // The cleanup must also happen if building fails. A flag left set would keep all later
        // pictures waiting.
        try
        {
            yield return Wait.Run(TakeNow(stage, build, size, background, done));
        }
        finally
        {
            stage.Destroy();
            _isTaking = false;
        }
    }

    private IEnumerable<Wait> Take(Task<HandmadeThing.Tree?> coming, TaskCompletionSource<byte[]?> done)
    {
        yield return Wait.For(coming);
        // Loading that failed or was cancelled, and missing parts, end as a null picture instead
        // of an exception.
        if (coming is not { IsCompletedSuccessfully: true, Result: { } parts })
        {
            done.SetResult(null);
            yield break;
        }

        yield return Wait.Run(Take(parts, ListPicturePixels, PlainBackground, picture => Task.Run(() => done.SetResult(picture is null ? null : ToFile(picture)))));
    }

    private IEnumerable<Wait> TakeNow(SceneObject stage, Action<SceneObject> build, (int Width, int Height) size, Color background, Action<Picture?> done)
    {
        var world = World;
        stage.Transform.Position = StagePosition;
        build(stage);
        // Happens if all parts are hidden or unknown. Aggregate below would throw without any
        // renderer.
        if (!stage.AllBelow<MeshRenderer>().Any(static r => r.Object.Active))
        {
            done(null);
            yield break;
        }

        // Animals are modelled on a worker thread.
        double end = world.Time.RealNow + MostWaitSeconds;
        // When time runs out, the picture is taken with the meshes that are there.
        yield return Wait.Until(() => world.Time.RealNow > end || stage.AllBelow<SkinnedMeshRenderer>().All(static r => r.Mesh is not null));
        var box = stage.AllBelow<MeshRenderer>().Select(static r => r.ModelledBounds).Aggregate(static (a, b) => a.Join(b));

        // Half the height that the camera must cover, with a fifth added as margin. Widths are
        // converted by the picture's shape: 1 m in 456 × 252 needs 0.55 m of height, so half is
        // 0.33. The lower limit keeps tiny things from bringing the camera to distance zero.
        float half = MathF.Max(0.02f, MathF.Max(box.Size.Y, MathF.Max(box.Size.X, box.Size.Z) * size.Height / size.Width) * 0.6f);
        // Dividing by 360 instead of 180 gives half the angle in radians, here 12 degrees. A half
        // of 0.33 needs about 1.56 m, and half the depth is added so that the distance counts from
        // the front of the box.
        var from = Vector3.Normalize(CameraDirection) * ((half / MathF.Tan(FieldOfViewDegrees * MathF.PI / 360f)) + (box.Size.Z / 2f));
        Picture? taken = null;
        // Below the stage, so it is destroyed together with it.
        var eye = world.Create("lens", stage.Transform);
        eye.Transform.SetPositionAndRotation(box.Center + from, Angles.Look(-from));
        eye.Add<Camera>(c =>
        {
            (c.FieldOfView, c.NearMetres, c.Order, c.Background) = (FieldOfViewDegrees, 0.01f, -1, background);
            c.Target = new Texture(size.Width, size.Height, "thing");
            c.Photographed = picture => taken = picture;
        });
        end = world.Time.RealNow + MostWaitSeconds;
        yield return Wait.Until(() => taken is not null || world.Time.RealNow > end);
        // Still null if the camera delivered nothing in time.
        done(taken);
    }
}
