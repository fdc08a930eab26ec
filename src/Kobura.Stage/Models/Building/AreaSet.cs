using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>Models the areas of a map on worker threads and adds them to a scene step by step.</summary>
public sealed class AreaSet(Bounds shaded, params Area[] areas)
{
    private const float SmallReach = 26f;

    private const int MostKept = 3;

    private static readonly List<AreaSet> Kept = [];

    private static readonly Lock RowLock = new();

    // Places are modelled one after the other, since all at once would slow down the game.
    private static Task _row = Task.CompletedTask;

    private readonly Lock _lock = new();
    private Task<Finished[]>? _work;

    private TaskCompletionSource _turn = new();

    // Null until the signs are painted.
    private string? _language;
    private int _done;
    private volatile bool _isWanted;

    /// <summary>The first call starts the modelling.</summary>
    public bool IsReady => Ahead().IsCompletedSuccessfully;

    public bool IsVisited => Kept.Contains(this);

    public void Begin() => Ahead();

    /// <summary>Yields the progress from 0 to 1.</summary>
    public IEnumerable<float> Build(Scene scene, Vector3 offset = default)
    {
        if (GameState.IsRunning && scene.World == GameState.World)
        {
            Keep();
        }

        var work = Work();
        while (!work.Wait(2))
        {
            yield return 0.7f * Volatile.Read(ref _done) / (areas.Length * 3f);
        }

        for (int i = 0; i < areas.Length; i++)
        {
            AddTo(scene.Add(areas[i].Name, offset), areas[i], work.Result[i]);
            yield return 0.7f + (0.3f * (i + 1) / areas.Length);
        }
    }

    public void Forget()
    {
        lock (_lock)
        {
            // Cancels modelling that hasn't begun, unless a player waits for it.
            _turn.TrySetCanceled();
            (_work, _done, _isWanted) = (null, 0, false);
        }
    }

    /// <summary>Waits until the areas are modelled.</summary>
    public void BuildBelow(SceneObject it)
    {
        var work = Work();
        for (int i = 0; i < areas.Length; i++)
        {
            AddTo(it.AddChild(areas[i].Name), areas[i], work.Result[i]);
        }
    }

    private void Keep()
    {
        Kept.Remove(this);
        Kept.Add(this);
        if (Kept.Count > MostKept)
        {
            Kept[0].Forget();
            Kept.RemoveAt(0);
        }
    }

    private static void AddTo(SceneObject root, Area area, Finished finished)
    {
        var shown = root.AddChild("Shown");
        ModelObjects.Show(shown, [.. finished.Meshes.Where(static m => !m.Finish.IsSmall())]);
        foreach (var part in finished.Meshes.Where(static m => m.Finish.IsSmall()))
        {
            var small = root.AddChild("Small");
            ModelObjects.Show(small, [part]);
            ShowFrom(root, small, [new Bounds(part.Mesh.Bounds.Min - new Vector3(SmallReach), part.Mesh.Bounds.Max + new Vector3(SmallReach))]);
        }

        ModelObjects.AddLights(shown, finished.Model);
        ModelObjects.AddThings(shown, finished.Model);
        ModelObjects.AddSeats(root, finished.Model);
        ModelObjects.AddSolids(root, finished.Model);
        if (area.Inside is { } bounds)
        {
            ShowFrom(root, shown, bounds);
        }
    }

    private static void ShowFrom(SceneObject root, SceneObject shown, IReadOnlyList<Bounds> from) =>
        root.Add<ShownNearby>(s => (s.From, s.Shown) = (from, shown));

    private void Pack(Finished[] finished)
    {
        foreach (var part in finished.SelectMany(static f => f.Meshes).Where(static m => m.Mesh.OnlyShown))
        {
            if (_isWanted)
            {
                return;
            }

            part.Mesh.Pack();
        }
    }

    private Task<Finished[]> Work()
    {
        lock (_lock)
        {
            _isWanted = true;
            var work = Ahead();
            _turn.TrySetResult();
            return work;
        }
    }

    private Task<Finished[]> Ahead()
    {
        lock (_lock)
        {
            if (_work is null || (_language is not null && _language != TranslationManager.PaintedLanguage))
            {
                _turn = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
                (_work, _language, _done) = (ModelInTurn(_turn.Task), null, 0);
                lock (RowLock)
                {
                    _row = Follow(_row, _turn, _work);
                }
            }

            return _work;
        }
    }

    private async Task Follow(Task before, TaskCompletionSource turn, Task<Finished[]> work)
    {
        await before.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        turn.TrySetResult();
        Pack(await work.ConfigureAwait(false));
    }

    private async Task<Finished[]> ModelInTurn(Task turn)
    {
        await turn.ConfigureAwait(false);
        while (true)
        {
            string language = TranslationManager.PaintedLanguage;
            var finished = Model();
            lock (_lock)
            {
                if (language == TranslationManager.PaintedLanguage)
                {
                    _language = turn == _turn.Task ? language : _language;
                    return finished;
                }

                // The language has changed in the meantime, so some signs are outdated.
                _done = 0;
            }
        }
    }

    private Finished[] Model()
    {
        var models = new Model[areas.Length];
        Each(i => models[i] = areas[i].Draw());
        var occlusion = new Occlusion(shaded);
        Each(i => ForDrafts(models[i], occlusion.Fill));
        var finished = new Finished[areas.Length];
        Each(i =>
        {
            ForDrafts(models[i], occlusion.Shade);
            Footing.Draw(models[i]);
            if (areas[i].Inside is not null)
            {
                models[i].LightAsRoom();
            }

            finished[i] = new Finished(models[i], MeshCutter.Cut(models[i], areas[i].Square, isSeenFromAfar: areas[i].Inside is null));
            models[i].DropSurfaces();
        });
        Prop.FreeModels();
        return finished;
    }

    private void Each(Action<int> work) => Parallel.For(0, areas.Length, i =>
    {
        work(i);
        Interlocked.Increment(ref _done);
    });

    private static void ForDrafts(Model model, Action<Shapes.Draft> action)
    {
        // Panes and lamps have no soft shadow.
        foreach (var finish in (ReadOnlySpan<Finish>)[Finish.Matte, Finish.Airy, Finish.Meadow, Finish.Paving, Finish.Boards, Finish.Linoleum, Finish.Small, Finish.Inner])
        {
            if (model.Of(finish) is { } draft)
            {
                action(draft);
            }
        }
    }

    private sealed record Finished(Model Model, List<PaintedMesh> Meshes);
}
