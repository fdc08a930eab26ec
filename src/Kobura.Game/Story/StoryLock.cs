/*
 * Lets the player swing a door leaf open or shut. The prompt calls Toggle, which asks StoryLocks
 * before opening; other code calls the static Open by object name. Both end in Swing, which flips
 * _isOpen at once, while OnFrame moves the leaf there over the following frames.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.Story;

/// <summary>A door, locker or safe with its own lock. Its object has the name of the lock's entry in <see cref="StoryLocks"/>.</summary>
public sealed class StoryLock : Component
{
    public const string Tag = "StoryLock";

    /// <summary>The part that swings, and blocks the way while it is shut.</summary>
    public const string LeafName = "Leaf";

    [Listed]
    private static readonly Prompt Use = new(Tag, static (_, it) => it.Get<StoryLock>()!._isOpen ? "Close" : "Open", static (_, it) => it.Get<StoryLock>()!.Toggle())
    {
        RangeMetres = 2.2f,
        MiddleHeightMetres = 1f,
        CostBonus = 0.1f,
        NeedsSameRoom = true,
        SecondLine = static it => TranslationManager.Instance.Translate(StoryLocks.Instance.Says(it.Name)),
    };

    private bool _isOpen;
    private float _openShare;

    public float SwingDegrees { get; set; } = 105f;

    public static bool IsOpen(string name) => GameState.World.Find(name)?.Get<StoryLock>()?._isOpen == true;

    /// <summary>
    /// Skips the check in StoryLocks. Does nothing if the object is missing, has no StoryLock or is
    /// open already.
    /// </summary>
    public static void Open(string name)
    {
        if (GameState.World.Find(name)?.Get<StoryLock>() is { _isOpen: false } it)
        {
            it.Swing();
        }
    }

    protected override void OnFrame(float seconds)
    {
        // The share changes by 2.4 a second, so a full swing takes about 0.42 seconds. Turning
        // back midway starts from the share reached so far.
        float swung = Math.Clamp(_openShare + (_isOpen ? seconds * 2.4f : seconds * -2.4f), 0f, 1f);
        if (swung != _openShare && Object.Find(LeafName) is { } leaf)
        {
            _openShare = swung;
            // Eases in and out: a share of 0.25 gives about 0.16 of the angle, 0.5 gives half, or
            // 52.5 of 105 degrees.
            leaf.Transform.LocalAngles = new Vector3(0f, -SwingDegrees * swung * swung * (3f - (2f * swung)), 0f);
        }
    }

    private void Toggle()
    {
        // Shutting needs no permission, so the lock is asked only while the leaf is shut.
        if (!_isOpen && !StoryLocks.Instance.TryOpen(Object.Name))
        {
            return;
        }

        Swing();
    }

    private void Swing()
    {
        _isOpen = !_isOpen;
        AudioManagerArchive.Instance.playLockUnlockSound();
        // Colliders switch when the swing starts, not when it ends, so the way is free before the
        // leaf has finished turning.
        foreach (var wall in Object.AllBelow<BoxCollider>().Where(static c => c.Object.Name == LeafName))
        {
            wall.Enabled = !_isOpen;
        }

        QuestManager.Instance.Changed?.Invoke();
    }
}
