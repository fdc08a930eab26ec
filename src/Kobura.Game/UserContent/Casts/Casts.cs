/*
 * Takes snapshots of the students who pose in a world and lets students take up such a snapshot
 * again. Now builds a CastRecord from the models that are on; Load runs Place as a routine over
 * many frames, which lets the present posers go, calls the recorded students one after another and
 * gives each to Show. _saved is the last snapshot known to be stored, and Unkept compares the
 * present group with it, so whoever stores a scene must call NoteKept afterwards.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Npc;
using Kobura.Game.Poses;
using Kobura.Stage.People;

namespace Kobura.Game.UserContent.Casts;

/// <summary>Records the poses of a group of students, and lets students take them again.</summary>
public sealed class Casts : WorldSystem
{
    /// <summary>
    /// Limit for each student, not for the group: Place waits for them in turn, so 15 who are all
    /// late take about 120 seconds.
    /// </summary>
    private const float MostArrivalSeconds = 8f;

    /// <summary>
    /// The running Place, or null after it has finished. Load needs it to end an earlier run, which
    /// would otherwise go on calling its own students into the new scene.
    /// </summary>
    private Routine? _loading;

    private CastRecord? _saved;

    /// <summary>
    /// False only for a guest in a room. Load doesn't check this itself, so callers must.
    /// </summary>
    public bool MayLoad => World.Room is not { Room: not null, IsMaster: false };

    /// <summary>The students who pose now; null for none.</summary>
    public CastRecord? Now()
    {
        // The cap matches CastRecord.IsWhole, which refuses larger groups; a 16th poser is left
        // out.
        var girls = World.All<PhotoModel>().Where(static m => m.IsOn).Take(CastRecord.MostStudents).Select(Record).ToList();
        return girls.Count == 0 ? null : new CastRecord { jsonJSONSaveNPCs = girls, MAP_ID = World.First<Worlds.WorldLook>()?.Number is > 0 and var number ? number : -1 };
    }

    /// <summary>
    /// The present group if it isn't saved; null otherwise. A single student doesn't count, as the player can easily ask her again.
    /// </summary>
    public CastRecord? Unkept => Now() is { jsonJSONSaveNPCs.Count: > 1 } now && !AreSame(now, _saved) ? now : null;

    public bool IsUnkept => Unkept is not null;

    public void NoteKept() => _saved = Now();

    /// <param name="done">Called with the number of students in place.</param>
    public void Load(CastRecord cast, Action<int> done)
    {
        _loading?.Stop();
        _loading = World.Routines.Start(Place(cast, done));
    }

    private static CastRecord.Girl Record(PhotoModel model)
    {
        var (name, at) = (model.Object.Name, model.Transform);
        // A still student gets a pose and an empty movement, a moving one gets no pose and -1.
        // Show depends on this, as it looks at the pose first.
        return new CastRecord.Girl
        {
            key = SchoolPeople.Find(name)?.Key ?? name.Replace(' ', '_'),
            scale = new(model.Size, model.Size, model.Size),
            pos = Triple(at.Position),
            rot = Triple(at.WorldAngles),
            customPoseID = model.IsStill ? model.PoseId : -1,
            customAnimeKey = model.IsStill ? "" : model.Movement,
            pose = model.IsStill ? KeptPose.Of(model.Object.GetOrAdd<PoseEditor>()) : null,
        };
    }

    private IEnumerable<Wait> Place(CastRecord cast, Action<int> done)
    {
        foreach (var model in World.All<PhotoModel>().Where(static m => m.IsOn))
        {
            model.LetGo();
        }

        yield return Wait.Frame;
        int count = 0;
        foreach (var girl in cast.jsonJSONSaveNPCs)
        {
            // A key that no student has is passed over, so the count given to done can be lower
            // than the number recorded.
            if (SchoolPeople.All.FirstOrDefault(p => p.Key == girl.key) is not { } who)
            {
                continue;
            }

            World.First<Residents>()?.Call(who.Name, Vector(girl.pos));
            yield return Wait.Frame;
            if (World.All<Mind>().FirstOrDefault(m => m.Object.Name == who.Name)?.Object.GetOrAdd<PhotoModel>() is not { } model || !model.Begin())
            {
                continue;
            }

            double end = World.Time.Now + MostArrivalSeconds;
            // Being late doesn't exclude her: if she is still on after the wait, Show puts her
            // straight into her place.
            yield return Wait.Until(() => model.IsDestroyed || model.IsReady || World.Time.Now > end);
            if (!model.IsDestroyed && model.IsOn)
            {
                count++;
                Show(girl, model);
            }
        }

        _loading = null;
        // Comes before done, so that a scene just loaded already counts as kept when the caller
        // hears of it.
        NoteKept();
        done(count);
    }

    private static void Show(CastRecord.Girl girl, PhotoModel model)
    {
        // Only the turn about the vertical axis is used, and below only scale.x, as Record writes
        // the same size three times.
        model.Transform.SetPositionAndRotation(Vector(girl.pos), Angles.ToRotation(0f, girl.rot.y, 0f));
        model.Size = girl.scale.x;
        if (girl.pose is { } pose)
        {
            // A pose recorded with -1 is passed on as 0, the number for a pose outside the
            // library.
            model.Take(pose, Math.Max(0, girl.customPoseID));
        }
        else if (Movements.Names.Contains(girl.customAnimeKey))
        {
            model.Play(girl.customAnimeKey);
        }
        else
        {
            model.Rest();
        }
    }

    /// <summary>
    /// The counts must match because IsPartOf looks one way only: two students out of a saved three
    /// are a part, but not the same scene.
    /// </summary>
    private static bool AreSame(CastRecord a, CastRecord? b) => a.jsonJSONSaveNPCs.Count == b?.jsonJSONSaveNPCs.Count && IsPartOf(a, b);

    internal static bool IsPartOf(CastRecord scene, CastRecord? whole) =>
        whole is not null && scene.jsonJSONSaveNPCs.TrueForAll(g => whole.jsonJSONSaveNPCs.Exists(k => IsSame(g, k)));

    /// <summary>
    /// Small drift doesn't make a scene new: 5 cm aside still matches, 10 cm doesn't. Joints are
    /// taken from a's pose only.
    /// </summary>
    private static bool IsSame(CastRecord.Girl a, CastRecord.Girl b) =>
        (a.key, a.customPoseID, a.customAnimeKey) == (b.key, b.customPoseID, b.customAnimeKey)
        && Vector3.Distance(Vector(a.pos), Vector(b.pos)) < 0.1f && MathF.Abs(Angles.Difference(a.rot.y, b.rot.y)) < 3f && MathF.Abs(a.scale.x - b.scale.x) < 0.02f
        && (a.pose is null ? b.pose is null : b.pose is not null && a.pose.Known().All(k => Vector3.Distance(k.Angles, b.pose.AnglesOf(k.Joint)) < 2f));

    private static CastRecord.Triple Triple(Vector3 v) => new(v.X, v.Y, v.Z);

    private static Vector3 Vector(CastRecord.Triple t) => new(t.x, t.y, t.z);
}
