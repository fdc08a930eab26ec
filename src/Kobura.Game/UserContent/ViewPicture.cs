using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Poses;

namespace Kobura.Game.UserContent;

/// <summary>Takes a picture of the player's view of the map, without menus and without the player's avatar.</summary>
internal static class ViewPicture
{
    private const int WidthPixels = 720, HeightPixels = 405, JpegQualityPercent = 80;

    /// <summary>Without a window, the picture never comes.</summary>
    private const float PictureTimeoutSeconds = 3f;

    /// <summary>Calls <paramref name="done"/> with a JPEG file, or with null after a failure.</summary>
    public static IEnumerable<Wait> Take(World world, Action<byte[]?> done, IEnumerable<SceneObject>? without = null)
    {
        // The camera that is drawn last fills the window, for example the builder's camera.
        if (world.All<Camera>().Where(static c => c.Target is null).OrderBy(static c => c.Order).LastOrDefault() is not { } view)
        {
            done(null);
            yield break;
        }

        Picture? picture = null;
        var eye = world.Create("view");
        eye.Transform.SetPositionAndRotation(view.Transform.Position, view.Transform.Rotation);
        eye.Add<Camera>(c =>
        {
            (c.FieldOfView, c.FarMetres, c.Order, c.Target) = (view.FieldOfView, view.FarMetres, -1, new Texture(WidthPixels, HeightPixels, "view"));
            c.HiddenObjects = new[] { Avatar.Own(world)?.Object }.Concat(without ?? []).Concat(FramedPhoto.Private(world)).OfType<SceneObject>().ToHashSet();
            c.Photographed = taken => picture = taken;
        });
        double end = world.Time.RealNow + PictureTimeoutSeconds;
        yield return Wait.Until(() => picture is not null || world.Time.RealNow > end);
        eye.Destroy();
        done(picture is null ? null : PictureFiles.EncodeJpeg(picture, JpegQualityPercent));
    }
}
