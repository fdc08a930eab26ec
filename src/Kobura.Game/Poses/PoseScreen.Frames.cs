using Kobura.Engine;

namespace Kobura.Game.Poses;

// The frames of an animation. Each stores a pose from this screen.
public sealed partial class PoseScreen
{
    private AnimationMaker? Maker => _editor?.Object.Get<AnimationMaker>();

    private void FollowFrames()
    {
        if (Maker is not { } maker)
        {
            return;
        }

        if (maker.IsOpen && World.Input.WasPressed("KeepFrame"))
        {
            Write();
        }

        if (maker.IsPlaying && maker.Frame is not null && Editing.Chosen is not null)
        {
            maker.Stop();
        }

        ShowFrames(maker);
    }

    private void Write() => ChangeFrames(() => Maker!.Write((Editing.Chosen as PosedBone)?.Joint));

    private void ChangeFrames(Action change)
    {
        if (Maker is { } maker)
        {
            Editing.Settle();
            var before = (maker.Animation, maker.Chosen);
            change();
            var after = (maker.Animation, maker.Chosen);
            if (after.Animation != before.Animation)
            {
                Editing.Note(() => maker.Put(before.Animation, before.Chosen), () => maker.Put(after.Animation, after.Chosen));
            }
        }
    }

    private void ChooseFrame(int frame)
    {
        Editing.Choose(null);
        Maker?.Choose(frame);
    }

    private void TogglePreview()
    {
        if (Maker is { IsPlaying: true } playing)
        {
            playing.Stop();
        }
        else
        {
            Editing.Choose(null);
            Maker?.Play();
        }
    }
}
