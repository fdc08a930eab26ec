using Kobura.Game.Multiplayer;

namespace Kobura.Game.Poses;

/// <summary>Somebody holds a pose of their own or moves by an animation; without bytes they go their own way again.</summary>
/// <param name="Animation">As <see cref="KeptAnimation.Pack"/> writes it.</param>
[Deed("show pose", Every = 0.3f, Stays = true)]
public sealed record ShowPose(byte[] Animation) : RoomDeed
{
    public override void Happen(Doer by)
    {
        // The own avatar shows it before anybody is told.
        if (by.IsMe || by.Avatar is not { } avatar)
        {
            return;
        }

        avatar.Object.Get<CalmBody>()?.Change("pose", () =>
        {
            if (Animation.Length == 0)
            {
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
