/*
 * Keeps a door shut until a player who owns the lock skill opens it. On start it turns the
 * object's Door off and adds a wall; the prompt, found by the object's tag, leads to TryToOpen,
 * which undoes both and removes the lock.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Economy;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Places;

public sealed class SimpleLock : Component
{
    public const string Tag = "LockedDoor";

    [Listed]
    private static readonly Prompt Open = new(Tag, static (_, _) => "Open the lock", static (_, door) => door.Get<SimpleLock>()?.TryToOpen())
    {
        RangeMetres = 2.5f,
        MiddleHeightMetres = 1.1f,
        CostBonus = 0.4f,
    };

    private BoxCollider _wall = null!;

    protected override void OnStart()
    {
        // The object must already have a Door.
        Object.Get<Door>()!.Enabled = false;
        _wall = Object.Add<BoxCollider>(static c => (c.Center, c.Size) = (new Vector3(0f, 1.05f, 0f), new Vector3(1.2f, 2.1f, 0.12f)));
    }

    private void TryToOpen()
    {
        if (!Skill.Locks.IsOwned)
        {
            AudioManagerArchive.Instance.playAudioFail();
            MotionTextManager.Instance.instentiateTextWithMotion2D("Locked. You can learn to open it: start menu, Skills");
            return;
        }

        AudioManagerArchive.Instance.playAudioSucess();
        _wall.Destroy();
        // The new tag takes the object away from this lock's prompt.
        Object.Tag = AllStaticMemberVariable.Tag.TOGGLE_DOOR;
        var door = Object.Get<Door>()!;
        door.Enabled = true;
        // Toggling works on the door just enabled, so one action unlocks and opens it.
        door.Toggle();
        Destroy();
    }
}
