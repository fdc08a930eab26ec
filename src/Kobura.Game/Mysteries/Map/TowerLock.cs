/*
 * Locks the door nearest to this component: the door is switched off and given a tag, and the
 * prompt for that tag answers with a sound and a message.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Mysteries;

public sealed class TowerLock : Component
{
    private const string Tag = "TowerDoor";

    [Listed]
    private static readonly Prompt Try = new(Tag, static (_, _) => "Open", static (_, _) => Rattle()) { RangeMetres = 2.2f, MiddleHeightMetres = 1.2f };

    protected override void OnStart()
    {
        // Without a door in the world nothing happens. The tag has to match the prompt's, or the
        // door would be silent.
        if (World.All<Door>().MinBy(d => Vector3.DistanceSquared(d.Transform.Position, Transform.Position)) is { } door)
        {
            (door.Enabled, door.Object.Tag) = (false, Tag);
        }
    }

    private static void Rattle()
    {
        AudioManagerArchive.Instance.Play(SelectionManagerQVR.LockedSound);
        MotionTextManager.Instance.instentiateTextWithMotion2D("The tower is locked");
    }
}
