/*
 * Leaves paint spots on the fixed surfaces of a map and cleans them up. Hit looks for a surface
 * along the way of the hit and then straight down, while Drip looks down only; both end in Leave,
 * which places the spot, notes its painter and removes the oldest spots above the player's limit.
 * Wipe and RemoveAllOf destroy spots but leave their entries in the queue, so code that reads the
 * queue skips destroyed ones.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Social;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;

namespace Kobura.Game.Places;

/// <summary>The paint spots that playful hits leave in a map.</summary>
public sealed class Splashes : Component
{
    private const int SpotVariants = 8;

    private const float FlightMetres = 4f;

    private const float StepPastHitMetres = 0.005f;

    /// <summary>
    /// The casts use the inverse of this mask, so paint flies through people and lands behind them.
    /// </summary>
    private const int PeopleLayers = (1 << AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC) | (1 << AllStaticMemberVariable.Layer.NPCc);

    // "By" is the painter's account; 0 without one.
    private readonly Queue<(SceneObject It, long By)> _spots = new();

    public int Count => _spots.Count(static s => !s.It.IsDestroyed);

    /// <summary>
    /// Creates the component on first use, so callers need no setup and a world keeps a single
    /// queue.
    /// </summary>
    public static Splashes Of(World world) => world.First<Splashes>() ?? world.Create("Splashes").Add<Splashes>();

    /// <summary>The default colour is random.</summary>
    public void Hit(Vector3 at, Vector3 way, Color? color = null)
    {
        ResourceContainer.Instance.Make("AISplatterItem", "getBloodSmoke", at)?.Destroy(2f);
        AudioManagerArchive.Instance.playRandomPaintSoundAt(at);
        if (FindSurface(at, Vector3.Normalize(way), out var hit) || FindSurface(at, -Vector3.UnitY, out hit))
        {
            Leave(hit, color);
        }
    }

    /// <summary>Passes over loose and breakable things. Paint on them would hang in the air once they are gone.</summary>
    private bool FindSurface(Vector3 from, Vector3 way, out CastHit hit)
    {
        float left = FlightMetres;
        while (World.Get<PhysicsWorld>().Raycast(from, way, out hit, left, ~PeopleLayers))
        {
            if (hit.Collider.Body is null && hit.Object.GetAbove<Life>() is null)
            {
                return true;
            }

            // Needs a unit vector as the way. A loose thing at 1.5 m leaves 4 - 1.505 = 2.495 m of
            // flight, and the next cast starts 5 mm past the hit, so that it does not stop at the
            // same point again.
            left -= hit.Distance + StepPastHitMetres;
            from = hit.Point + (way * StepPastHitMetres);
        }

        return false;
    }

    public void Drip(Vector3 from, float reach, Color color)
    {
        if (World.Get<PhysicsWorld>().Raycast(from, -Vector3.UnitY, out var hit, reach, ~PeopleLayers))
        {
            Leave(hit, color);
        }
    }

    public int Wipe(Vector3 hand)
    {
        var sponge = SaveGame.Instance.newJSON.jsonMiyaneKoburaStats;
        // The root makes the wiped area, not the reach, grow evenly with the range: 65 reaches 1 m
        // and 260 reaches 2 m.
        return Wipe(hand, MathF.Sqrt(sponge.miyanesSpongeRange / 65f), sponge.miyanesSpongeEffect + 7);
    }

    public int Wipe(Vector3 hand, float reach, int most)
    {
        // The queue is in order of painting, so the oldest spots in reach go first when there are
        // more than the hand can take.
        var wiped = _spots.Select(static s => s.It).Where(s => !s.IsDestroyed && Vector3.Distance(s.Transform.Position, hand) < reach).Take(most).ToArray();
        foreach (var spot in wiped)
        {
            // Delays of 0.1 to 3.5 seconds let the spots vanish one by one.
            spot.Destroy(0.1f + (World.Random.NextSingle() * 3.4f));
        }

        return wiped.Length;
    }

    internal void RemoveAllOf(long account)
    {
        foreach (var (spot, _) in _spots.Where(s => s.By == account && !s.It.IsDestroyed))
        {
            spot.Destroy();
        }
    }

    /// <summary>Whether a collider of this size is a wall. Paint on the colliders of other things would hang in the air beside the things.</summary>
    private static bool IsWall(Vector3 size) => size.Y > 1.5f && MathF.Min(size.X, size.Z) < 0.5f && MathF.Max(size.X, size.Z) > 0.9f;

    private void Leave(CastHit hit, Color? color)
    {
        var normal = hit.Normal;
        var config = SaveGame.Instance.newJSON.jsonConfig;
        int most = config.MAX_SPLATTER_AMMOUNT;
        string shape = config.hasRoundSplashes ? "ROUND_DECAL" : "AI_BLOOD_DECAL";
        // A limit of 0 makes no new spot, but the loop at the end still runs and clears the old
        // ones.
        if (most > 0 && ResourceContainer.Instance.Make("AIBloodDecals", $"{shape}_0{World.Random.Next(SpotVariants)}", hit.Point) is { } spot)
        {
            // The spot's up direction leads away from the surface.
            var aside = Vector3.Cross(normal, MathF.Abs(normal.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY);
            // The cross product above needs a direction that is not parallel to the normal, hence
            // the X axis for floors and ceilings. The random turn about the normal makes the eight
            // variants look less alike.
            var turn = Quaternion.CreateFromAxisAngle(normal, World.Random.NextSingle() * MathF.Tau);
            spot.Transform.Rotation = turn * Angles.Look(Vector3.Normalize(aside), normal);
            spot.Tag = AllStaticMemberVariable.Tag.AI_BLOOD;
            if (spot.GetBelow<Decal>() is { } decal)
            {
                // A box of 3 by 2.5 by 0.2 m counts as a wall; a table or a crate 1 m high does
                // not.
                decal.Wall = hit.Collider is BoxCollider box && IsWall(box.Size) ? box : null;
                decal.Material.Tint = color ?? decal.Material.Tint;
            }

            _spots.Enqueue((spot, World.Acting?.GetAbove<NetView>()?.Owner?.Account ?? 0));
        }

        // A lowered limit takes effect here, at the next spot. Wiped spots count until their
        // entries reach the front of the queue.
        while (_spots.Count > Math.Max(0, most))
        {
            _spots.Dequeue().It.Destroy();
        }
    }
}
