/*
 * Takes pictures of an avatar with a temporary camera, and turns picture files back into textures.
 * The taking methods are routines: they wait for the avatar's look, find a direction with nobody
 * in the way, set up the camera, wait for its picture and remove it again. The result goes to the
 * done callback, with null when there is no avatar or the time runs out, so callers have to handle
 * null.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Customization.Dressing;

public static class Portrait
{
    private const int JpegQuality = 80;

    private const float MostPictureSeconds = 3f;

    private const float MostBuildSeconds = 30f;

    private const float BlockingMetres = 0.7f;

    /// <summary>
    /// Tried in this order, so the camera leaves its wanted direction only as far as it must, first
    /// to one side and then to the other.
    /// </summary>
    private static readonly float[] DetourDegrees = [0f, 25f, -25f, 50f, -50f];

    public static Framing Whole { get; } = new(216, 288, 2.6f, 0.92f);

    /// <param name="done">Gets a JPEG file; null if no picture could be taken.</param>
    public static IEnumerable<Wait> Take(World world, Framing framing, Action<byte[]?> done, Transform? from = null) =>
        Avatar.Own(world)?.Object.Get<Person>() is { } avatar
            ? Take(avatar, framing, picture => done(picture is null ? null : PictureFiles.EncodeJpeg(picture, JpegQuality)), from)
            : Nothing(done);

    public static IEnumerable<Wait> Take(Person avatar, Framing framing, Action<Picture?> done, Transform? from = null)
    {
        var world = avatar.World;
        double began = world.Time.RealNow;
        // An avatar that has already appeared gets 3 seconds to show its look; one that is still
        // being built gets 30. After that, an avatar that has appeared is photographed as it is,
        // and one that hasn't gives null.
        yield return Wait.Until(() => avatar.IsLookVisible || world.Time.RealNow > began + (avatar.HasAppeared ? MostPictureSeconds : MostBuildSeconds));
        if (!avatar.HasAppeared)
        {
            done(null);
            yield break;
        }

        double end = world.Time.RealNow + MostPictureSeconds;
        Picture? picture = null;
        var stand = world.Create("Portrait");
        var way = from is null ? avatar.Transform.Forward : from.Position - avatar.Transform.Position;
        // Height is removed before normalizing, so the camera stands exactly framing.Distance away
        // on the level, even if from is higher or lower than the avatar.
        way = Turned(Vector3.Normalize(way with { Y = 0f }), framing.AroundDegrees) * framing.Distance;
        // If all five directions are blocked, the wanted one is used anyway: a picture with
        // somebody in it is preferred to none.
        way = DetourDegrees.Select(side => Turned(way, side)).FirstOrDefault(w => IsFree(avatar, w), way);
        // The camera looks back along way. Without a MiddleHeight the vertical part is 0 and the
        // view is level; with Eye at 0.92 and MiddleHeight at 0.5, it drops by 0.42 metres over
        // the distance.
        stand.Transform.SetPositionAndRotation(
            avatar.Transform.Position + way + new Vector3(0f, framing.Eye, 0f), Angles.Look(new Vector3(0f, (framing.MiddleHeight ?? framing.Eye) - framing.Eye, 0f) - way));
        stand.Add<Camera>(c =>
        {
            (c.FieldOfView, c.Order, c.Background) = (33f, -1, framing.Background);
            // Reads the stand's rotation, so the stand must be placed before the camera is added.
            // Studio light belongs to pictures with a plain background only.
            c.Light = framing.Background is null ? null : StudioLight(stand.Transform);
            c.Target = framing.Film ?? new Texture(framing.Width, framing.Height, "portrait");
            (c.CanPhotoWait, c.HiddenObjects, c.Photographed) = (true, FramedPhoto.Private(world).ToHashSet(), taken => picture = taken);
        });
        yield return Wait.Until(() => picture is not null || world.Time.RealNow > end);
        // Removed after a timeout too, or the extra camera would stay in the world.
        stand.Destroy();
        done(picture);
    }

    private static Atmosphere StudioLight(Transform lens) =>
        new() { SunDirection = Vector3.Normalize(lens.Forward + (lens.Right * 0.45f) - (Vector3.UnitY * 0.8f)), ShadowStrength = 0f };

    private static Vector3 Turned(Vector3 way, float degrees) => Vector3.Transform(way, Quaternion.CreateFromAxisAngle(Vector3.UnitY, degrees * MathF.PI / 180f));

    /// <summary>
    /// Tests whether another tagged object stands near the line from the avatar to the camera. The
    /// value part is the place along that line, 0 at the avatar and 1 at the camera. With way 2.6
    /// metres long, somebody 1.3 metres ahead and 0.5 metres aside has part 0.5 and a distance of
    /// 0.5, below 0.7, so the way is blocked.
    /// </summary>
    private static bool IsFree(Person avatar, Vector3 way) =>
        !avatar.World.FindAllTagged(AllStaticMemberVariable.Tag.RESPAWN).Concat(avatar.World.FindAllTagged(AllStaticMemberVariable.Tag.PLAYER)).Any(other =>
        {
            var there = (other.Transform.Position - avatar.Transform.Position) with { Y = 0f };
            float part = Vector3.Dot(there, way) / way.LengthSquared();
            return other != avatar.Object && part is > 0.1f and < 1.1f && Vector3.Distance(there, way * part) < BlockingMetres;
        });

    /// <summary>
    /// Keeps the promise that done is called, even without an avatar.
    /// </summary>
    private static IEnumerable<Wait> Nothing(Action<byte[]?> done)
    {
        done(null);
        yield break;
    }

    public static Texture? Read(byte[]? file) => file is not null && PictureFiles.Decode(file) is { } picture ? new Texture(picture) : null;

    /// <summary>
    /// Text that isn't valid Base64 gives null instead of an exception. The buffer is longer than
    /// the decoded file, so only its filled part is read.
    /// </summary>
    public static Texture? Read(string base64)
    {
        byte[] file = new byte[base64.Length];
        return Convert.TryFromBase64String(base64, file, out int length) ? Read(file[..length]) : null;
    }

    /// <summary>Size of a picture in pixels, and distance and height of the camera in metres, from the avatar's feet.</summary>
    public sealed record Framing(int Width, int Height, float Distance, float Eye)
    {
        /// <summary>Metres above the avatar's feet at which the camera looks; null for a level camera.</summary>
        public float? MiddleHeight { get; init; }

        /// <summary>Moves the camera around the avatar, towards the avatar's right.</summary>
        public float AroundDegrees { get; init; }

        /// <summary>A texture of the picture's size that is reused for many pictures.</summary>
        public Texture? Film { get; init; }

        /// <summary>Null for the world behind the avatar.</summary>
        public Color? Background { get; init; }
    }
}
