using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>Lets people carry a thing with a <see cref="RigidBody"/>. A carried thing doesn't fall or block people.</summary>
public sealed class Loose : Component
{
    private Transform? _home;
    private Vector3 _from;
    private Quaternion _turned;
    private Vector3 _place;
    private float _takes;
    private float _since;
    private Action? _lost;

    public bool IsCarried { get; private set; }

    /// <param name="place">Position relative to the carrier.</param>
    /// <param name="lost">Called if the thing is removed from the game while somebody carries it.</param>
    public void Take(Transform carrier, Vector3 place, float seconds, Action lost)
    {
        _lost = lost;
        if (!IsCarried)
        {
            _home = Transform.Parent;
        }

        IsCarried = true;
        Solidify(Object, false);
        Transform.SetParent(carrier, keepWorld: true);
        (_from, _turned, _place) = (Transform.LocalPosition, Transform.LocalRotation, place);
        (_takes, _since) = (MathF.Max(seconds, 0.001f), 0f);
    }

    public void Release(Vector3 at)
    {
        IsCarried = false;
        Transform.SetParent(_home is { Object.IsDestroyed: false } ? _home : null, keepWorld: true);
        Transform.Position = at;
        Solidify(Object, true);
    }

    protected override void OnDestroy()
    {
        if (IsCarried)
        {
            IsCarried = false;
            _lost?.Invoke();
        }
    }

    protected override void OnFrame(float seconds)
    {
        if (IsCarried && _since < _takes)
        {
            _since += seconds;
            float part = MathF.Min(1f, _since / _takes);
            Transform.LocalPosition = Vector3.Lerp(_from, _place, part);
            Transform.LocalRotation = Quaternion.Slerp(_turned, Quaternion.Identity, part);
        }
    }

    public static void Solidify(SceneObject thing, bool solid)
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
