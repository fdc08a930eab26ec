using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Player;
using Kobura.Game.Resources.Registry;
using Kobura.Game.Things;

namespace Kobura.Game.Interactions;

/// <summary>Hovers above whoever made it until it is thrown; then it flies ahead and bursts into stars at the first thing in its way.</summary>
public sealed class EnergyBall : Component
{
    private const float AboveHead = 0.55f;
    private const float Speed = 9f;
    private const float Farthest = 25f;

    private static readonly int Solid = Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc);

    private Vector3? _way;
    private float _flown;

    public SceneObject Maker { get; set; } = null!;

    public void Throw() => _way ??= Maker.Transform.Forward;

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
        if (hits && Maker == UIOptions.Instance.targetPlayer)
        {
            QuessaStatistics.Instance.postStat(DoStats.ENERGY_COLLISION);
        }

        if (hits)
        {
            hit.Collider.Object.Get<LooseBrick>()?.KnockOut(way);
        }

        if (hits || _flown > Farthest)
        {
            ResourceContainer.Instance.Make("AISplatterItem", "getStarSplatter", Transform.Position);
            Object.Destroy();
            return;
        }

        Transform.Position += way * step;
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
