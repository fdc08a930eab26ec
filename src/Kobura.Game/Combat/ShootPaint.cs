using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interface;
using Kobura.Game.Multiplayer;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Player;

namespace Kobura.Game.Combat;

/// <summary>
/// Paint flies where a player looks, and whoever it meets finds it funny. Each game finds out by itself whom it meets there, so
/// that nobody is hit who saw it miss.
/// </summary>
/// <param name="Paint">Number of the <see cref="PaintKind"/>; any other for plain paint.</param>
[Deed("shoot paint", Every = 0.4f, Reach = 2f)]
public sealed record ShootPaint(Vector3 From, Vector3 Way, int Paint) : RoomDeed
{
    public const int Plain = -1;

    private const float Farthest = 60f;

    private Color? Color => (PaintKind)Paint switch
    {
        PaintKind.Power => Engine.Color.FromHex("#F6FF00"),
        PaintKind.Fire => Engine.Color.FromHex("#FF7A3C"),
        PaintKind.Shock => Engine.Color.FromHex("#55DEFF"),
        _ => null,
    };

    public override Vector3? Where(World world) => From;

    public override void Happen(Doer by)
    {
        if (by.Avatar?.Object is not { } shooter || Way.Length() is not (> 0.9f and < 1.1f))
        {
            return;
        }

        if (shooter.Get<ToolBelt>()?.InHand is { } tool)
        {
            AudioManagerArchive.Instance.PlayAt(tool.Sound, From);
        }

        if (!by.World.Get<PhysicsWorld>().Raycast(From + (Way * 0.5f), Way, out var hit, Farthest))
        {
            return;
        }

        bool isStrong = (PaintKind)Paint == PaintKind.Power;
        Splashes.Of(by.World).Hit(hit.Point - (Way * 0.05f), Way, Color);
        hit.Collider.Body?.AddImpulse(Way * (isStrong ? 4f : 1.5f), hit.Point);
        if (hit.Collider.Object != shooter)
        {
            Life.Of(hit.Collider)?.Take(new Hit(isStrong ? 6 : by.World.Random.Next(3, 7), shooter) { Part = hit.Collider, Tickles = true });
        }
    }
}
