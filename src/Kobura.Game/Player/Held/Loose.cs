using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>Lets people carry a thing with a <see cref="RigidBody"/>. A carried thing doesn't fall or block people.</summary>
public sealed class Loose : Component
{
    private Transform? _previousParent;
    private Vector3 _startPosition;
    private Quaternion _startRotation;
    private Vector3 _carriedPosition;
    private float _moveSeconds;
    private float _secondsSinceTaken;
    private Action? _onLost;

    public bool IsCarried { get; private set; }

    /// <param name="place">Position relative to the carrier.</param>
    /// <param name="lost">Called if the thing is removed from the game while somebody carries it.</param>
    public void Take(Transform carrier, Vector3 place, float seconds, Action lost)
    {
        _onLost = lost;
        if (!IsCarried)
        {
            _previousParent = Transform.Parent;
        }

        IsCarried = true;
        SetSolid(Object, false);
        Transform.SetParent(carrier, keepWorld: true);
        (_startPosition, _startRotation, _carriedPosition) = (Transform.LocalPosition, Transform.LocalRotation, place);
        (_moveSeconds, _secondsSinceTaken) = (MathF.Max(seconds, 0.001f), 0f);
    }

    public void Release(Vector3 at)
    {
        IsCarried = false;
        Transform.SetParent(_previousParent is { Object.IsDestroyed: false } ? _previousParent : null, keepWorld: true);
        Transform.Position = at;
        SetSolid(Object, true);
    }

    protected override void OnDestroy()
    {
        if (IsCarried)
        {
            IsCarried = false;
            _onLost?.Invoke();
        }
    }

    protected override void OnFrame(float seconds)
    {
        if (IsCarried && _secondsSinceTaken < _moveSeconds)
        {
            _secondsSinceTaken += seconds;
            float part = MathF.Min(1f, _secondsSinceTaken / _moveSeconds);
            Transform.LocalPosition = Vector3.Lerp(_startPosition, _carriedPosition, part);
            Transform.LocalRotation = Quaternion.Slerp(_startRotation, Quaternion.Identity, part);
        }
    }

    public static void SetSolid(SceneObject thing, bool solid)
    {
        thing.Get<RigidBody>()?.Enabled = solid;
        if (solid)
        {
            // The carrier may be hidden, together with all things in the hands.
            Visibility.Show(thing, true);
        }

        foreach (var collider in thing.AllBelow<Collider>())
        {
            collider.Enabled = solid;
        }
    }
}
