/*
 * Links the pose editor with the frames of an animation, if the avatar has an AnimationMaker.
 * FollowFrames runs once per frame of the screen, and writing a frame goes through ChangeFrames,
 * which notes it among the same steps as the turning of bones.
 */
using Kobura.Engine;

namespace Kobura.Game.Poses;

public sealed partial class PoseScreen
{
    private AnimationMaker? Maker => _editor?.Object.Get<AnimationMaker>();

    private void FollowFrames()
    {
        if (Maker is not { } maker)
        {
            return;
        }

        if (maker.AreFramesShown && World.Input.WasPressed("KeepFrame"))
        {
            WriteFrame();
        }

        // Playback moves the bones, so it gives way as soon as a bone is chosen.
        if (maker.IsPlaying && maker.Frame is not null && Editing.Chosen is not null)
        {
            maker.Stop();
        }

        ShowFrames(maker);
    }

    /// <summary>
    /// The chosen bone's joint goes along, or null if none is chosen.
    /// </summary>
    private void WriteFrame() => ChangeFrames(() => Maker!.StorePose((Editing.Chosen as PosedBone)?.Joint));

    private void ChangeFrames(Action change)
    {
        if (Maker is { } maker)
        {
            // An unfinished change of a bone becomes its own step first, so the steps stay in
            // order.
            Editing.Settle();
            var before = (maker.Animation, maker.ChosenIndex);
            change();
            var after = (maker.Animation, maker.ChosenIndex);
            // Moving only the chosen index makes no step.
            if (after.Animation != before.Animation)
            {
                Editing.Note(() => maker.Put(before.Animation, before.ChosenIndex), () => maker.Put(after.Animation, after.ChosenIndex));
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
            // With a bone still chosen, FollowFrames would stop the playback again.
            Editing.Choose(null);
            Maker?.Play();
        }
    }
}
