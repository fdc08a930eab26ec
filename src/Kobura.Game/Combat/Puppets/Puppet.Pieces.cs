/*
 * Takes the puppet apart: which pieces it has, which ones a blow costs and how it disappears.
 * Build hangs the visible pieces and the boxes that shots meet on the bones. Weaken asks
 * DrawLostPieces what falls and hands each piece to Drop, the one method that sets bits in
 * _missingPieceBits; Has, IsThere and IsCrawling all read from those bits. FallToPieces drops the
 * rest and removes the object.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Stage;

namespace Kobura.Game.Combat;

public sealed partial class Puppet
{
    private const float PieceMetresPerSecond = 3.5f;

    private const float PieceSeconds = 20f;

    /// <summary>
    /// A piece's index here is also its bit in _missingPieceBits. Those bits go to other games, so
    /// the order must be the same in all of them, and 32 pieces are the most that fit.
    /// </summary>
    private static readonly string[] Names = [.. PuppetShape.Pieces.Select(static p => p.Name)];

    private readonly SceneObject[] _pieces = new SceneObject[PuppetShape.Pieces.Length];

    /// <summary>
    /// Keys of the parts that have already cost the puppet pieces, so that Weaken lets each part do
    /// so once.
    /// </summary>
    private readonly HashSet<string> _lostParts = [];

    private uint _missingPieceBits;

    public bool IsCrawling => !Has("LeftLegUp") || !Has("LeftLegDown") || !Has("RightLegUp") || !Has("RightLegDown");

    /// <summary>
    /// The name must be in Names: for an unknown one IndexOf gives -1, and the shift would test bit
    /// 31.
    /// </summary>
    public bool Has(string piece) => (_missingPieceBits & (1u << Array.IndexOf(Names, piece))) == 0;

    /// <summary>
    /// Pieces with the indexes 0 and 3 give 1 | 8 = 9.
    /// </summary>
    public static uint BitsOf(IEnumerable<string> pieces) => pieces.Aggregate(0u, static (all, p) => all | (1u << Array.IndexOf(Names, p)));

    /// <summary>Call this before the component wakes.</summary>
    internal void Build(Skeleton bones)
    {
        for (int i = 0; i < _pieces.Length; i++)
        {
            var (name, bone, shape) = PuppetShape.Pieces[i];
            var piece = _pieces[i] = bones.Object.AddChild(name + " piece");
            piece.Transform.SetParent(bones[bone], keepWorld: false);
            shape.Build(piece);
        }

        // People walk through the boxes of the parts, which are only there for shots.
        var physics = World.Get<PhysicsWorld>();
        for (int layer = 0; layer < 32; layer++)
        {
            physics.SetLayersTouch(AllStaticMemberVariable.Layer.TARGETS, layer, false);
        }

        foreach (var part in PuppetPart.All)
        {
            var box = bones.Object.AddChild(part.Key);
            box.Layer = AllStaticMemberVariable.Layer.TARGETS;
            box.Transform.SetParent(bones[part.Bone], keepWorld: false);
            box.Add<RigidBody>(static b => b.IsKinematic = true);
            box.Add<BoxCollider>(c => (c.Center, c.Size, c.BlocksPaths) = (part.Middle, part.Size, false));
        }
    }

    private void Wear(IReadOnlyList<string> worn)
    {
        foreach (var part in PuppetPart.All.Where(p => p.IsProtection && !worn.Contains(p.Key)))
        {
            Drop(Array.IndexOf(Names, part.Key), Vector3.Zero, isSeen: false);
        }
    }

    /// <summary>
    /// The torso counts as there even without some quarters, and the hips until both halves are
    /// gone, so their boxes still catch shots.
    /// </summary>
    private bool IsThere(PuppetPart part) => part.Key switch
    {
        "Torso" => true,
        "Hips" => Has("Hips1") || Has("Hips2"),
        _ => Has(part.Key),
    };

    private string[] DrawLostPieces(string part, bool isUsedUp)
    {
        // Only the limb cases use the side. An upper limb takes all below it along, so that no
        // hand or lower leg is left hanging in the air.
        string side = part.StartsWith("Left", StringComparison.Ordinal) ? "Left" : "Right";
        return part switch
        {
            "Hips" => DrawLostHips(isUsedUp),
            "Torso" => DrawLostChestQuarter(),
            "LeftLegUp" or "RightLegUp" => [side + "LegUp", side + "LegDown"],
            "LeftArmDown" or "RightArmDown" => [side + "ArmDown", side + "Hand"],
            "LeftArmUp" or "RightArmUp" => [side + "ArmDown", side + "Hand", side + "ArmUp"],
            _ => [part],
        };
    }

    /// <summary>A half that still has its leg comes off only when the hips have no life points left.</summary>
    private string[] DrawLostHips(bool isUsedUp)
    {
        // Groups the remaining halves by whether their upper leg is still on. Halves without a leg
        // fall at once; if there are none, a used-up hip loses one random half. With only the left
        // upper leg gone, the result is Hips1.
        var halvesByLeg = new[] { "Hips1", "Hips2" }.Where(Has).ToLookup(half => Has(half == "Hips1" ? "LeftLegUp" : "RightLegUp"));
        return isUsedUp && !halvesByLeg.Contains(false) ? World.Random.GetItems([.. halvesByLeg[true]], 1) : [.. halvesByLeg[false]];
    }

    /// <summary>The upper and the lower half of the chest lose at most one quarter each, until the puppet falls to pieces.</summary>
    private string[] DrawLostChestQuarter()
    {
        bool[] there = [.. Enumerable.Range(1, 4).Select(i => Has($"Torso{i}"))];
        // A pair that has lost a quarter is left out. With quarter 2 gone, 3 or 4 is drawn; with 2
        // and 3 gone, nothing.
        int first = (there[0] && there[1], there[2] && there[3]) switch
        {
            (true, true) => World.Random.Next(4),
            (false, true) => 2 + World.Random.Next(2),
            (true, false) => World.Random.Next(2),
            _ => -1,
        };
        return first < 0 ? [] : [$"Torso{first + 1}"];
    }

    private void Drop(int piece, Vector3 way, bool isSeen)
    {
        // Received states repeat old bits and FallToPieces names every piece, so a piece that is
        // already gone must do nothing.
        if ((_missingPieceBits & (1u << piece)) != 0)
        {
            return;
        }

        // Must come before the calls of IsThere and IsCrawling below, which read this bit.
        _missingPieceBits |= 1u << piece;
        var it = _pieces[piece];
        it.ActiveSelf = false;
        foreach (var part in PuppetPart.All.Where(p => !IsThere(p)))
        {
            if (Object.AllBelow<BoxCollider>().FirstOrDefault(c => c.Object.Name == part.Key) is { } box)
            {
                box.Object.ActiveSelf = false;
            }
        }

        _animator.SetBool("Crawling", IsCrawling);
        if (isSeen)
        {
            Throw(piece, way);
        }
    }

    private void Throw(int piece, Vector3 way)
    {
        var from = _pieces[piece].Transform;
        // The flying piece is a new object; the one on the bone is only hidden.
        var loose = World.Create("Straw piece");
        loose.Transform.SetPositionAndRotation(from.Position, from.Rotation);
        var model = loose.AddChild("Model");
        PuppetShape.Pieces[piece].Shape.Build(model);
        loose.Add<BoxCollider>(static c => (c.Size, c.BlocksPaths) = (new Vector3(0.14f), false));
        loose.Add<RigidBody>(b => (b.Mass, b.Velocity) = (0.3f, (way * PieceMetresPerSecond) + new Vector3(World.Random.NextSingle() - 0.5f, 1.6f, World.Random.NextSingle() - 0.5f)));
        loose.Add<ShrinksAway>(static s => s.LifeSeconds = PieceSeconds);
        World.Spawn("Splatter Items/CONFETTI_SMALL", from.Position);
    }

    private void FallToPieces(Vector3? way)
    {
        // The other games learn of the end from the state that the controlling game sends.
        if (!IsControlledHere)
        {
            return;
        }

        for (int i = 0; i < _pieces.Length; i++)
        {
            // After a finishing move there is no direction, so only the upward push and the random
            // scatter remain.
            Drop(i, way ?? Vector3.Zero, isSeen: true);
        }

        Object.Get<NavAgent>()?.Destination = null;
        // Other games leave their own box when they receive the end.
        PaintBox.Leave(World, Transform);
        StartRoutine(Go());

        IEnumerable<Wait> Go()
        {
            // The other players' games must first be told that the last pieces fell off.
            yield return Wait.Seconds(FarewellSeconds);
            // Control is checked after the wait, since it may have changed by then.
            if (_view is { IsMovedHere: true } view && World.First<RoomWorld>() is { } room)
            {
                room.Remove(view);
            }
            else
            {
                Object.Destroy();
            }
        }
    }
}
