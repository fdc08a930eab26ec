using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>
/// A planet so small that one walks all the way round it: players stand upright on it everywhere and fall towards its middle. Of several planets the one
/// whose ground is nearest pulls.
/// </summary>
public sealed class PlanetScript : Component
{
    /// <summary>Metres a second, gained each second; less than 0 pulls.</summary>
    public float gravity { get; set; } = -9.81f;

    /// <summary>Metres from its middle to its ground.</summary>
    public float Radius { get; set; } = 10f;

    /// <summary>How far from its ground it pulls.</summary>
    public float Reach { get; set; } = 12f;

    /// <summary>Pulls a body; nothing happens to one that is right in the middle.</summary>
    public void Attract(CharacterBody player)
    {
        var way = player.Transform.Position - Transform.Position;
        if (way.LengthSquared() > 1e-6f)
        {
            player.Gravity = Vector3.Normalize(way) * gravity;
        }
    }

    protected override void OnPhysicsStep(float seconds)
    {
        if (UIOptions.Instance.thirdPersonCharacter is { m_Flying: false, m_Capsule: { } body } && Height(body) is var height && height < Reach && IsNearest(body, height))
        {
            Attract(body);
        }
    }

    private float Height(CharacterBody body) => Vector3.Distance(body.Transform.Position, Transform.Position) - Radius;

    private bool IsNearest(CharacterBody body, float height)
    {
        var all = World.Live<PlanetScript>();
        for (int i = 0; i < all.Count; i++)
        {
            if (all[i] != this && ((PlanetScript)all[i]).Height(body) < height)
            {
                return false;
            }
        }

        return true;
    }
}
