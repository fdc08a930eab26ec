/*
 * Modelling runs in a task that first waits for a start signal. ModelAhead creates the task and
 * queues it behind those of other sets, so background work goes one set at a time; ModelNow gives
 * the signal at once because somebody is waiting. Build and BuildBelow then turn the finished
 * meshes into scene objects. _lock guards the task, its signal and the sign language, while
 * QueueLock guards the queue shared by all sets and is taken inside _lock, never the other way
 * round.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>Models the areas of a map on worker threads and adds them to a scene step by step.</summary>
public sealed class AreaSet(Bounds shaded, params Area[] areas)
{
    private const float SmallThingsVisibleMetres = 26f;

    private const int MostKeptPlaces = 3;

    /// <summary>
    /// Ordered from the longest unvisited to the latest visited.
    /// </summary>
    private static readonly List<AreaSet> RecentPlaces = [];

    private static readonly Lock QueueLock = new();

    /// <summary>
    /// The tail of the queue; each new RunAfter waits for it and then takes its place.
    /// </summary>
    private static Task _lastQueuedTask = Task.CompletedTask;

    private readonly Lock _lock = new();
    private Task<Finished[]>? _modelling;

    /// <summary>
    /// Completing it lets ModelInTurn begin; cancelling it ends a task that hasn't begun.
    /// </summary>
    private TaskCompletionSource _startSignal = new();

    // Null until the signs are painted.
    private string? _signLanguage;
    private int _doneSteps;
    /// <summary>
    /// Volatile because Pack reads it without the lock.
    /// </summary>
    private volatile bool _isWanted;

    /// <summary>The first call starts the modelling.</summary>
    public bool IsReady => ModelAhead().IsCompletedSuccessfully;

    public bool IsVisited => RecentPlaces.Contains(this);

    public void PrepareInBackground() => ModelAhead();

    /// <summary>Yields the progress from 0 to 1.</summary>
    public IEnumerable<float> Build(Scene scene, Vector3 offset = default)
    {
        if (GameState.IsRunning && scene.World == GameState.World)
        {
            RememberVisit();
        }

        var work = ModelNow();
        // Waits at most 2 milliseconds at a time, so the caller gets control back between checks.
        // A failed or cancelled task makes Wait throw.
        while (!work.Wait(2))
        {
            // Three passes over the areas fill the first 70%: with 4 areas, 6 of 12 steps give
            // 0.35.
            yield return 0.7f * Volatile.Read(ref _doneSteps) / (areas.Length * 3f);
        }

        for (int i = 0; i < areas.Length; i++)
        {
            AddTo(scene.Add(areas[i].Name, offset), areas[i], work.Result[i]);
            yield return 0.7f + (0.3f * (i + 1) / areas.Length);
        }
    }

    public void DropModels()
    {
        lock (_lock)
        {
            // Cancels modelling that hasn't begun, unless a player waits for it.
            _startSignal.TrySetCanceled();
            (_modelling, _doneSteps, _isWanted) = (null, 0, false);
        }
    }

    /// <summary>Waits until the areas are modelled.</summary>
    public void BuildBelow(SceneObject it)
    {
        var work = ModelNow();
        for (int i = 0; i < areas.Length; i++)
        {
            AddTo(it.AddChild(areas[i].Name), areas[i], work.Result[i]);
        }
    }

    private void RememberVisit()
    {
        // Removing first moves a set that is visited again to the end. With A, B and C kept, a
        // visit to D drops the models of A.
        RecentPlaces.Remove(this);
        RecentPlaces.Add(this);
        if (RecentPlaces.Count > MostKeptPlaces)
        {
            RecentPlaces[0].DropModels();
            RecentPlaces.RemoveAt(0);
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
            // The box is the part's own bounds grown by 26 metres on each side. Each small part
            // has its own box, so they are shown independently.
            ShowFrom(root, small, [new Bounds(part.Mesh.Bounds.Min - new Vector3(SmallThingsVisibleMetres), part.Mesh.Bounds.Max + new Vector3(SmallThingsVisibleMetres))]);
        }

        ModelObjects.AddLights(shown, finished.Model);
        ModelObjects.AddThings(shown, finished.Model);
        // Seats and solids hang on the root, not on "Shown", so hiding the visible objects leaves
        // them in place.
        ModelObjects.AddSeats(root, finished.Model);
        ModelObjects.AddSolids(root, finished.Model);
        if (area.VisibleFrom is { } bounds)
        {
            ShowFrom(root, shown, bounds);
        }
    }

    private static void ShowFrom(SceneObject root, SceneObject shown, IReadOnlyList<Bounds> from) =>
        root.Add<ShownNearby>(s => (s.VisibleFrom, s.Shown) = (from, shown));

    private void Pack(Finished[] finished)
    {
        foreach (var part in finished.SelectMany(static f => f.Meshes).Where(static m => m.Mesh.OnlyShown))
        {
            // Checked before each mesh: as soon as somebody wants the set, the remaining meshes
            // stay unpacked.
            if (_isWanted)
            {
                return;
            }

            part.Mesh.Pack();
        }
    }

    private Task<Finished[]> ModelNow()
    {
        lock (_lock)
        {
            // ModelAhead must come before the signal, since it may replace _startSignal. It takes
            // _lock again, which the same thread may do.
            _isWanted = true;
            var work = ModelAhead();
            _startSignal.TrySetResult();
            return work;
        }
    }

    private Task<Finished[]> ModelAhead()
    {
        lock (_lock)
        {
            // While modelling runs, _signLanguage is null and the task is kept; ModelInTurn itself
            // notices a change of language. Finished models with signs in another language are
            // made anew.
            if (_modelling is null || (_signLanguage is not null && _signLanguage != TranslationManager.SignLanguage))
            {
                // Continuations run asynchronously, so giving the signal under _lock doesn't start
                // the modelling on the caller's thread.
                _startSignal = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
                (_modelling, _signLanguage, _doneSteps) = (ModelInTurn(_startSignal.Task), null, 0);
                lock (QueueLock)
                {
                    _lastQueuedTask = RunAfter(_lastQueuedTask, _startSignal, _modelling);
                }
            }

            return _modelling;
        }
    }

    private async Task RunAfter(Task before, TaskCompletionSource turn, Task<Finished[]> work)
    {
        // A set that failed or was cancelled must not stop those queued after it.
        await before.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        // Has no effect if ModelNow already gave the signal or DropModels cancelled it.
        turn.TrySetResult();
        Pack(await work.ConfigureAwait(false));
    }

    private async Task<Finished[]> ModelInTurn(Task turn)
    {
        await turn.ConfigureAwait(false);
        while (true)
        {
            string language = TranslationManager.SignLanguage;
            var finished = Model();
            lock (_lock)
            {
                // The language may have changed while signs were being painted; then the result is
                // discarded and the loop models again.
                if (language == TranslationManager.SignLanguage)
                {
                    // Only the run that belongs to the current signal may record its language, not
                    // one that has been replaced.
                    _signLanguage = turn == _startSignal.Task ? language : _signLanguage;
                    return finished;
                }

                _doneSteps = 0;
            }
        }
    }

    private Finished[] Model()
    {
        var models = new Model[areas.Length];
        // Each pass ends for all areas before the next starts. Fill has to be complete before
        // Shade, so that areas can shade each other across their borders.
        ForEachArea(i => models[i] = areas[i].Draw());
        var occlusion = new Occlusion(shaded);
        ForEachArea(i => ForDrafts(models[i], occlusion.Fill));
        var finished = new Finished[areas.Length];
        ForEachArea(i =>
        {
            ForDrafts(models[i], occlusion.Shade);
            Footing.Draw(models[i]);
            if (areas[i].VisibleFrom is not null)
            {
                models[i].LightAsRoom();
            }

            finished[i] = new Finished(models[i], MeshCutter.Cut(models[i], areas[i].SquareSideMetres, isSeenFromAfar: areas[i].VisibleFrom is null));
            // Comes after cutting, which still needs the surfaces. The model itself is kept for
            // its lights, things, seats and solids.
            models[i].DropSurfaces();
        });
        Prop.FreeModels();
        return finished;
    }

    private void ForEachArea(Action<int> work) => Parallel.For(0, areas.Length, i =>
    {
        work(i);
        // Counts one step per area and pass, which is why Build divides by three times the number
        // of areas.
        Interlocked.Increment(ref _doneSteps);
    });

    private static void ForDrafts(Model model, Action<Shapes.Draft> action)
    {
        // Only surfaces with these finishes cast and show soft shadow.
        foreach (var finish in (ReadOnlySpan<Finish>)[Finish.Matte, Finish.Airy, Finish.Meadow, Finish.Paving, Finish.Boards, Finish.Linoleum, Finish.Small, Finish.Inner])
        {
            if (model.DraftOf(finish) is { } draft)
            {
                action(draft);
            }
        }
    }

    private sealed record Finished(Model Model, List<PaintedMesh> Meshes);
}
