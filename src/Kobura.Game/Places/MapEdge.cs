using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Places;

/// <summary>Who walks against the unseen border of a map, such as in the sea, reads that it goes no further.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class MapEdge : Component
{
    // Seconds from one look to the next, and until it is said again.
    private const float LookEvery = 0.4f;
    private const double Silence = 20d;

    // Metres to the border, and the part of the way that somebody gets who is held up.
    private const float Near = 1f, HeldUp = 0.2f;

    private static readonly int Solid = Layers.AllBut(AllStaticMemberVariable.Layer.NPCc, AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC);

    private Vector3 _before;
    private float _untilLook;
    private double _silentUntil;

    protected override void OnFrame(float seconds)
    {
        _untilLook -= seconds;
        if (_untilLook > 0f)
        {
            return;
        }

        _untilLook = LookEvery;
        var (at, way) = (Transform.Position, Object.Get<CharacterBody>()?.Walk ?? default);
        bool isHeldUp = way.Length() > 1f && Vector3.Distance(at, _before) < way.Length() * LookEvery * HeldUp;
        _before = at;
        if (isHeldUp && World.Time.RealNow > _silentUntil
            && World.Get<PhysicsWorld>().Raycast(at + Vector3.UnitY, Vector3.Normalize(way), out var hit, Near, Solid)
            && (hit.Collider.Object.Name == Spots.Border || hit.Collider.Object.Parent?.Name == Spots.Border))
        {
            _silentUntil = World.Time.RealNow + Silence;
            World.Interface.Notice("You can't get any further here");
        }
    }
}
