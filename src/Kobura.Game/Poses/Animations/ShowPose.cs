/*
 * Carries a packed pose or animation to the other players, where it is applied to the sender's
 * avatar through CalmBody; the sender's own game ignores it.
 */
using Kobura.Game.Multiplayer;

namespace Kobura.Game.Poses;

/// <param name="Animation">The result of <see cref="KeptAnimation.Pack"/>; empty to move as usual again.</param>
[Deed("show pose", PauseSeconds = 0.3f, Stays = true)]
public sealed record ShowPose(byte[] Animation) : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (by.IsMe || by.Avatar is not { } avatar)
        {
            return;
        }

        avatar.Object.Get<CalmBody>()?.Change("pose", () =>
        {
            if (Animation.Length == 0)
            {
                // Stopping first also cancels an animation that is still being read.
                avatar.Object.Get<AnimationPlayer>()?.Stop();
                avatar.Object.Get<PoseEditor>()?.Release();
            }
            else
            {
                avatar.Object.Get<AnimationPlayer>()?.Play(Animation);
            }
        });
    }
}
