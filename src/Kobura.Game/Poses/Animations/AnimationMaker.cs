using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Poses;

/// <summary>The animation that the player makes now, frame by frame. Each change makes a new one, so that any can come back.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class AnimationMaker : AvatarPart
{
    private readonly Draft<KeptAnimation> _draft = new("animation-drafts/draft");
    private KeptAnimation? _kept, _guest, _offered;

    public KeptAnimation Animation { get; private set; } = new();

    /// <summary>Whether it has changes that would be lost with another animation.</summary>
    public bool IsUnsaved => Animation.Frames.Count > 0 && Animation != _kept;

    /// <summary>Number of the frame that the player changes; -1 for none.</summary>
    public int Chosen { get; private set; } = -1;

    /// <summary>The pose editor shows the frames.</summary>
    public bool IsOpen { get; set; }

    public KeyFrame? Frame => Animation.Frames.ElementAtOrDefault(Chosen);

    public bool IsFull => Animation.Frames.Count == KeptAnimation.Most;

    private PoseEditor Editor => Object.GetOrAdd<PoseEditor>();

    private AnimationPlayer Player => Object.Get<AnimationPlayer>()!;

    public bool IsPlaying => Player.Playing is not null;

    /// <summary>Takes up an animation that is kept somewhere, with none of its frames chosen.</summary>
    public void Open(KeptAnimation animation)
    {
        _kept = animation;
        Put(animation, -1);
    }

    /// <summary>What the player sees and would keep: another animation as long as it plays, or else the one that is being made.</summary>
    public KeptAnimation Seen => _guest is not null && Player.Playing == _guest ? _guest : Animation;

    /// <summary>What the player sees, to be kept; null while there is none. Tell <see cref="NoteKept"/> once it is.</summary>
    public KeptAnimation? Offer() => _offered = Seen.IsWhole ? Seen : null;

    /// <summary>What was offered last is kept somewhere. Until then a bad name or a lost connection costs nothing.</summary>
    public void NoteKept()
    {
        _kept = _offered;
        KeepDraft();
    }

    public void Put(KeptAnimation animation, int chosen)
    {
        (Animation, Chosen) = (animation, Math.Min(chosen, animation.Frames.Count - 1));
        KeepDraft();
    }

    /// <summary>The avatar takes the pose of a frame, to be changed.</summary>
    public void Choose(int frame)
    {
        Player.Stop();
        Chosen = frame;
        if (Frame is not null)
        {
            Animation.PoseAt(frame).Show(Editor);
        }
    }

    /// <summary>Puts the avatar's pose into the chosen frame, or into a new one if there is none.</summary>
    /// <param name="picked">The bone in the player's hands: a frame of single bones takes it alone.</param>
    public void Write(BodyJoint? picked)
    {
        if (Frame is { } frame)
        {
            var pose = KeptPose.Of(Editor);
            Change(frame with { Pose = !frame.IsPart ? pose : frame.Pose.With(picked is null ? pose.Part(frame.Pose.Has) : pose.Part(picked.Equals)) });
        }
        else
        {
            Add();
        }
    }

    /// <summary>Makes a frame of the avatar's pose behind the chosen one, or at the end.</summary>
    /// <param name="only">The one bone that it moves; null for all. An animation begins with all.</param>
    public void Add(BodyJoint? only = null)
    {
        if (!IsFull)
        {
            int place = Frame is null ? Animation.Frames.Count : Chosen + 1;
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

    public void Change(KeyFrame to) => Put(Animation with { Frames = [.. Animation.Frames.Select((f, i) => i == Chosen ? to : f)] }, Chosen);

    public void Remove() => Order([.. Animation.Frames.Where((_, i) => i != Chosen)], Chosen);

    /// <summary>Moves the chosen frame so many places on, as far as there are any.</summary>
    public void Shift(int places)
    {
        if (Frame is { } frame)
        {
            int to = Math.Clamp(Chosen + places, 0, Animation.Frames.Count - 1);
            var others = Animation.Frames.Where((_, i) => i != Chosen).ToList();
            others.Insert(to, frame);
            Order(others, to);
        }
    }

    /// <summary>The body starts from the first frame: one of single bones becomes whole there.</summary>
    private void Order(List<KeyFrame> frames, int chosen)
    {
        if (frames is [{ IsPart: true } first, ..])
        {
            frames[0] = first with { Pose = Animation.Frames[0].Pose.With(first.Pose), IsPart = false };
        }

        Put(Animation with { Frames = frames }, chosen);
    }

    public void Play() => Player.Play(Animation);

    /// <summary>Shows another animation, and takes it up to be changed unless that would cost the player an unsaved one.</summary>
    public void Show(KeptAnimation animation)
    {
        _guest = IsUnsaved ? animation : null;
        if (_guest is null)
        {
            Open(animation);
        }

        Player.Play(animation);
    }

    /// <summary>Goes back to the chosen frame, so that none takes on a pose from between.</summary>
    public void Stop() => Choose(Chosen);

    protected override void OnWake()
    {
        if (_draft.Value is { IsWhole: true } draft)
        {
            Put(draft, -1);
        }
    }

    /// <summary>What isn't kept yet waits in the next map.</summary>
    private void KeepDraft() => _draft.Value = IsUnsaved ? Animation : null;

    [MenuRows("POSE", "V2", Order = 1)]
    private IReadOnlyList<ActionRow> Rows() =>
    [
        ActionRow.To("Own animations", () =>
        [
            new ActionRow("Make one", Make, "pencil"),
            ActionRow.To("Change a movement", () => [.. ActionOption.Groups("poses").Select(Movements)], "copy"),
            new ActionRow("Kept and shared ones", () => SideMenu.Open(World, AnimationMenu.Way), "folder"),
        ], "video"),
    ];

    private ActionRow Movements(string group) =>
        ActionRow.To(group, () => [.. ActionOption.Read("poses", group).Select(o => new ActionRow(o.Text, () => Begin(o.Key)))], "pose");

    /// <summary>Opens one of the game's movements as frames, and shows it.</summary>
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
            Open(KeptAnimation.Of(Stage.People.Movements.Get(movement)!));
            Make();
            Play();
        }
    }

    private void Make()
    {
        IsOpen = true;
        World.Interface.Open<PoseScreen>();
    }
}
