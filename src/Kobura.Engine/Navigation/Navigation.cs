using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// Finds the ground on which people can walk: all solid scenery with enough room above it. A worker thread
/// surveys the ground, and repeats this where scenery changes. Without a window a survey takes
/// effect a fixed time after its start, so that every run gives the same result.
/// </summary>
public sealed partial class Navigation : WorldSystem
{
    private const double LeastSurveySeconds = 0.5;

    private readonly NavSearch _search = new();
    private readonly List<Bounds> _changed = [];
    private bool _isAllChanged = true;
    private NavMesh? _mesh;
    private Task<NavMesh>? _survey;
    private double _surveyEnds;

    /// <summary>Whether the first survey is done. A question about the ground that is asked earlier waits for it.</summary>
    public bool IsReady => _mesh is not null;

    public int Version { get; private set; }

    /// <summary>Surveys all the ground or a part again. Needed only when a <see cref="NavArea"/> or <see cref="NavLink"/> has changed.</summary>
    public void Rebuild(Bounds? part = null)
    {
        if (part is null)
        {
            _isAllChanged = true;
        }
        else if (!_isAllChanged)
        {
            _changed.Add(part.Value);
        }
    }

    public bool NearestPoint(Vector3 point, out Vector3 found, float distance = 3f, int areas = -1)
    {
        var spot = Mesh().Nearest(point, distance, areas);
        found = spot?.Position ?? point;
        return spot is not null;
    }

    public bool RandomPoint(Vector3 center, float radius, out Vector3 found, int areas = -1)
    {
        var mesh = Mesh();
        found = center;
        if (mesh.Nearest(center, 3f, areas) is not { } start)
        {
            return false;
        }

        for (int i = 0; i < 20; i++)
        {
            float away = radius * MathF.Sqrt(World.Random.NextSingle());
            var (sin, cos) = MathF.SinCos(World.Random.NextSingle() * MathF.Tau);
            var at = start.Position + new Vector3(sin * away, 0f, cos * away);
            if (mesh.Nearest(at, 2f, areas) is { } spot && mesh.IslandOf(spot.Rect) == mesh.IslandOf(start.Rect)
                && Vector3.Distance(spot.Position, start.Position) <= radius)
            {
                found = spot.Position;
                return true;
            }
        }

        return false;
    }

    /// <param name="distance">Metres within which each place must have ground.</param>
    public bool AreConnected(Vector3 one, Vector3 other, float distance = 3f)
    {
        var mesh = Mesh();
        return mesh.Nearest(one, distance, -1) is { } a && mesh.Nearest(other, distance, -1) is { } b && mesh.IslandOf(a.Rect) == mesh.IslandOf(b.Rect);
    }

    /// <summary>Adds the path's corners to the list. The end is one of them, the start isn't.</summary>
    public NavPathState FindPath(Vector3 from, Vector3 to, List<NavCorner> corners, int areas = -1)
    {
        var mesh = Mesh();
        if (mesh.Nearest(from, 3f, -1) is not { } start || mesh.Nearest(to, 3f, areas) is not { } goal)
        {
            return NavPathState.Missing;
        }

        return _search.Find(mesh, start, goal, areas, corners) ? NavPathState.Complete : NavPathState.Partial;
    }

    protected internal override void OnAdded()
    {
        World.Get<PhysicsWorld>().SceneryChanged += Rebuild;
        World.SceneEntered += ForgetOldScene;
    }

    protected internal override void OnRemoved()
    {
        World.Get<PhysicsWorld>().SceneryChanged -= Rebuild;
        World.SceneEntered -= ForgetOldScene;
    }

    protected internal override void OnFrame(float seconds)
    {
        // With a window, frames don't wait for a late survey, and the first one takes effect as soon as it is done.
        bool isDue = World.Time.Now >= _surveyEnds;
        if (_survey is not null && (World.Get<Graphics>().HasWindow ? _survey.IsCompleted && (isDue || _mesh is null) : isDue))
        {
            UseSurvey();
        }

        if (_survey is null && (_isAllChanged || _changed.Count > 0))
        {
            Survey();
        }

        MoveAgents(seconds);
    }

    private void Rebuild(Bounds part) => Rebuild((Bounds?)part);

    private void ForgetOldScene(Scene scene)
    {
        _mesh = null;
        _survey = null;
        _isAllChanged = true;
    }

    private void Survey()
    {
        World.Get<PhysicsWorld>().PlaceNew();
        var build = new NavBuild(World, _isAllChanged ? null : [.. _changed]);
        var old = _mesh;
        _isAllChanged = false;
        _changed.Clear();
        _surveyEnds = World.Time.Now + LeastSurveySeconds;

        // A thread of its own, because those of the pool are busy at the start of a scene.
        _survey = Task.Factory.StartNew(() => build.Run(old), CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);
    }

    private void UseSurvey()
    {
        try
        {
            _mesh = _survey!.GetAwaiter().GetResult();
        }
        catch (Exception e)
        {
            World.Log.Error("The ground could not be surveyed", e);
            _mesh ??= new NavMesh([], []);
        }

        _survey = null;
        Version++;
    }

    private NavMesh Mesh()
    {
        if (_mesh is null)
        {
            if (_survey is null)
            {
                Survey();
            }

            UseSurvey();
        }

        return _mesh!;
    }
}
