using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Game.Story.Photos;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

internal sealed class GameMap : IMapRecipe
{
    private static readonly Vector3 BusStopOffset = new(1.6f, 0f, -5.2f);

    private readonly Lazy<AreaSet> _areas;

    public GameMap() => _areas = new Lazy<AreaSet>(() => new AreaSet(
        new Bounds(new Vector3(Land!.Min.X, -1f, Land.Min.Y), new Vector3(Land.Max.X, 18f, Land.Max.Y)),
        [new Area("Land", Land.Draw, SquareSideMetres: 60f), .. Areas!, .. Parts.SelectMany(static p => p.Areas)]));

    public required Land Land { get; init; }

    public required IReadOnlyList<Area> Areas { get; init; }

    /// <summary>The <see cref="Land"/> must have the <see cref="PlacedPart.Level"/> of each part, so that the part stands on flat ground.</summary>
    public IReadOnlyList<PlacedPart> Parts { get; init; } = [];

    /// <summary>Places besides those of the <see cref="Parts"/>. Heights are above the land or the sea.</summary>
    public required IReadOnlyList<(string Name, string Kind, Vector3 At)> Places { get; init; }

    /// <summary>Points that players face after they teleport to a place, by the place's name. Heights are above the land or the sea.</summary>
    public IReadOnlyDictionary<string, Vector3> Landmarks { get; init; } = new Dictionary<string, Vector3>();

    public int NamedPlaceCount => Places.Count + Parts.Count;

    /// <summary>The yaw is in degrees, clockwise from north.</summary>
    public required (Vector3 At, float Yaw) Arrival { get; init; }

    public required IReadOnlyList<Vector2> Border { get; init; }

    public IReadOnlyList<(string Play, Vector3 At, float Yaw)> Gatherings { get; init; } = [];

    public Climate Climate { get; init; } = new();

    public bool HasStudents { get; init; } = true;

    /// <summary>The hour at which the map's time stands still; null if the day passes.</summary>
    public float? Hour { get; init; }

    public required string Sound { get; init; }

    public Action<Scene>? AddObjects { get; init; }

    /// <summary>Good camera views, with heights above the land or the sea. The order matters, since pictures use the views by number.</summary>
    public required IReadOnlyList<(Vector3 From, Vector3 To, float View)> Sights { get; init; }

    public IReadOnlyList<(Vector3 From, Vector3 To, float View)> Views =>
        [.. Sights.Select(s => (Above(s.From), Above(s.To), s.View))];

    public IEnumerable<float> Build(Scene scene)
    {
        foreach (float progress in BuildWithoutPeople(scene, Hour ?? 10f))
        {
            yield return progress * 0.98f;
        }

        Fence(scene.Add(Spots.BorderName));
        AddSpots(scene);
        var eye = Above(Arrival.At) + new Vector3(0f, 1.7f, 0f) - (Vector3.Transform(Vector3.UnitZ, Angles.ToRotation(0f, Arrival.Yaw, 0f)) * 4f);
        scene.Add("StandInCamera", eye, new Vector3(-4f, Arrival.Yaw, 0f)).Add<StandInCamera>();
        MapEntry.AddTo(scene);
        scene.Add("LandSound").Add<Soundscape>(s => s.Name = Sound);
        if (Hour is { } hour)
        {
            scene.Add("VisitHour").Add<VisitHour>(v => v.Hour = hour);
        }

        yield return 1f;
    }

    public void FreeModels() => _areas.Value.DropModels();

    public IEnumerable<float> BuildWithoutPeople(Scene scene, float hour)
    {
        scene.Add("Climate").Add<ClimateZone>(z => (z.Climate, z.StartHour) = (Climate, hour));
        foreach (float progress in _areas.Value.Build(scene))
        {
            yield return progress;
        }

        scene.Add("Ground").Add<MeshCollider>(c => c.Mesh = Land.Surface());
        foreach (var part in Parts)
        {
            part.Enliven(scene);
        }

        AddObjects?.Invoke(scene);
    }

    private Vector3 Above(Vector3 at) => at with { Y = MathF.Max(0f, Land.GroundAt(at.X, at.Z).Y) + at.Y };

    private void AddSpots(Scene scene)
    {
        var places = Places.Concat(Parts.Select(static p => p.Place)).Select(p => (p.Name, p.Kind, Above(p.At))).ToArray();
        var sights = Landmarks.Concat(Parts.Where(static p => p.Sight is not null).Select(static p => KeyValuePair.Create(p.Place.Name, p.Sight!.Value)));
        Spots.AddPlaces(scene, places, sights.ToDictionary(static s => s.Key, s => Above(s.Value)));
        PhotoSpot.AddTo(scene, Above);
        var start = Above(Arrival.At);
        Spots.AddStarts(
            scene, start, Arrival.Yaw,
            [start, .. new Vector3[] { new(-1.2f, 0f, 1f), new(1.2f, 0f, 1f), new(-1.2f, 0f, -1f), new(1.2f, 0f, -1f) }.Select(by => Above(Arrival.At + by))]);
        Spots.AddPath(scene, "Outside", [.. places.Select(static p => p.Item3)]);
        foreach (var (play, at, yaw) in Gatherings)
        {
            Gathering.AddTo(scene, play, Above(at), yaw);
        }

        scene.Add("Residents").Add<Residents>(s => (s.ArrivalPlace, s.DefaultFavouritePlace, s.HasOnlyCompanions) = (start, places[0].Item3, !HasStudents));
        var halt = scene.Add("BusHalt", Above(Arrival.At + Vector3.Transform(BusStopOffset, Angles.ToRotation(0f, Arrival.Yaw, 0f))), new Vector3(0f, Arrival.Yaw + 180f, 0f));
        BusStop.Sign.Build(halt);
        halt.Add<BusHalt>();
    }

    private void Fence(SceneObject border)
    {
        for (int i = 0; i < Border.Count; i++)
        {
            var (a, b) = (Border[i], Border[(i + 1) % Border.Count]);
            var way = new Vector3(b.X - a.X, 0f, b.Y - a.Y);

            // The border reaches far down, so that nobody can dive below it.
            var piece = border.AddChild("Piece", new Vector3(a.X + b.X, 16f, a.Y + b.Y) / 2f);
            piece.Transform.LocalRotation = Angles.Look(way);
            piece.Add<BoxCollider>(c => c.Size = new Vector3(0.4f, 32f, way.Length() + 0.4f));
        }
    }
}
