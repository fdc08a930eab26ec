/*
 * Holds the animation that the player makes on their own avatar: its frames, the chosen one and
 * what counts as saved. Edits replace the whole Animation through Put, which also keeps the choice
 * in range and updates the draft. PoseEditor gives and shows poses, and AnimationPlayer plays
 * them. To save, call Offer, store its result, then call NoteKept.
 */
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Poses;

[PartOf(Home.OwnAvatar)]
public sealed class AnimationMaker : AvatarPart
{
    private readonly Draft<KeptAnimation> _draft = new("animation-drafts/draft");
    /// <summary>
    /// The first is the last one opened or kept, the second is shown without being opened, and the
    /// third is what Offer last gave out.
    /// </summary>
    private KeptAnimation? _saved, _preview, _offered;

    public KeptAnimation Animation { get; private set; } = new();

    /// <summary>
    /// An empty animation doesn't count, so no draft is kept and no question asked for it.
    /// </summary>
    public bool IsUnsaved => Animation.Frames.Count > 0 && Animation != _saved;

    /// <summary>-1 for none.</summary>
    public int ChosenIndex { get; private set; } = -1;

    public bool AreFramesShown { get; set; }

    /// <summary>
    /// An index outside the frames, such as -1, gives null, which the methods below take as no
    /// choice.
    /// </summary>
    public KeyFrame? Frame => Animation.Frames.ElementAtOrDefault(ChosenIndex);

    public bool IsFull => Animation.Frames.Count == KeptAnimation.MostFrames;

    private PoseEditor Editor => Object.GetOrAdd<PoseEditor>();

    private AnimationPlayer Player => Object.Get<AnimationPlayer>()!;

    public bool IsPlaying => Player.Playing is not null;

    public void Open(KeptAnimation animation)
    {
        // Must come before Put, whose KeepDraft would otherwise store the opened animation as
        // unsaved work.
        _saved = animation;
        Put(animation, -1);
    }

    /// <summary>
    /// A preview counts only while it plays; afterwards this is the edited animation again.
    /// </summary>
    public KeptAnimation ShownAnimation => _preview is not null && Player.Playing == _preview ? _preview : Animation;

    /// <summary>The animation to save; null if there is none. Call <see cref="NoteKept"/> after it is saved.</summary>
    public KeptAnimation? Offer() => _offered = ShownAnimation.IsWhole ? ShownAnimation : null;

    public void NoteKept()
    {
        // Takes the offered animation, not the current one: if the player changes A to B during
        // saving, B still counts as unsaved and stays in the draft.
        _saved = _offered;
        KeepDraft();
    }

    /// <summary>
    /// Removing the last of three frames leaves a choice of 2, which becomes 1; removing the only
    /// frame gives -1.
    /// </summary>
    public void Put(KeptAnimation animation, int chosen)
    {
        (Animation, ChosenIndex) = (animation, Math.Min(chosen, animation.Frames.Count - 1));
        KeepDraft();
    }

    public void Choose(int frame)
    {
        Player.Stop();
        ChosenIndex = frame;
        if (Frame is not null)
        {
            // A partial frame holds only some bones, so the pose comes from the animation and not
            // from the frame alone.
            Animation.PoseAt(frame).Show(Editor);
        }
    }

    /// <param name="picked">The only bone that a partial frame stores; null for all bones that it has.</param>
    public void StorePose(BodyJoint? picked)
    {
        if (Frame is { } frame)
        {
            var pose = KeptPose.Of(Editor);
            // A whole frame takes the new pose entirely. A partial one keeps its pose and takes
            // over just the picked bone, or the bones that it already has.
            Change(frame with { Pose = !frame.IsPart ? pose : frame.Pose.With(picked is null ? pose.Part(frame.Pose.Has) : pose.Part(picked.Equals)) });
        }
        else
        {
            Add();
        }
    }

    /// <param name="only">The only bone that the frame moves; null for all. The first frame has all bones.</param>
    public void Add(BodyJoint? only = null)
    {
        if (!IsFull)
        {
            // A new frame goes behind the chosen one, or to the end without a choice. It takes
            // over the chosen frame's Takes.
            int place = Frame is null ? Animation.Frames.Count : ChosenIndex + 1;
            var pose = KeptPose.Of(Editor);
            var added = new KeyFrame
            {
                Pose = only is null || place == 0 ? pose : pose.Part(only.Equals),
                IsPart = only is not null && place > 0,
                Takes = Frame?.Takes ?? new KeyFrame().Takes,
            };
            Put(Animation with { Frames = [.. Animation.Frames.Take(place), added, .. Animation.Frames.Skip(place)] }, place);
        }
    }

    public void Change(KeyFrame to) => Put(Animation with { Frames = [.. Animation.Frames.Select((f, i) => i == ChosenIndex ? to : f)] }, ChosenIndex);

    /// <summary>
    /// The index stays, so the frame that followed becomes the chosen one.
    /// </summary>
    public void Remove() => SetFrames([.. Animation.Frames.Where((_, i) => i != ChosenIndex)], ChosenIndex);

    public void Shift(int places)
    {
        if (Frame is { } frame)
        {
            // The index counts in the list without the frame, which is also its final place: frame
            // 1 of four, shifted by 1, is inserted at 2 among the other three.
            int to = Math.Clamp(ChosenIndex + places, 0, Animation.Frames.Count - 1);
            var others = Animation.Frames.Where((_, i) => i != ChosenIndex).ToList();
            others.Insert(to, frame);
            SetFrames(others, to);
        }
    }

    private void SetFrames(List<KeyFrame> frames, int chosen)
    {
        // Removing or shifting can bring a partial frame to the front, where no earlier frame
        // gives the other bones. Animation still has the old order here, so they are filled in
        // from the former first frame.
        if (frames is [{ IsPart: true } first, ..])
        {
            frames[0] = first with { Pose = Animation.Frames[0].Pose.With(first.Pose), IsPart = false };
        }

        Put(Animation with { Frames = frames }, chosen);
    }

    public void Play() => Player.Play(Animation);

    public void Show(KeptAnimation animation)
    {
        // Unsaved work stays in place and the other animation only plays as a preview; without
        // such work it is opened for editing.
        _preview = IsUnsaved ? animation : null;
        if (_preview is null)
        {
            Open(animation);
        }

        Player.Play(animation);
    }

    /// <summary>Returns to the chosen frame, so that no frame stores a pose from between two frames.</summary>
    public void Stop() => Choose(ChosenIndex);

    protected override void OnWake()
    {
        // _saved stays null, so the restored draft counts as unsaved and Put keeps it stored.
        if (_draft.Value is { IsWhole: true } draft)
        {
            Put(draft, -1);
        }
    }

    /// <summary>
    /// Once the animation is saved or empty, the stored draft is cleared.
    /// </summary>
    private void KeepDraft() => _draft.Value = IsUnsaved ? Animation : null;

    [MenuRows("POSE", "V2", Order = 1)]
    private IReadOnlyList<ActionRow> Rows() =>
    [
        ActionRow.To("Own animations", () =>
        [
            new ActionRow("Make one", Make, "pencil"),
            ActionRow.To("Change a movement", () => [.. ActionOption.Groups("poses").Select(Movements)], "copy"),
            new ActionRow("Kept and shared ones", () => SideMenu.Open(World, AnimationMenu.Entrance), "folder"),
        ], "video"),
    ];

    private ActionRow Movements(string group) =>
        ActionRow.To(group, () => [.. ActionOption.Read("poses", group).Select(o => new ActionRow(o.Text, () => Begin(o.Key)))], "pose");

    private void Begin(string movement)
    {
        if (IsUnsaved)
        {
            World.Interface.Ask("Replace it?", "You haven't kept your last animation yet.", "Replace", Change, "Keep", destroys: true);
        }
        else
        {
            Change();
        }

        void Change()
        {
            // Opening marks the copy as saved, so no draft is left unless the player changes it.
            // The namespace is written out because Movements alone means the method above.
            Open(KeptAnimation.Of(Stage.People.Movements.Get(movement)!));
            Make();
            Play();
        }
    }

    private void Make()
    {
        AreFramesShown = true;
        World.Interface.Open<PoseScreen>();
    }
}
