using System.Numerics;
using System.Runtime.CompilerServices;

namespace Kobura.Engine;

/// <summary>Poses all characters of a world between OnFrame and OnLateFrame of the components.</summary>
public sealed class AnimationSystem : WorldSystem
{
    /// <summary>Metres from the camera beyond which characters are posed in fewer frames.</summary>
    public float NearDistance { get; set; } = 20f;

    /// <summary>Two places and their loading screens make four scenes.</summary>
    private const int ScenesUntilRest = 4;

    // Weak, because clips made at run time are soon gone.
    private readonly ConditionalWeakTable<Clip, StrongBox<int>> _played = [];

    private Vector3? _eye;
    private int _scenes;

    /// <summary>Distance from the camera in metres; 0 without a camera.</summary>
    public float DistanceTo(Transform character) => _eye is { } eye ? Vector3.Distance(character.Position, eye) : 0f;

    internal void Note(Clip clip) => _played.GetOrCreateValue(clip).Value = _scenes;

    protected internal override void OnAdded() => World.SceneEntered += LetRest;

    protected internal override void OnRemoved() => World.SceneEntered -= LetRest;

    protected internal override void OnFrame(float seconds)
    {
        _eye = Eye();
        var animators = World.Live<Animator>();
        for (int i = 0; i < animators.Count; i++)
        {
            var animator = (Animator)animators[i];
            try
            {
                animator.AdvanceOrWait(seconds, IsDue(animator, i));
            }
            catch (Exception e)
            {
                World.Log.Error($"{animator.Object.Name} could not be moved", e);
            }
        }

        var players = World.Live<ClipPlayer>();
        for (int i = 0; i < players.Count; i++)
        {
            ((ClipPlayer)players[i]).Advance(seconds);
        }
    }

    private void LetRest(Scene scene)
    {
        _scenes++;
        foreach (var (clip, played) in _played.Where(p => _scenes - p.Value.Value >= ScenesUntilRest).ToArray())
        {
            clip.Rest();
            _played.Remove(clip);
        }
    }

    private Vector3? Eye()
    {
        Camera? main = null;
        foreach (var component in World.Live<Camera>())
        {
            var camera = (Camera)component;
            main = main is null || camera.Order > main.Order ? camera : main;
        }

        return main?.Transform.Position;
    }

    private bool IsDue(Animator animator, int number)
    {
        float distance = DistanceTo(animator.Transform);
        int every = distance > NearDistance * 2f ? 4 : distance > NearDistance ? 2 : 1;
        return (World.Time.Frame + number) % every == 0;
    }
}
