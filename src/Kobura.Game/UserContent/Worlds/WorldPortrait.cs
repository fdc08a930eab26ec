/*
 * Supplies pictures of worlds in two ways: a maker's own is fetched as it is, and others are
 * rendered from the world's record. For the latter, Take downloads and reads the record, Build
 * sets up lawn, sky and things, Sight places the camera, and the photograph becomes JPEG bytes.
 * Both ways give null if there is no picture.
 */
using System.Globalization;
using System.Numerics;
using System.Text;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Places;
using Kobura.Game.Places.Maps;
using Kobura.Protocol.Building;
using Kobura.Protocol.Creations;
using Kobura.Stage.Interface;
using Kobura.Stage.Models;

namespace Kobura.Game.UserContent.Worlds;

/// <summary>Pictures of worlds. A world that comes with the game is set up in a separate scene to take its picture.</summary>
internal static class WorldPortrait
{
    private const int WidthPixels = 456, HeightPixels = 252, JpegQualityPercent = 85;

    /// <summary>
    /// Length of the time slot in the key of a maker's picture: at 119 seconds the key ends in 1,
    /// at 120 in 2, so a later request asks under a new key.
    /// </summary>
    private const double MakersPictureRenewalSeconds = 60d;

    private const float LawnHalfWidthMetres = 60f;

    private const float FieldOfViewDegrees = 30f;

    public static PictureSource Of(World world, ListedCreation listed) =>
        new($"world-{string.Concat(listed.Name.Where(char.IsLetterOrDigit))}", () => Take(world, listed.Id.ToString(CultureInfo.InvariantCulture)))
        {
            IsSlow = true,
        };

    /// <summary>The latest picture by a world's maker. Some worlds have none.</summary>
    public static PictureSource ByMaker(World world, long id) => new(
        $"taken-{id}-{(long)(world.Time.RealNow / MakersPictureRenewalSeconds)}",
        async () => await CreationLibrary.FetchPicture(BuiltWorld.CreationKind, id.ToString(CultureInfo.InvariantCulture)).ConfigureAwait(false) is { Length: > 0 } file ? file : null)
    {
        CanBeWithdrawn = true,
    };

    /// <summary>The picture of a world that comes with the game, by its number.</summary>
    public static PictureSource Of(World world, long id) => new($"world-{id}", () => Take(world, id.ToString(CultureInfo.InvariantCulture)))
    {
        IsSlow = true,
    };

    private static async Task<byte[]?> Take(World world, string id)
    {
        byte[]? file = await CreationLibrary.Fetch(BuiltWorld.CreationKind, id).ConfigureAwait(false);
        if (!world.Get<Graphics>().HasWindow || file is null || WorldRecord.Read(Encoding.UTF8.GetString(file)) is not { } record)
        {
            return null;
        }

        // Photograph hands over the picture in a callback; this turns it into a task that can be
        // awaited.
        var done = new TaskCompletionSource<byte[]?>();
        var picture = new PlacePicture("world " + id, scene => Build(scene, record), () => Sight(record), record.NIGHT ? SchoolClock.Night : 10.5f);
        world.Get<Graphics>().Photograph(picture.CreateWorld(WidthPixels, HeightPixels, taken => done.SetResult(PictureFiles.EncodeJpeg(taken, JpegQualityPercent))));
        return await done.Task.ConfigureAwait(false);
    }

    /// <summary>
    /// As an iterator it does nothing until it is enumerated, and its one value comes after
    /// everything has been placed.
    /// </summary>
    private static IEnumerable<float> Build(Scene scene, WorldRecord record)
    {
        if (record.SKYBOX > 0)
        {
            scene.World.Get<Atmosphere>().SkyBox = new Texture(WorldSky.All[record.SKYBOX].Draw(Color.White), "sky");
        }

        var lawn = new Model();
        lawn.Paint(Palette.Grass, Finish.Airy).Floor(-LawnHalfWidthMetres, -LawnHalfWidthMetres, LawnHalfWidthMetres, LawnHalfWidthMetres, 0f, 20f);
        ModelObjects.Show(scene.Add("Lawn"), MeshCutter.Cut(lawn, float.PositiveInfinity));
        // OfType drops the entries for which Thing gives null, so these don't cost the whole
        // picture.
        foreach (var thing in record.jsonJSONSaveObjects.Select(BuiltWorld.Thing).OfType<PlacedThing>())
        {
            var (place, turn, size, color) = thing.Form;
            var it = scene.Place(thing.Kind.Template, place, Angles.FromRotation(turn));
            it.Transform.LocalScale = size;
            // An odd number of negative sides mirrors the thing: (-1, 1, 1) multiplies to -1 and
            // gives true, (-1, -1, 1) gives false.
            it.GetOrAdd<Dye>().Show(color, thing.Pattern, size.X * size.Y * size.Z < 0f);
        }

        yield return 1f;
    }

    private static (Vector3 From, Vector3 To, float View) Sight(WorldRecord record)
    {
        // Three quarters of the things are about this near to the middle, so a few far strays
        // don't make the rest tiny. Of 8 things it takes the seventh nearest; without any it is 0.
        float far = record.jsonJSONSaveObjects.Select(static t => MathF.Sqrt((t.pos.x * t.pos.x) + (t.pos.z * t.pos.z)))
            .Order().ElementAtOrDefault(record.jsonJSONSaveObjects.Count * 3 / 4);
        // A distance of 10 gives 26. Below about 2.3 the minimum of 6 holds, which also serves an
        // empty world.
        float away = MathF.Max(6f, far * 2.6f);
        return (new Vector3(0.45f, 0.42f, 1f) * away, new Vector3(0f, 1.2f, 0f), FieldOfViewDegrees);
    }
}
