using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Foundation;
using Kobura.Game.Player;
using Kobura.Game.Resources.Registry;
using Kobura.Game.Things;

namespace Kobura.Game.Interactions;

/// <summary>Hovers above whoever made it until it is thrown; then it flies ahead and bursts into stars at the first thing or person in its way.</summary>
public sealed class EnergyBall : Component
{
    [Listed]
    private static readonly Prank Lifting = new("energy ball", Immune.Throw, 1, 0f, "An energy ball lifts you up", "floats on an energy ball");

    private const float AboveHead = 0.85f;
    private const float Speed = 9f;
    private const float Farthest = 25f;
    private const float Reach = 0.75f;

    // Cosine of how far beside the thrower's way somebody may stand to be aimed at.
    private const float Narrow = 0.93f;

    // Of the seven seconds for which the strongest would lift somebody.
    private const float Strength = 0.5f;

    private static readonly int Solid = Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc);

    private Vector3? _way;
    private float _flown;

    public SceneObject Maker { get; set; } = null!;

    public void Throw(Vector3 way) => _way ??= Vector3.Normalize(way);

    protected override void OnFrame(float seconds)
    {
        if (_way is not { } way)
        {
            Hover(seconds);
            return;
        }

        float step = Speed * seconds;
        _flown += step;
        bool hits = World.Get<PhysicsWorld>().Raycast(Transform.Position, way, out var hit, step + 0.15f, Solid);
        if (hits && Maker == Avatar.Own(World)?.Object)
        {
            QuessaStatistics.Instance.postStat(DoStats.ENERGY_COLLISION);
        }

        if (hits)
        {
            hit.Collider.Object.Get<LooseBrick>()?.KnockOut(way);
        }

        if (Touched() is { } whom)
        {
            Lift(whom);
            hits = true;
        }

        if (hits || _flown > Farthest)
        {
            ResourceContainer.Instance.Make("AISplatterItem", "getStarSplatter", Transform.Position);
            Object.Destroy();
            return;
        }

        Transform.Position += way * step;
    }

    /// <summary>At the nearest person ahead, or to the ground far ahead.</summary>
    public Vector3 Aim()
    {
        var ahead = Maker.Transform.Forward;
        var way = ahead - (Maker.Transform.Up * 0.12f);
        float nearest = Farthest / 2f;
        foreach (var it in World.Live<ThirdPersonCharacter>())
        {
            var to = it.Transform.Position + (it.Transform.Up * 0.8f) - Transform.Position;
            var flat = it.Transform.Position - Maker.Transform.Position;
            if (it.Object != Maker && flat.Length() < nearest && Vector3.Dot(Vector3.Normalize(flat), ahead) > Narrow)
            {
                (nearest, way) = (flat.Length(), to);
            }
        }

        return Vector3.Normalize(way);
    }

    /// <summary>Whoever is in its way, except who made it.</summary>
    private ThirdPersonCharacter? Touched()
    {
        foreach (var it in World.Live<ThirdPersonCharacter>())
        {
            var middle = it.Transform.Position + (it.Transform.Up * 0.8f);
            if (it.Object != Maker && (middle - Transform.Position) is var gap && gap.Length() < Reach)
            {
                return (ThirdPersonCharacter)it;
            }
        }

        return null;
    }

    /// <summary>Only players who have a rune feel its magic.</summary>
    private void Lift(ThirdPersonCharacter whom)
    {
        if (whom.Object.Get<Avatar>() is { IsOwn: true } && Runes.Total == 0)
        {
            return;
        }

        if (Lifting.Meet(whom, Maker, whom.Transform.Position - Transform.Position))
        {
            whom.getEnergyHit(Strength);
        }
    }

    private void Hover(float seconds)
    {
        if (Maker.IsDestroyed || Maker.Get<Skeleton>()?["Head"] is not { } head)
        {
            Object.Destroy();
            return;
        }

        var place = head.Position + new Vector3(0f, AboveHead + (MathF.Sin((float)World.Time.Now * 2f) * 0.04f), 0f);
        Transform.Position = Vector3.Lerp(Transform.Position, place, 1f - MathF.Exp(-seconds * 12f));
    }
}
