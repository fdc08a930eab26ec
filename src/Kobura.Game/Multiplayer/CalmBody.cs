using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Island;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Game.Rides;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Things;

namespace Kobura.Game.Multiplayer;

/// <summary>
/// Shows the poses and sizes that another player's game sends for a body. Usually a change shows at once. While <see cref="HoldsBackChanges"/> is
/// true, changes that follow each other quickly wait until the body is calm, and only the last one shows.
/// </summary>
[PartOf(Home.Avatar)]
public sealed class CalmBody : Component
{
    // For a body of the usual size.
    private const float NearPersonMetres = 1.1f, TouchMetres = 0.7f;

    private const double CalmSeconds = 3d;

    private readonly Dictionary<string, Action?> _changes = [];
    private double _changedAt = double.NegativeInfinity;

    /// <param name="reach">Metres by which the body reaches out further than a person's.</param>
    public static bool IsNearSomebody(SceneObject it, float reach = 0f, float personMetres = NearPersonMetres)
    {
        var (world, place, size) = (it.World, it.Transform.Position, MathF.Max(1f, it.Transform.WorldScale.Y));
        reach += it.Get<Carrier>()?.HalfLength ?? 0f;
        float doll = reach + (TouchMetres * size);
        return world.Live<Person>().Any(p => p.Object != it && IsWithin(p.Transform.Position, reach + (personMetres * size)))
            || world.Live<Puppet>().Any(p => p.Object != it && IsWithin(p.Transform.Position, doll))
            || world.Live<PracticeDummy>().Any(d => IsWithin(((PracticeDummy)d).Middle, doll))
            || (it.Get<Rider>()?.Carrier is null
                && world.Live<Animal>().Any(a => !IsPartOf(a.Object, it) && a.Object.Get<Monster>() is null && IsWithin(a.Transform.Position, doll + HalfLengthOf((Animal)a))));

        bool IsWithin(Vector3 other, float metres) => Vector3.DistanceSquared(other, place) < metres * metres;
    }

    public static bool Touches(SceneObject it) => IsNearSomebody(it, personMetres: TouchMetres);

    public static bool HoldsBackChanges(SceneObject it) => IsNearSomebody(it) || (it.Get<Skeleton>() is { } bones && HandsAtHips.Has(bones));

    public void Change(string kind, Action show)
    {
        double before = _changedAt;
        _changedAt = World.Time.Now;
        bool waits = _changes.ContainsKey(kind) && _changedAt < before + CalmSeconds && HoldsBackChanges(Object);
        _changes[kind] = waits ? show : null;
        if (!waits)
        {
            show();
        }
    }

    protected override void OnFrame(float seconds)
    {
        if (_changes.Values.Any(static c => c is not null) && (World.Time.Now > _changedAt + CalmSeconds || !HoldsBackChanges(Object)))
        {
            foreach (var (kind, show) in _changes.ToArray())
            {
                _changes[kind] = null;
                show?.Invoke();
            }
        }
    }

    private static float HalfLengthOf(Animal animal) =>
        animal.Object.Get<Carrier>()?.HalfLength ?? (animal.HasBody ? MathF.Max(animal.Bounds.Size.X, animal.Bounds.Size.Z) / 2f : 0f);

    private static bool IsPartOf(SceneObject? part, SceneObject whole)
    {
        while (part is not null && part != whole)
        {
            part = part.Parent;
        }

        return part is not null;
    }
}
