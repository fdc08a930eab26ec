using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Multiplayer.Students;

namespace Kobura.Game.Combat;

/// <summary>
/// A shot of a player's met somebody or something that the room shares. Whoever decides about those it met drops what can't be: through
/// a wall, or stronger than the blaster in that player's hands.
/// </summary>
/// <param name="Whom">Numbers of the networked objects.</param>
/// <param name="Parts">What exactly it met of each; empty for all of it.</param>
/// <param name="Strengths">Points of life.</param>
/// <param name="Cuts">See <see cref="Hit.Cuts"/>.</param>
[Deed("hit with paint", Every = 0.1f)]
public sealed record HitWithPaint(int[] Whom, string[] Parts, int[] Strengths, bool Cuts) : RoomDeed
{
    /// <summary>Lets each take what met them, here and in the games that decide about them.</summary>
    public static void Tell(World world, SceneObject shooter, IReadOnlyList<Shot> shots, bool cuts)
    {
        List<(int Whom, string Part, int Strength)> shared = [];
        foreach (var (met, life, strength) in shots)
        {
            // Who can't be hit by somebody, as they have hidden them, doesn't hit them either.
            if (life is null || life.IsDestroyed || life.Object == shooter || Prank.IsForbidden(life.Object))
            {
                continue;
            }

            if (world.Room is not null && NumberOf(life) is { } number)
            {
                shared.Add((number, met!.Object == life.Object ? "" : met.Object.Name, strength));
            }
            else
            {
                life.Take(new Hit(strength, shooter) { Part = met, Tickles = true, Cuts = cuts });
            }
        }

        if (shared.Count > 0)
        {
            world.Do(new HitWithPaint([.. shared.Select(static s => s.Whom)], [.. shared.Select(static s => s.Part)], [.. shared.Select(static s => s.Strength)], cuts));
        }
    }

    public override void Happen(Doer by)
    {
        if (by.Avatar?.Object is not { } shooter || Whom is null || Parts?.Length != Whom.Length || Strengths?.Length != Whom.Length)
        {
            return;
        }

        int strongest = shooter.Get<Trigger>() is { IsUp: true } && shooter.Get<ToolBelt>()?.InHand?.Barrel is { } barrel ? barrel.Strongest : 0;

        // Whoever fights at a player's side shoots in their name.
        strongest = by.World.All<HeldBlaster>().Any(static b => b.IsThere) ? Math.Max(strongest, Recruit.Strongest) : strongest;
        for (int i = 0; i < Whom.Length; i++)
        {
            if (LifeOf(by.World, Whom[i]) is not { } life || (!by.IsMe && (Strengths[i] > strongest || Whom.Length > Barrel.MostBeams || !IsInSight(shooter, life))))
            {
                continue;
            }

            if (!by.IsMe)
            {
                shooter.Get<Trigger>()?.Meet(life.Transform);
            }

            string part = Parts[i] ?? "";
            life.Take(new Hit(Strengths[i], shooter)
            {
                Part = part.Length == 0 ? null : life.Object.AllBelow<Collider>().FirstOrDefault(c => c.Object.Name == part), Tickles = true, Cuts = Cuts,
            });
        }
    }

    /// <summary>Seen from whom it met: a ray doesn't see the block in which another game may have its player stand.</summary>
    private static bool IsInSight(SceneObject shooter, Life life)
    {
        var up = new Vector3(0f, 0.9f, 0f);
        var (from, to) = (life.Transform.Position + up, shooter.Transform.Position + up);
        return !shooter.World.Get<PhysicsWorld>().Raycast(from, to - from, out var hit, Vector3.Distance(from, to)) || Life.Of(hit.Collider) is not null;
    }

    private static int? NumberOf(Life life)
    {
        if (life.Object.Get<NetView>() is { } view)
        {
            return view.Id;
        }

        foreach (var it in life.World.Live<SharedStudent>())
        {
            if (it is SharedStudent student && student.Student == life.Object)
            {
                return student.View.Id;
            }
        }

        return null;
    }

    private static Life? LifeOf(World world, int number) =>
        world.First<RoomWorld>()?.Find(number)?.Object is not { } it ? null
            : it.Get<SharedStudent>() is { } shared ? shared.Student is { } student ? Life.Of(student) : null
            : Life.Of(it);
}
