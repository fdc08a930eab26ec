using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Places;

/// <summary>Overlapping triggers count as one.</summary>
public sealed class TriggerZone : Component
{
    private readonly Dictionary<SceneObject, int> _inside = [];

    public Func<SceneObject, bool> Filter { get; set; } = Avatar.IsMine;

    public Action<SceneObject>? Entered { get; set; }

    public Action<SceneObject>? Left { get; set; }

    protected override void OnTriggerEnter(Collider other)
    {
        if (Filter(other.Object))
        {
            _inside[other.Object] = _inside.GetValueOrDefault(other.Object) + 1;
            if (_inside[other.Object] == 1)
            {
                Entered?.Invoke(other.Object);
            }
        }
    }

    protected override void OnTriggerExit(Collider other)
    {
        if (_inside.TryGetValue(other.Object, out int times))
        {
            _inside[other.Object] = times - 1;
            if (times == 1)
            {
                _inside.Remove(other.Object);
                Left?.Invoke(other.Object);
            }
        }
    }
}
