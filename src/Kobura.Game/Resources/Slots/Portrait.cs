using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interface;

namespace Kobura.Game.Resources.Slots;

/// <summary>Small pictures of the avatar, by which the player knows a stored look again.</summary>
public static class Portrait
{
    private const int Width = 216, Height = 288, Quality = 80;

    /// <summary>Seconds after which there will be no picture, as without a window.</summary>
    private const float Patience = 3f;

    /// <summary>Takes one as soon as the avatar shows its present look; gives a JPEG file, or null if none could be taken.</summary>
    public static IEnumerable<Wait> Take(World world, Action<byte[]?> done)
    {
        if (MenuAvatar.Of(world) is not { } avatar)
        {
            done(null);
            yield break;
        }

        double end = world.Time.RealNow + Patience;
        yield return Wait.Until(() => avatar.IsReady || world.Time.RealNow > end);
        Picture? picture = null;
        var stand = world.Create("Portrait");
        var place = avatar.Transform.Position + (avatar.Transform.Forward * 2.6f) + new Vector3(0f, 0.92f, 0f);
        stand.Transform.SetPositionAndRotation(place, Angles.Look(-avatar.Transform.Forward));
        stand.Add<Camera>(c =>
        {
            (c.FieldOfView, c.Order) = (33f, -1);
            c.Target = new Texture(Width, Height, "portrait");
            c.Photographed = taken => picture = taken;
        });
        yield return Wait.Until(() => picture is not null || world.Time.RealNow > end);
        stand.Destroy();
        done(picture is null ? null : PictureFiles.EncodeJpeg(picture, Quality));
    }

    /// <summary>The picture in a file, or null if there is none in it.</summary>
    public static Texture? Read(byte[]? file) => file is not null && PictureFiles.Decode(file) is { } picture ? new Texture(picture) : null;
}
