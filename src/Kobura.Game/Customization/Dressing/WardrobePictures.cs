/*
 * Dresses hidden models in looks and photographs them, giving JPEG bytes, or null, through a
 * PictureSource. The public methods turn a thing, person, face, sample look, outfit or pose into a
 * name, a look and a framing, which Source joins. When a picture is asked for, its request enters
 * a shared queue, and a TakeAll routine starts if a place is free. Up to three such routines empty
 * the queue together: their dressing overlaps, but _isTaking lets them photograph only in turn,
 * because they share _film. A routine ends after three seconds without work and gives its place
 * back.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Downloads;
using Kobura.Game.Npc;
using Kobura.Protocol.Looks;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Dressing;

/// <summary>Takes pictures of clothes, faces and poses on hidden models.</summary>
public sealed class WardrobePictures : WorldSystem
{
    private const int PhotoWidth = 448, PhotoHeight = 592, JpegQuality = 88;

    private const int SquarePhotoSide = 480;

    private const double IdleModelSeconds = 3d;

    private const double MostBuildSeconds = 30d;

    private static readonly Color Wall = Color.FromHex("#F6EAD6");
    /// <summary>
    /// Goes into the name of each picture, so a build with another module id asks for its pictures
    /// under other names.
    /// </summary>
    private static readonly string Version = typeof(WardrobePictures).Module.ModuleVersionId.ToString("N")[..8];

    /// <summary>
    /// Requests in order of arrival. Done must be completed for each request taken out, or whoever
    /// asked would go on waiting.
    /// </summary>
    private readonly Queue<(Task<EquippedKoburaTransfer?> Worn, Portrait.Framing Framing, Action<SceneObject>? Pose, TaskCompletionSource<byte[]?> Done)> _asked = [];

    // Places for several models, so that one can be dressed while another is photographed.
    private readonly Stack<Vector3> _freePlaces = new([new(40f, -300f, 0f), new(40f, -320f, 0f), new(40f, -340f, 0f)]);

    private bool _isTaking;

    /// <summary>
    /// Dropped whenever a routine ends; the next picture then makes a new one.
    /// </summary>
    private Texture? _film;

    public PictureSource Of(JSONUniform thing) => Source("thing-" + thing.key, () => Look(PlainLookWith(thing)), FramingOf(thing.type) with { Width = SquarePhotoSide, Height = SquarePhotoSide });

    /// <summary>
    /// Distance and height follow the person's scale: 0.9 brings 1.62 to 1.458 and 1.16 to 1.044,
    /// so small and large people are framed alike.
    /// </summary>
    public PictureSource Of(SchoolPerson who)
    {
        var look = Dresser.LookOf(who.Look);
        float size = Person.ScaleOf(look, Dresser.KindOf(who.Look.uniformTexture_KEY));
        return Source("person-" + who.Key, () => Task.FromResult<EquippedKoburaTransfer?>(who.Look), Frame(1.62f * size, 1.16f * size, 8f));
    }

    public PictureSource Of(FaceShape eyes, Cheeks cheeks) => Source($"face-{eyes}-{cheeks}", () =>
    {
        var worn = EquippedKoburaTransfer.Of(PlainLookWith(Wearables.Find("LENSE_BROWN")!));
        worn.traits = $"{eyes} {cheeks}";
        return Task.FromResult<EquippedKoburaTransfer?>(worn);
    }, Frame(0.95f, 1.16f, 0f));

    public PictureSource Of(SampleLook look) => Source("look-" + look.name, () =>
    {
        var worn = new EquippedKobura();
        look.PutOn(worn);
        return Look(worn);
    }, Frame(2.9f, 0.80f, 14f, 0.95f) with { Width = SquarePhotoSide, Height = SquarePhotoSide });

    /// <param name="name">Key that differs from those of other looks.</param>
    public PictureSource Of(string name, Func<Task<EquippedKoburaTransfer?>> worn) => Source(name, worn, Frame(2.9f, 0.80f, 14f, 0.95f));

    /// <summary>
    /// The version and a chosen background are part of the name, so a changed outfit or another
    /// wall gets its own picture. If loadAsset gives null, the picture is null too.
    /// </summary>
    public PictureSource Of(int outfit, string version, Color? background = null) => Source($"{OutfitKeys.HeroPrefix}{outfit}-{version}{background?.ToHex()}", async () =>
        await QevAssetManager.loadAsset(outfit).ConfigureAwait(false) is { } key
            ? EquippedKoburaTransfer.Of(PlainLookWith(new JSONUniform { key = key, type = "UNIFORM", textureLink = key }))
            : null,
        Frame(2.75f, 0.73f, 14f, 0.95f) with { Background = background ?? Wall });

    /// <param name="pose">Gives a function that poses the model; null if there is nothing to show.</param>
    public PictureSource OfPose(string name, Func<Task<Action<SceneObject>?>> pose)
    {
        // Links the two functions below: the first stores the pose while the look is prepared, the
        // second applies it to the dressed model. TakeAll waits for the first before it calls the
        // second.
        Action<SceneObject>? shown = null;
        return Source("pose-" + name, async () => (shown = await pose().ConfigureAwait(false)) is null
            ? null
            : EquippedKoburaTransfer.Of(PlainLookWith(new JSONUniform { key = "BLAZER_WINTER_DEFAULT", type = "UNIFORM", textureLink = "BLAZER_WINTER_DEFAULT" })),
            Frame(2.9f, 0.80f, 14f, 0.95f), model => shown?.Invoke(model));
    }

    /// <summary>
    /// Characters other than ASCII letters and digits become hyphens, as in "thing-A/B" to
    /// "thing-A-B", so names have to differ in their letters or digits.
    /// </summary>
    private PictureSource Source(string name, Func<Task<EquippedKoburaTransfer?>> worn, Portrait.Framing framing, Action<SceneObject>? pose = null) =>
        new($"wardrobe-{Version}-{string.Concat(name.Select(static c => char.IsAsciiLetterOrDigit(c) ? c : '-'))}", () =>
        {
            var done = new TaskCompletionSource<byte[]?>();
            // Calling worn here lets the look load while the request is still waiting for a model.
            _asked.Enqueue((worn(), framing, pose, done));
            // With no free place, the request stays in the queue for one of the running routines.
            if (_freePlaces.TryPop(out var place))
            {
                World.Routines.Start(TakeAll(place));
            }

            return done.Task;
        });

    private static Task<EquippedKoburaTransfer?> Look(EquippedKobura worn) => Task.FromResult<EquippedKoburaTransfer?>(EquippedKoburaTransfer.Of(worn));

    private IEnumerable<Wait> TakeAll(Vector3 place)
    {
        var model = NewModel(place);
        try
        {
            double idle = World.Time.RealNow + IdleModelSeconds;
            while (World.Time.RealNow < idle)
            {
                if (!_asked.TryDequeue(out var next))
                {
                    // Stays for a while instead of ending, so that requests that follow soon can
                    // use the same model.
                    yield return Wait.Frame;
                    continue;
                }

                yield return Wait.For(next.Worn);
                // A look that failed, was cancelled or is null gives a null picture, and the
                // routine goes on with the next request.
                if (!next.Worn.IsCompletedSuccessfully || next.Worn.Result is not { } worn)
                {
                    next.Done.SetResult(null);
                    continue;
                }

                Picture? taken = null;
                var person = model.Dress(worn);
                // Stops the animation before posing, so that it can't move the model out of the
                // pose.
                person.Object.Get<Animator>()!.Speed = 0f;
                next.Pose?.Invoke(person.Object);
                // Building can take long, so it happens before the turn to photograph is claimed;
                // other models can be photographed meanwhile.
                yield return Wait.Run(Settle(person));
                yield return Wait.Until(() => !_isTaking);
                _isTaking = true;
                try
                {
                    // Comparing widths is enough, because the two sizes in use, 448 by 592 and 480
                    // by 480, differ in width. A missing film also counts as different.
                    if (_film?.Width != next.Framing.Width)
                    {
                        _film = new Texture(next.Framing.Width, next.Framing.Height, "wardrobe");
                    }

                    yield return Wait.Run(Portrait.Take(person, next.Framing with { Film = _film }, picture => taken = picture));
                }
                finally
                {
                    // Runs even if taking the picture throws; otherwise the other routines would
                    // wait for their turn without end.
                    _isTaking = false;
                }

                World.Get<PeopleWorkshop>().ReleaseBody(person.Look.Outfit);
                // Encodes on the thread pool to keep that work out of the frame. Both next and
                // taken belong to this pass of the loop, so the next pass can't change them under
                // the encoder.
                _ = Task.Run(() => next.Done.SetResult(taken is null ? null : PictureFiles.EncodeJpeg(taken.Half(), JpegQuality)));
                // A pose function may change the model in ways that dressing doesn't undo, so the
                // next look gets a new model.
                if (next.Pose is not null)
                {
                    model.Destroy();
                    model = NewModel(place);
                }

                idle = World.Time.RealNow + IdleModelSeconds;
            }
        }
        finally
        {
            model.Destroy();
            _freePlaces.Push(place);
            _film = null;
        }
    }

    private SceneObject NewModel(Vector3 place)
    {
        var model = World.Create("Model");
        model.Transform.Position = place;
        return model;
    }

    /// <summary>
    /// Waits until the look is visible and the worn things are ready, but for 30 seconds at most;
    /// after that the picture is taken of whatever is there.
    /// </summary>
    private static IEnumerable<Wait> Settle(Person person)
    {
        double end = person.World.Time.RealNow + MostBuildSeconds;
        yield return Wait.Until(() => person.World.Time.RealNow > end || (person.IsLookVisible && person.Object.Get<Worn>()!.IsReady));

        // Gives hanging parts time to settle.
        yield return Wait.Frame;
        yield return Wait.Frame;
    }

    private static EquippedKobura PlainLookWith(JSONUniform thing)
    {
        // Looks up the last section of the texture link, "C" for "A/B/C", among the boys'
        // hairstyles, so that such hair is shown with a boy's shirt.
        bool boy = thing.type == "HAIR" && HairStyles.KeysFor(BodyKind.Boy).Contains(thing.textureLink.Split('/')[^1]);
        var worn = new EquippedKobura { uniform_KEY = boy ? "BOY_SHIRT" : "SAILOR_SUMMER_DEFAULT", hair_KEY = "HAIR_STYLE_1_X0", lense_KEY = "LENSE_BROWN" };
        // Hair is darker when it is the subject and paler when something else is.
        worn.SetColor("HAIR", Color.FromHex(thing.type == "HAIR" ? "#8A5540" : "#B9A99B"));
        if (thing.type == "UNIFORM" && Dresser.KindOf(thing.key) == BodyKind.Boy)
        {
            worn.hair_KEY = "HAIR_STYLE_10_X0";
        }

        // Comes last, so that none of the plain defaults above can replace the thing to be shown.
        Wearables.PutOn(worn, thing);
        return worn;
    }

    /// <summary>
    /// Without eye, both heights are the same: Frame(1.45f, 1.33f, 16f) uses 1.33 twice, while
    /// Frame(2.75f, 0.73f, 14f, 0.95f) uses 0.95 for the eye and 0.73 for the middle.
    /// </summary>
    private static Portrait.Framing Frame(float distance, float middle, float around, float? eye = null) =>
        new(PhotoWidth, PhotoHeight, distance, eye ?? middle) { MiddleHeight = middle, AroundDegrees = around, Background = Wall };

    /// <summary>
    /// Right and left slots use opposite angles. Slots not listed are told apart by their text:
    /// "BANGLE_RIGHT" gets height 0.70 and 58 degrees, and one with neither that start nor that end
    /// gets 0.84 and -58.
    /// </summary>
    private static Portrait.Framing FramingOf(string slot) => slot switch
    {
        "UNIFORM" or "UNIFORM_PLUS_PLUS" => Frame(2.75f, 0.73f, 14f, 0.95f),
        "HAIR" or "HAIR_PLUS_PLUS" => Frame(1.75f, 1.14f, 22f),
        "LENSE" or "LENSE_PLUS_PLUS" => Frame(0.78f, 1.16f, 0f),
        "HAT" or "HALO" or "CROWN" or "HORN" => Frame(1.45f, 1.33f, 16f),
        "EAR" => Frame(1.55f, 1.36f, 10f),
        "TIE_HAIR" => Frame(1.1f, 1.28f, 24f),
        "GLASSES" or "EYEPATCH_RIGHT" or "EYEPATCH_LEFT" or "MASK" or "WHISKERS" or "LOLLIPOP" => Frame(1.05f, 1.20f, 14f),
        "SCARF" or "ACCESSORY_NECK" or "TIE_FRONT" => Frame(0.88f, 0.90f, 8f),
        "SHOULDER_RIGHT" or "SHOULDER_LEFT" => Frame(0.72f, 1.00f, slot == "SHOULDER_RIGHT" ? 20f : -20f),
        "FLAG" => Frame(3.1f, 1.05f, 160f),
        "WING" => Frame(2.1f, 0.98f, 168f),
        "CAPE" or "BAG_BACK" => Frame(1.75f, 0.78f, 152f),
        "BAG_RIGHT" => Frame(1.35f, 0.72f, 48f, 0.85f),
        "BAG_LEFT" => Frame(1.35f, 0.72f, -48f, 0.85f),
        "TAIL" or "TAIL_SPECIAL" => Frame(1.85f, 0.72f, 128f, 0.9f),
        "MERMAID" => Frame(1.9f, 0.42f, 24f, 0.95f),
        "BELT" => Frame(0.85f, 0.66f, 12f, 0.78f),
        "LOOSE_SOCKS_RIGHT" or "BOOTS_RIGHT" => Frame(1.0f, 0.16f, 44f, 0.72f),
        "LOOSE_SOCKS_LEFT" or "BOOTS_LEFT" => Frame(1.0f, 0.16f, -44f, 0.72f),
        _ => Frame(0.80f, slot.StartsWith("BANGLE", StringComparison.Ordinal) ? 0.70f : 0.84f, slot.EndsWith("RIGHT", StringComparison.Ordinal) ? 58f : -58f),
    };
}
