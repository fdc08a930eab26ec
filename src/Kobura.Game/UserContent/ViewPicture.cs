using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Poses;

namespace Kobura.Game.UserContent;

/// <summary>A picture of what the player sees of the map, without any menus and without the own avatar.</summary>
internal static class ViewPicture
{
    private const int Width = 720, Height = 405, Quality = 80;

    /// <summary>Seconds after which there will be no picture, as without a window.</summary>
    private const float SecondsForPicture = 3f;

    /// <summary>Tells a JPEG file, or null if none could be taken.</summary>
    /// <param name="without">What else isn't in it.</param>
    public static IEnumerable<Wait> Take(World world, Action<byte[]?> done, IEnumerable<SceneObject>? without = null)
    {
        // In the builder one may look from above.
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
            (c.FieldOfView, c.Far, c.Order, c.Target) = (view.FieldOfView, view.Far, -1, new Texture(Width, Height, "view"));
            c.Without = new[] { Avatar.Own(world)?.Object }.Concat(without ?? []).Concat(FramedPhoto.Private(world)).OfType<SceneObject>().ToHashSet();
            c.Photographed = taken => picture = taken;
        });
        double end = world.Time.RealNow + SecondsForPicture;
        yield return Wait.Until(() => picture is not null || world.Time.RealNow > end);
        eye.Destroy();
        done(picture is null ? null : PictureFiles.EncodeJpeg(picture, Quality));
    }
}
