using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>Makes bodies, hair, faces and animals on worker threads, each once for everybody.</summary>
public sealed class PeopleWorkshop : WorldSystem
{
    private readonly SharedWork<string, DressedBody> _bodies;
    private readonly SharedWork<string, HairModel> _hair;
    private readonly SharedWork<EyeState, Texture> _eyes;
    private readonly SharedWork<Mouth, Texture> _mouths;
    private readonly SharedWork<string, Mesh[]> _meshes;
    private readonly SharedWork<(string Painting, string Wearer), Texture> _painted;
    private readonly CancellationTokenSource _cancellation = new();
    private Graphics _graphics = null!;
    private Task<Texture>? _hairLight;
    private Task? _rehearsal;
    private long _lastFinishingFrame = -1;

    public PeopleWorkshop()
        : this(Math.Max(1, Environment.ProcessorCount / 2))
    {
        // Bodies take half of the processors at most, so that the game itself stays quick.
    }

    /// <param name="workers">Threads for bodies and the like, and as many again for faces. With 0, people have no bodies.</param>
    public PeopleWorkshop(int workers)
    {
        // Faces change all the time and needn't wait for a school's bodies.
        var (hands, brushes) = (new Workers(workers), new Workers(workers));
        (_bodies, _hair, _meshes, _painted) = (new(hands, _cancellation.Token), new(hands, _cancellation.Token), new(hands, _cancellation.Token), new(hands, _cancellation.Token));
        (_eyes, _mouths) = (new(brushes, _cancellation.Token), new(brushes, _cancellation.Token));
    }

    internal Texture UnpaintedFace { get; } = new(new Picture(4, 3), "clear");

    /// <summary>Whether people appear as soon as they are made, even if that makes a frame long.</summary>
    internal bool IsFinishing => World.Time.Frame <= _lastFinishingFrame;

    /// <summary>Waits until everything that was asked for is made, and lets everybody appear in the next frame.</summary>
    public void Finish()
    {
        _lastFinishingFrame = World.Time.Frame + 1;
        Task.WaitAll([HairLight, _rehearsal ?? Task.CompletedTask, .. _bodies.Tasks, .. _hair.Tasks, .. _eyes.Tasks, .. _mouths.Tasks, .. _painted.Tasks, .. _meshes.Tasks]);
    }

    /// <summary>Done when building a person no longer takes too long for a frame.</summary>
    public Task Rehearsal => _rehearsal ??= Task.Run(PersonBuilder.Rehearse);

    internal void Request(Look look, bool hurries = false) => _ = (Body(look.Outfit, hurries), Hair(look.Hair, hurries), HairLight, PaintedCloth(look, hurries), PaintedHair(look, hurries));

    internal bool IsMade(Look look) => Body(look.Outfit).IsCompleted && Hair(look.Hair).IsCompleted && HairLight.IsCompleted;

    internal Task<Texture> HairLight => _hairLight ??= Task.Run(() => Ready(new Texture(HairPainter.Paint(), "hair") { OnlyShown = true, Repeats = true }));

    internal Task<DressedBody> Body(string key, bool hurries = false)
    {
        var (outfit, make) = OutfitMaker(key);
        return _bodies.Get(outfit.Key, World.Time.RealNow, () =>
        {
            var model = make();
            var cloth = new Texture(model.Cloth.Half(), outfit.Key) { OnlyShown = true, FinerPicture = () => make().Cloth };
            return new DressedBody(outfit.Kind, model.Meshes, Ready(cloth));
        }, hurries);
    }

    internal Task<Texture>? PaintedCloth(Look look, bool hurries = false)
    {
        if (look.ClothesPainting.Length == 0)
        {
            return null;
        }

        var (outfit, make) = OutfitMaker(look.Outfit);
        var read = PaintingReader.Of(World, PaintedPart.Clothes, look.ClothesPainting);
        Picture Paint() => Prints.Has(look.ClothesPainting) ? Prints.OnCloth(look.ClothesPainting, outfit)
            : make().Cloth is var own && read() is { } painted ? OpaqueCloth.Of(painted, own) : own;
        return _painted.Get((look.ClothesPainting, outfit.Key), World.Time.RealNow, () => Ready(new Texture(Paint().Half(), outfit.Key) { OnlyShown = true, FinerPicture = Paint }), hurries);
    }

    /// <summary>The picture on which a player begins to paint. The model of the wearer is null except for clothes.</summary>
    internal Task<(Picture Picture, Mesh? Body)> BlankPainting(PaintedPart part, Look look)
    {
        var make = OutfitMaker(look.Outfit).Make;
        return Task.Run<(Picture, Mesh?)>(() => part == PaintedPart.Clothes ? make() is var model ? (model.Cloth, model.Meshes[1]) : default
            : part == PaintedPart.Eyes ? (EyePainter.Iris(look.Eyes, part.Width, part.Height), null)
            : (HairPainter.Ground(look.HairColor, part.Width, part.Height), null));
    }

    internal Task<Texture>? PaintedHair(Look look, bool hurries = false)
    {
        if (look.HairPainting.Length == 0)
        {
            return null;
        }

        var read = PaintingReader.Of(World, PaintedPart.Hair, look.HairPainting);
        return _painted.Get((look.HairPainting, look.HairColor.ToHex()), World.Time.RealNow, () =>
            Ready(new Texture(read() is { } painted ? HairPainter.Paint(painted, look.HairColor) : HairPainter.Paint(), "hair") { OnlyShown = true, Repeats = true }), hurries);
    }

    internal void ReleaseBody(string outfit) => _bodies.LetGo(outfit);

    internal Task<HairModel> Hair(string key, bool hurries = false)
    {
        var style = HairStyles.Find(key);
        if (style is null)
        {
            World.Log.WarnOnce($"There is no hair style \"{key}\"");
            style = HairStyles.Find(Look.DefaultHair)!;
        }

        return _hair.Get(style.Key, World.Time.RealNow, () => HairModel.Make(style), hurries);
    }

    internal Task<Mesh[]> Meshes(string kind, Func<Mesh[]> make, bool hurries = false) => _meshes.Get(kind, World.Time.RealNow, () => Ready(make()), hurries);

    internal Task<Texture> Eyes(EyeState state)
    {
        var read = state.Painting.Length > 0 ? PaintingReader.Of(World, PaintedPart.Eyes, state.Painting) : null;
        return _eyes.Get(state, World.Time.RealNow, () => Ready(new Texture(EyePainter.Paint(state, read?.Invoke()), "eyes") { OnlyShown = true }));
    }

    internal Task<Texture> Mouth(Mouth mouth) =>
        _mouths.Get(mouth, World.Time.RealNow, () => Ready(new Texture(MouthPainter.Paint(mouth), "mouth") { OnlyShown = true }));

    protected override void OnAdded() => _graphics = World.Get<Graphics>();

    protected override void OnFrame(float seconds)
    {
        double now = World.Time.RealNow;
        _bodies.Tidy(now);
        _hair.Tidy(now);
        _eyes.Tidy(now);
        _mouths.Tidy(now);
        _meshes.Tidy(now);
        _painted.Tidy(now);
    }

    protected override void OnRemoved() => _cancellation.Cancel();

    private (Outfit Outfit, Func<BodyModel> Make) OutfitMaker(string key)
    {
        var outfit = Wardrobe.Shared.Find(key);
        if (outfit is null)
        {
            World.Log.WarnOnce($"There is no outfit \"{key}\"");
            outfit = Wardrobe.Shared.Find(Look.DefaultOutfit)!;
        }

        var storage = GameState.IsRunning ? GameState.Storage : null;
        return (outfit, () => ModelShelf.Body(outfit, storage, World.Log));
    }

    /// <summary>People behind a wall may stay unseen for long, so their textures stay compressed until they first show.</summary>
    private Texture Ready(Texture texture) => _graphics.HasWindow ? texture.Prepare(mayWait: true) : texture;

    private Mesh[] Ready(Mesh[] meshes)
    {
        foreach (var mesh in meshes.Where(m => m.OnlyShown && _graphics.HasWindow))
        {
            mesh.Pack();
        }

        return meshes;
    }
}
