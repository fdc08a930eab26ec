using Kobura.Engine;
using Kobura.Game.Foundation;

namespace Kobura.Game.Customization.People;

/// <summary>
/// Makes bodies, hair, faces and animals on worker threads, once for all who share them. What was made before comes from the
/// <see cref="ModelShelf"/> in the game's folder.
/// </summary>
public sealed class PeopleWorkshop : WorldSystem
{
    private readonly Dictionary<string, Task<DressedBody>> _bodies = [];
    private readonly Dictionary<string, Task<HairModel>> _hair = [];
    private readonly Dictionary<EyeState, Task<Texture>> _eyes = [];
    private readonly Dictionary<Mouth, Task<Texture>> _mouths = [];
    private readonly Dictionary<string, Task<Mesh[]>> _animals = [];

    // Half of the machine stays free for the game itself.
    private readonly SemaphoreSlim _hands = new(Math.Max(1, Environment.ProcessorCount / 2));
    private readonly CancellationTokenSource _end = new();
    private Task<Texture>? _hairLight;
    private Task? _rehearsal;
    private long _allMayAppear = -1;

    /// <summary>Makes nothing any more: people in its world stay without a body.</summary>
    internal bool IsClosed { get; init; }

    /// <summary>What a face shows before its pictures are painted: nothing.</summary>
    internal Texture Clear { get; } = new(new Picture(1, 1), "clear");

    /// <summary>True while everybody appears at once, whatever that costs the frame.</summary>
    internal bool IsFinishing => World.Time.Frame <= _allMayAppear;

    /// <summary>
    /// Waits until everything that was asked for is made, and lets everybody appear in the next frame: for scenes that
    /// load and for pictures.
    /// </summary>
    public void Finish()
    {
        _allMayAppear = World.Time.Frame + 1;
        Task.WaitAll([HairLight, _rehearsal ?? Task.CompletedTask, .. _bodies.Values, .. _hair.Values, .. _eyes.Values, .. _mouths.Values, .. _animals.Values]);
    }

    /// <summary>Done when the first person of a game may be built without holding up its frame.</summary>
    internal Task Rehearsal => _rehearsal ??= Task.Run(PersonBuilder.Rehearse);

    /// <summary>Begins to make what a look shows.</summary>
    internal void Ask(Look look) => _ = (Body(look.Outfit), Hair(look.Hair), HairLight);

    internal Task<Texture> HairLight => _hairLight ??= Task.Run(static () => new Texture(HairPainter.Paint(), "hair") { Repeats = true }.Prepare());

    internal Task<DressedBody> Body(string key)
    {
        var outfit = Wardrobe.Shared.Find(key);
        if (outfit is null)
        {
            World.Log.WarnOnce($"There is no outfit \"{key}\"");
            outfit = Wardrobe.Shared.Find(Look.DefaultOutfit)!;
        }

        var storage = GameState.IsRunning ? GameState.Storage : null;
        return Shared(_bodies, outfit.Key, () =>
        {
            var model = ModelShelf.Body(outfit, storage, World.Log);
            return new DressedBody(outfit.Kind, model.Meshes, new Texture(model.Cloth, outfit.Key).Prepare());
        });
    }

    internal Task<HairModel> Hair(string key)
    {
        var style = HairStyles.Find(key);
        if (style is null)
        {
            World.Log.WarnOnce($"There is no hair style \"{key}\"");
            style = HairStyles.Find(Look.DefaultHair)!;
        }

        return Shared(_hair, style.Key, () => HairModel.Make(style));
    }

    /// <summary>An animal's meshes from fine to coarse, for all of its kind.</summary>
    internal Task<Mesh[]> Animal(string kind, Func<Mesh[]> make) => Shared(_animals, kind, make);

    internal Task<Texture> Eyes(EyeState state) => Shared(_eyes, state, () => new Texture(EyePainter.Paint(state), "eyes").Prepare());

    internal Task<Texture> Mouth(Mouth mouth) => Shared(_mouths, mouth, () => new Texture(MouthPainter.Paint(mouth), "mouth").Prepare());

    /// <summary>Nobody waits for what isn't begun yet.</summary>
    protected override void OnRemoved() => _end.Cancel();

    private Task<T> Shared<TKey, T>(Dictionary<TKey, Task<T>> made, TKey key, Func<T> make)
        where TKey : notnull
    {
        if (!made.TryGetValue(key, out var task))
        {
            made[key] = task = IsClosed ? new TaskCompletionSource<T>().Task : Task.Run(async () =>
            {
                await _hands.WaitAsync(_end.Token);
                try
                {
                    return make();
                }
                finally
                {
                    _hands.Release();
                }
            });
        }

        return task;
    }
}
