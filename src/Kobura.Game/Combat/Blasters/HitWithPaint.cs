/*
 * Gives the targets of a paint shot their hits. HitTargets sends those with a number in the room
 * as one deed and hits the rest directly. Happen finds each life again by its number and applies
 * the hit. Since only numbers travel, LifeOf must undo what NumberOf does, and a change to one
 * needs the same change in the other.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Multiplayer.Students;

namespace Kobura.Game.Combat;

/// <param name="Whom">Numbers of the networked objects.</param>
/// <param name="Parts">Name of the part that was hit on each target; empty for the whole target.</param>
[Deed("hit with paint", PauseSeconds = 0.1f)]
public sealed record HitWithPaint(int[] Whom, string[] Parts, int[] Strengths, bool Cuts) : RoomDeed
{
    public static void HitTargets(World world, SceneObject shooter, IReadOnlyList<Shot> shots, bool cuts)
    {
        List<(int Whom, string Part, int Strength)> shared = [];
        foreach (var (met, life, strength) in shots)
        {
            if (life is null || life.IsDestroyed || life.Object == shooter || Prank.IsForbidden(life.Object))
            {
                continue;
            }

            if (world.Room is not null && NumberOf(life) is { } number)
            {
                // An empty name stands for the whole target, and Happen turns it back into a hit
                // without a part.
                shared.Add((number, met!.Object == life.Object ? "" : met.Object.Name, strength));
            }
            else
            {
                life.Take(new Hit(strength, shooter) { Part = met, Tickles = true, Cuts = cuts });
            }
        }

        // All beams go out in one deed; sent singly, they would follow each other faster than its
        // PauseSeconds of 0.1.
        if (shared.Count > 0)
        {
            world.Do(new HitWithPaint([.. shared.Select(static s => s.Whom)], [.. shared.Select(static s => s.Part)], [.. shared.Select(static s => s.Strength)], cuts));
        }
    }

    public override void Happen(Doer by)
    {
        // The three arrays are read with the same index, so a deed with a missing array or unequal
        // lengths is dropped whole.
        if (by.Avatar?.Object is not { } shooter || Whom is null || Parts?.Length != Whom.Length || Strengths?.Length != Whom.Length)
        {
            return;
        }

        for (int i = 0; i < Whom.Length; i++)
        {
            // A number that isn't found here is passed over, and the other targets still take
            // their hits.
            if (LifeOf(by.World, Whom[i]) is not { } life)
            {
                continue;
            }

            if (!by.IsMe)
            {
                shooter.Get<Trigger>()?.RememberTarget(life.Transform);
            }

            // A null entry counts as the whole target. A name that no collider bears also leaves
            // Part null, and the hit still counts.
            string part = Parts[i] ?? "";
            life.Take(new Hit(Strengths[i], shooter)
            {
                Part = part.Length == 0 ? null : life.Object.AllBelow<Collider>().FirstOrDefault(c => c.Object.Name == part), Tickles = true, Cuts = Cuts,
            });
        }
    }

    private static int? NumberOf(Life life)
    {
        if (life.Object.Get<NetView>() is { } view)
        {
            return view.Id;
        }

        // A life without a NetView can still be a shared student; the number is then that of the
        // SharedStudent which refers to it.
        foreach (var it in life.World.Live<SharedStudent>())
        {
            if (it is SharedStudent student && student.Student == life.Object)
            {
                return student.View.Id;
            }
        }

        return null;
    }

    /// <summary>
    /// For a SharedStudent the life is that of its student, or null while it has none; the shared
    /// object itself is never hit instead.
    /// </summary>
    private static Life? LifeOf(World world, int number) =>
        world.First<RoomWorld>()?.Find(number)?.Object is not { } it ? null
            : it.Get<SharedStudent>() is { } shared ? shared.Student is { } student ? Life.Of(student) : null
            : Life.Of(it);
}
