/*
 * Gives each known card a source that makes its picture on request. Of keeps one source per card,
 * and Source picks the way by the first word of the design's picture: people come from
 * WardrobePictures, places are cut from the menus' pictures by the routine FromPlace, and anything
 * else is a template that FromThing photographs in a world built for it. The last two yield JPEG
 * bytes, or null without a window.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization.Dressing;
using Kobura.Game.Npc;
using Kobura.Game.Places.Maps;
using Kobura.Protocol.Cards;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Models;
using Kobura.Stage.People;

namespace Kobura.Game.Cards;

/// <summary>Pictures of the cards, taken of the game's people, things and places.</summary>
public sealed class CardPictures : WorldSystem
{
    private const int PixelWidth = 448, PixelHeight = 560, JpegQuality = 88;

    private const float ThingSizeMetres = 2f;

    private const float PlaceCheckSeconds = 0.5f;

    private static readonly Color[] Floors =
    [
        Color.FromHex("#A5CC6F"), Color.FromHex("#F2BE93"), Color.FromHex("#93CBE8"), Color.FromHex("#CBB0EC"), Color.FromHex("#F3D67E"),
        Color.FromHex("#F0A9B8"), Color.FromHex("#8FD6C2"),
    ];

    /// <summary>
    /// Part of the pictures' names, so that a build with another module id gets names of its own.
    /// </summary>
    private static readonly string Version = typeof(CardPictures).Module.ModuleVersionId.ToString("N")[..8];

    /// <summary>
    /// Unknown cards are kept as null, so each card is searched for only once.
    /// </summary>
    private readonly Dictionary<string, PictureSource?> _sources = [];

    /// <summary>
    /// The two values of inFirstBattles split the cards between them: starters and cards up to one
    /// above the first opponent's power, or the rest. Slow sources, which are the places, are left
    /// out.
    /// </summary>
    public IEnumerable<PictureSource> SourcesInAdvance(bool inFirstBattles) =>
        CardDesign.All.Where(c => (c.IsStarterCard || c.Power <= CardOpponent.All[0].Power + 1) == inFirstBattles)
            .Select(c => Of(c.Key)).OfType<PictureSource>().Where(static p => !p.IsSlow);

    /// <summary>Null for a card that this game doesn't know.</summary>
    public PictureSource? Of(string card) => _sources.TryGetValue(card, out var known) ? known : _sources[card] = Source(card);

    private PictureSource? Source(string card)
    {
        if (CardDesign.Find(card) is not { } design)
        {
            return null;
        }

        // The text after the first space, or all of it if there is none, as IndexOf then gives -1.
        string name = design.Picture[(design.Picture.IndexOf(' ') + 1)..];
        return design.Picture.Split(' ')[0] switch
        {
            "person" => SchoolPeople.Find(name) is { } person ? World.Get<WardrobePictures>().Of(person) : null,
            "place" => new PictureSource($"card-{Version}-{card}", () =>
            {
                var done = new TaskCompletionSource<byte[]?>();
                World.Routines.Start(FromPlace(name, done));
                return done.Task;
            })
            {
                IsSlow = true,
            },
            _ => new PictureSource($"card-{Version}-{card}", () => FromThing(name)),
        };
    }

    /// <summary>Cuts the middle out of the picture that the menus show of a place. That picture may have to be taken first.</summary>
    private IEnumerable<Wait> FromPlace(string name, TaskCompletionSource<byte[]?> done)
    {
        if (PlacePictures.Find(name) is not { } place || !World.Get<Graphics>().HasWindow)
        {
            done.SetResult(null);
            yield break;
        }

        var storage = GameState.Storage;
        Texture? asked = null;
        while (true)
        {
            var kept = Task.Run(() => PictureShelf.Find(place.Name, storage) is { } whole ? PictureFiles.EncodeJpeg(Middle(whole), JpegQuality) : null);
            yield return Wait.For(kept);
            // Only a success with null means that the picture isn't on the shelf yet, so the loop
            // asks for it and looks again. A picture or an error ends the wait and goes to done.
            if (kept is not { IsCompletedSuccessfully: true, Result: null })
            {
                done.SetFromTask(kept);
                yield break;
            }

            asked ??= place.Show();
            yield return Wait.RealSeconds(PlaceCheckSeconds);
        }
    }

    /// <summary>
    /// Keeps the full height and needs a picture at least 0.8 times as wide as high: 1920 by 1080
    /// gives a width of 864, starting at column 528. Each pixel takes four bytes.
    /// </summary>
    private static Picture Middle(Picture whole)
    {
        int width = whole.Height * PixelWidth / PixelHeight, left = (whole.Width - width) / 2;
        var part = new Picture(width, whole.Height);
        for (int y = 0; y < whole.Height; y++)
        {
            whole.Pixels.AsSpan(((y * whole.Width) + left) * 4, width * 4).CopyTo(part.Pixels.AsSpan(y * width * 4));
        }

        return part;
    }

    private async Task<byte[]?> FromThing(string template)
    {
        var graphics = World.Get<Graphics>();
        if (!graphics.HasWindow)
        {
            return null;
        }

        // Continuations run elsewhere, so the caller of SetResult isn't held up by the encoding.
        var taken = new TaskCompletionSource<Picture>(TaskCreationOptions.RunContinuationsAsynchronously);
        // Set by Build and read by Sight, so Build has to place the thing first.
        SceneObject? thing = null;
        var picture = new PlacePicture("card " + template, Build, Sight, Hour: 10.5f);
        graphics.Photograph(await Task.Run(() => picture.CreateWorld(PixelWidth, PixelHeight, taken.SetResult)).ConfigureAwait(false));
        return await Task.Run(async () => PictureFiles.EncodeJpeg(await taken.Task.ConfigureAwait(false), JpegQuality)).ConfigureAwait(false);

        IEnumerable<float> Build(Scene scene)
        {
            var floor = new Model();
            floor.Paint(Floors[template.Sum(static c => c) % Floors.Length], Finish.Airy).Floor(-60f, -60f, 60f, 60f, 0f, 20f);
            ModelObjects.Show(scene.Add("Floor"), MeshCutter.Cut(floor, float.PositiveInfinity));
            thing = scene.Place(template);
            yield return 1f;
        }

        (Vector3, Vector3, float) Sight()
        {
            // The camera's field of view in degrees.
            const float View = 26f;
            WaitUntilComplete(thing!);
            var box = BoundsOf(thing!);
            float size = ThingSizeMetres / MathF.Max(box.Size.Y, MathF.Max(box.Size.X, box.Size.Z));
            thing!.Transform.LocalScale *= size;
            // Scaling happens around the thing's position, so this shift brings its lowest point
            // to the height of that position. The box is measured again because scale and shift
            // have both changed it.
            thing.Transform.Position -= new Vector3(0f, (box.Min.Y - thing.Transform.Position.Y) * size, 0f);
            box = BoundsOf(thing);

            // Animals face the camera.
            var way = Vector3.Normalize(new Vector3(template.StartsWith("pets/", StringComparison.Ordinal) ? 0.24f : 0.62f, 0.34f, 1f));
            var across = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, way));
            // The height that the view must cover. The picture is 1.25 times as high as wide, so
            // the extent across counts 1.25 times.
            float wide = MathF.Max(Along(box.Size, Vector3.Cross(way, across)), Along(box.Size, across) * PixelHeight / PixelWidth);
            // Half the height plus a tenth of that as margin, divided by the tangent of half the
            // view angle. Half the depth is added so that the near side fits too.
            var from = way * ((wide * 0.55f / MathF.Tan(View * MathF.PI / 360f)) + (Along(box.Size, way) / 2f));
            return (box.Center + from, box.Center, View);
        }
    }

    /// <summary>
    /// Extent of a box along a unit direction; with Abs, opposite directions give the same result.
    /// </summary>
    private static float Along(Vector3 size, Vector3 way) => Vector3.Dot(size, Vector3.Abs(way));

    // Some things are finished in their first frames, and animals' bodies on worker threads.
    private static void WaitUntilComplete(SceneObject thing)
    {
        for (int i = 0; i < 3; i++)
        {
            thing.World.Step(1f / 60f);
            thing.World.Get<PeopleWorkshop>().Finish();
        }
    }

    /// <summary>
    /// At least one renderer must have a mesh, as Aggregate without a start value throws on an
    /// empty sequence.
    /// </summary>
    private static Bounds BoundsOf(SceneObject it) =>
        it.AllBelow<MeshRenderer>().Where(static r => r.Mesh is not null).Select(static r => r.ModelledBounds).Aggregate(static (a, b) => a.Join(b));
}
