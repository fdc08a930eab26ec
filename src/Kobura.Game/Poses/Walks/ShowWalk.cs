/*
 * Carries a walk as JSON text and applies it to the avatar of whoever did the deed.
 */
using Kobura.Engine;
using Kobura.Game.Multiplayer;

namespace Kobura.Game.Poses;

/// <param name="Pose">The kept parts of the body as a <see cref="KeptPose"/>; empty for none.</param>
[Deed("show walk", PauseSeconds = 0.5f, Stays = true)]
public sealed record ShowWalk(string Pose) : RoomDeed
{
    public static ShowWalk Of(KeptPose? pose) => new(pose is null ? "" : Records.ToJson(pose));

    public override void Happen(Doer by)
    {
        var pose = KeptPose.Read(Pose);
        // Text that can't be read changes nothing; only empty text goes on as null, for the usual
        // walk.
        if (pose is null && Pose.Length > 0)
        {
            return;
        }

        // One's own walk changes at once and is remembered, others' wait for the limit in Follow.
        if (by.IsMe)
        {
            by.Avatar?.Object.Get<OwnWalk>()?.Hold(pose);
            by.Avatar?.Object.Get<RememberedWalk>()?.Keep(pose);
        }
        else
        {
            by.Avatar?.Object.Get<OwnWalk>()?.Follow(pose);
        }
    }
}
