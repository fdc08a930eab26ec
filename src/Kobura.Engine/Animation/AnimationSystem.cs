/*
 * Each frame finds the leading camera, advances the animators and then the clip players. Animators
 * far from the camera are posed only in some frames, while Animator.AdvanceOrWait adds up the time
 * in between. Apart from that, MarkPlayed notes during which scene a clip was last played, and
 * each newly entered scene frees the caches of clips that have long gone unplayed.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Kobura.Engine;

/// <summary>Poses all characters of a world between OnFrame and OnLateFrame of the components.</summary>
public sealed class AnimationSystem : WorldSystem
{
    /// <summary>Characters farther from the camera are posed in fewer frames.</summary>
    public float NearMetres { get; set; } = 20f;

    private const int ScenesUntilCacheFreed = 4;

    /// <summary>
    /// Holds its clips weakly, so this record alone keeps no clip in memory.
    /// </summary>
    private readonly ConditionalWeakTable<Clip, StrongBox<int>> _lastPlayedScenes = [];

    private Vector3? _cameraPosition;
    private int _sceneCount;

    /// <summary>
    /// Without a camera the distance is 0, so all characters count as near and are posed in each
    /// frame.
    /// </summary>
    public float DistanceTo(Transform character) => _cameraPosition is { } eye ? Vector3.Distance(character.Position, eye) : 0f;

    internal void MarkPlayed(Clip clip) => _lastPlayedScenes.GetOrCreateValue(clip).Value = _sceneCount;

    protected internal override void OnAdded() => World.SceneEntered += FreeUnusedCaches;

    protected internal override void OnRemoved() => World.SceneEntered -= FreeUnusedCaches;

    protected internal override void OnFrame(float seconds)
    {
        _cameraPosition = FindCameraPosition();
        var animators = World.Live<Animator>();
        for (int i = 0; i < animators.Count; i++)
        {
            var animator = (Animator)animators[i];
            // An exception in one animator is logged and the remaining ones still move.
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

    private void FreeUnusedCaches(Scene scene)
    {
        _sceneCount++;
        // A clip marked at scene 3 is freed at scene 8, since 8 - 3 is the first difference above
        // 4. ToArray lets the loop remove entries from the table it was filled from.
        foreach (var (clip, played) in _lastPlayedScenes.Where(p => _sceneCount - p.Value.Value > ScenesUntilCacheFreed).ToArray())
        {
            clip.FreeCache();
            _lastPlayedScenes.Remove(clip);
        }
    }

    private Vector3? FindCameraPosition()
    {
        Camera? main = null;
        foreach (var component in World.Live<Camera>())
        {
            var camera = (Camera)component;
            // Of cameras with the same order, the first in the list stays.
            main = main is null || camera.Order > main.Order ? camera : main;
        }

        return main?.Transform.Position;
    }

    private bool IsDue(Animator animator, int number)
    {
        float distance = DistanceTo(animator.Transform);
        int every = distance > NearMetres * 2f ? 4 : distance > NearMetres ? 2 : 1;
        // Adding the number spreads the work over the frames: with every = 4, number 2 is due in
        // frame 10 (12 % 4 = 0) and number 3 in frame 9.
        return (World.Time.Frame + number) % every == 0;
    }
}
