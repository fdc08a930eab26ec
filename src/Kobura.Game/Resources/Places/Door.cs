using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;

namespace Kobura.Game.Resources.Places;

/// <summary>
/// Moves its leaves out of the way when a character comes near and closes behind them. <see cref="Toggle"/> holds it
/// open or lets it go again. Doors never block the way: who finds paths may ignore them.
/// </summary>
public sealed class Door : Component
{
    private const float Reach = 2f;
    private const float LookEvery = 0.2f;

    private readonly List<Leaf> _leaves = [];
    private float _untilLook;
    private float _open;

    /// <summary>Stays open although nobody is near.</summary>
    public bool IsHeld { get; private set; }

    /// <summary>True while it is open or on its way there.</summary>
    public bool IsOpen { get; private set; }

    public void Toggle() => IsHeld = !IsHeld;

    /// <summary>Adds a leaf that goes from where it is by a way and a turn (in degrees) when the door opens. The name of the first one's object decides how the door sounds.</summary>
    public void AddLeaf(Transform transform, Vector3 way, float turn) =>
        _leaves.Add(new Leaf(transform, transform.LocalPosition, way, turn));

    protected override void OnFrame(float seconds)
    {
        _untilLook -= seconds;
        if (_untilLook <= 0f)
        {
            _untilLook = LookEvery;
            bool isOpen = IsHeld || IsSomeoneNear();
            if (isOpen != IsOpen)
            {
                IsOpen = isOpen;
                AudioManagerArchive.Instance.playCorrectAudioSound(_leaves[0].Transform.Object);
            }
        }

        float open = Math.Clamp(_open + (IsOpen ? seconds * 3f : seconds * -2f), 0f, 1f);
        if (open != _open)
        {
            _open = open;
            float eased = open * open * (3f - (2f * open));
            foreach (var leaf in _leaves)
            {
                leaf.Transform.LocalPosition = leaf.Closed + (leaf.Way * eased);
                leaf.Transform.LocalAngles = new Vector3(0f, leaf.Turn * eased, 0f);
            }
        }
    }

    private bool IsSomeoneNear() =>
        IsNear(AllStaticMemberVariable.Tag.PLAYER) || IsNear(AllStaticMemberVariable.Tag.RESPAWN);

    private bool IsNear(string tag)
    {
        var middle = Transform.Position + Vector3.UnitY;
        foreach (var o in World.FindAllTagged(tag))
        {
            if (Vector3.DistanceSquared(o.Transform.Position + Vector3.UnitY, middle) < Reach * Reach)
            {
                return true;
            }
        }

        return false;
    }

    private readonly record struct Leaf(Transform Transform, Vector3 Closed, Vector3 Way, float Turn);
}
