/*
 * Builds the animation panel of the pose editor and keeps it in step with the AnimationMaker.
 * FramesPanel wires and arranges the controls once; ShowFrames then copies the maker's state into
 * them. The controls own no animation data: their handlers pass a changed frame or animation to
 * the maker, mostly through ChangeFrames, and a later ShowFrames displays the result. The _listed
 * field holds the animation and index last shown, so that list and sliders are refilled only when
 * one of the two differs.
 */
using Kobura.Engine;
using Kobura.Stage.Interface;
using Kobura.Stage.People;

namespace Kobura.Game.Poses;

public sealed partial class PoseScreen
{
    private const float FramesPanelWidth = 236f;

    /// <summary>
    /// Indexed by a frame's mark. Mark 0 means unmarked: it has a button in the row of marks, but
    /// the list draws no spot for it. There must be at least KeyFrame.MarkCount colours, since Mark
    /// looks one up for each number below that.
    /// </summary>
    private static readonly Color[] MarkColors = [Color.White, Color.FromHex("#61DFF3"), Color.FromHex("#F38A8A"), Color.FromHex("#71F361"), Color.FromHex("#F2F361")];

    /// <summary>
    /// The sliders hold indexes into these tables, not times or speeds, so one slider step is one
    /// entry however far apart the entries lie. The values must ascend, because ShowFrames searches
    /// for the last one that is not too large.
    /// </summary>
    private static readonly int[] TimesInTenths = [.. FineThenCoarse(KeyFrame.LeastTenthsOfSecond, KeyFrame.MostTenthsOfSecond)], SpeedPercents = [.. FineThenCoarse(KeptAnimation.LeastSpeedPercent, KeptAnimation.MostSpeedPercent)];

    private readonly Button _animate = new("Animate", null, Roles.Quiet, "video") { Name = "animate", Tip = "Make an animation of several poses", Grow = 1f, Padding = 8f };
    private readonly Panel _frames = new()
    {
        Name = "frames-panel", Anchor = new Anchor(Align.End, Align.Stretch), Margin = WindowMargin, Width = FramesPanelWidth, Padding = 14f, Visible = false,
    };
    private readonly Button _new = new("", null, Roles.Quiet, "plus") { Name = "new-animation", Tip = "Begin a new one", Padding = 6f };
    private readonly ScrollList _frameList = new() { Name = "frames", RowHeight = 34f, Gap = 2f, Grow = 1f };
    private readonly Label _noFrames = new("Shape a pose and keep it as the first frame. Then shape the next one.", Roles.Caption) { Grow = 1f };
    private readonly Button _write = new("Keep in frame", null, Roles.Primary) { Name = "write-frame", TextAlign = Align.Start };
    private readonly Button _add = new("New frame", null, Roles.Button) { Name = "add-frame", TextAlign = Align.Start, Grow = 1f };
    private readonly Button _addBone = new("", null, Roles.Button, "hand") { Name = "add-bone-frame", Tip = "A frame that moves this bone alone" };
    private readonly Row _change = new() { Gap = 2f, Across = Align.Center };
    private readonly Slider _place = new() { Name = "frame-place", Tip = "Its place among the frames", Least = 1f, Step = 1f, Grow = 1f };
    private readonly Row _marks = new() { Gap = 2f };
    private readonly Button _skip = new("Leave out", null, Roles.Tab) { Name = "skip-frame", Tip = "Leave this frame out for now", Grow = 1f, Padding = new Edges(4f, 6f) };
    /// <summary>
    /// One button per axis; the position in the array is also the bit number of the button's
    /// OtherWay flag.
    /// </summary>
    private readonly Button[] _otherWays = [.. Enumerable.Range(0, 3)
        .Select(static axis =>
            new Button("", null, Roles.Tab) { Name = $"other-way-{axis}", Tip = "Turns the other way round", Grow = 1f, Padding = new Edges(4f, 6f) })];
    private readonly Row _ways = new() { Gap = 2f };
    private readonly Label _timeLabel = new("", Roles.Caption) { Wrap = false };
    private readonly Slider _time = new() { Name = "frame-time", Most = TimesInTenths.Length - 1, Step = 1f, Grow = 1f };
    private readonly Row _takesRow = new() { Gap = 8f };
    private readonly Label _speedLabel = new("", Roles.Caption) { Wrap = false };
    private readonly Slider _speed = new() { Name = "speed", Most = SpeedPercents.Length - 1, Step = 1f, Grow = 1f };
    private readonly Toggle _repeat = new("Repeat") { Name = "repeat" };
    private readonly Button _play = new("Preview", null, Roles.Button, "play") { Name = "play", Grow = 1f };
    private readonly Button _keep = new("", null, Roles.Button, "save") { Name = "keep-animation", Tip = "Keep it or share it" };
    /// <summary>
    /// Made in FramesPanel, as a field initialiser cannot call the instance method KeyHint.
    /// ShowFrames uses it unchecked, so the panel has to be built first.
    /// </summary>
    private Badge? _addHint;
    /// <summary>
    /// Starts with a null animation, which matches no maker, so the first ShowFrames fills in
    /// everything.
    /// </summary>
    private (KeptAnimation? Animation, int Chosen) _listed;

    private Panel FramesPanel()
    {
        _animate.Clicked = () => Edit(() => Maker?.AreFramesShown ^= true);
        _write.Clicked = () => Edit(WriteFrame);
        _add.Clicked = () => Edit(() => ChangeFrames(() => Maker!.Add()));
        _addBone.Clicked = () => Edit(() => ChangeFrames(() => Maker!.Add(_shownJoint)));
        // The place is an index into TimesInTenths, with 0 for the shortest time. Maker.Frame may
        // be taken as present because ShowFrames hides this row while no frame is chosen.
        _time.Changed = place => ChangeFrames(() => Maker!.Change(Maker.Frame! with { Takes = TimesInTenths[(int)place] }));
        _speed.Changed = place => ChangeFrames(() => Maker!.Put(Maker.Animation with { Speed = SpeedPercents[(int)place] }, Maker.ChosenIndex));
        _repeat.Changed = repeats => ChangeFrames(() => Maker!.Put(Maker.Animation with { Repeats = repeats }, Maker.ChosenIndex));
        // The index -1 means that no frame is chosen, the only fitting choice for an animation
        // without frames.
        _new.Clicked = () => Edit(() => ChangeFrames(() => Maker!.Put(new KeptAnimation(), -1)));
        _play.Clicked = () => Edit(TogglePreview);
        _keep.Clicked = () => SideMenu.Open(World, AnimationMenu.Entrance);
        // The slider counts from 1, ChosenIndex from 0, and Shift takes a distance. Dragging the
        // second frame (index 1) to place 5 gives 5 - 1 - 1 = 3 places later; dragging it to place
        // 1 gives -1.
        _place.Settled = place => ChangeFrames(() => Maker!.Shift((int)place - 1 - Maker.ChosenIndex));
        _change.Children.Add(Small("up", "Earlier", () => Maker!.Shift(-1)));
        _change.Children.Add(Small("down", "Move later", () => Maker!.Shift(1)));
        _change.Children.Add(_place);
        _change.Children.Add(Small("trash", "Take this frame out", () => Maker!.Remove()));
        _skip.Clicked = () => Edit(() => ChangeFrames(() => Maker!.Change(Maker.Frame! with { IsSkipped = !Maker.Frame!.IsSkipped })));
        for (int axis = 0; axis < _otherWays.Length; axis++)
        {
            // Axes 0, 1 and 2 give the flags 1, 2 and 4, and the exclusive or below flips one of
            // them without touching the others. The flag needs its own variable inside the loop:
            // handlers that captured axis would all see its final value, 3.
            var way = (OtherWay)(1 << axis);
            _otherWays[axis].Clicked = () => Edit(() => ChangeFrames(() => Maker!.Change(Maker.Frame! with { OtherWay = Maker.Frame!.OtherWay ^ way })));
        }

        _marks.Children.Add(Enumerable.Range(0, KeyFrame.MarkCount).Select(Mark));
        _takesRow.Children.Add(_timeLabel);
        _takesRow.Children.Add(_time);
        _ways.Children.Add(_skip);
        _ways.Children.Add(_otherWays);
        _write.Children.Add(KeyHint());
        _add.Children.Add(_addHint = KeyHint());
        _frames.Children.Add(new Column
        {
            Gap = 8f,
            Children =
            {
                new Row { Children = { new Label("Animation", Roles.Heading) { Wrap = false, Grow = 1f }, _new } },
                _noFrames, _frameList, _change, _marks, _ways, _takesRow, _write,
                new Row { Gap = 6f, Children = { _add, _addBone } },
                new Row { Gap = 8f, Children = { _speedLabel, _speed } },
                _repeat,
                new Row { Gap = 6f, Children = { _play, _keep } },
            },
        });
        return _frames;
    }

    private void ShowFrames(AnimationMaker maker)
    {
        (_animate.Selected, _frames.Visible) = (maker.AreFramesShown, maker.AreFramesShown && Interface.Screen<SideMenu>() is null);
        // The room on the right follows the frames panel, so that the bar and the hint stay
        // between the panels on both sides.
        _bar.Margin = _hint.Margin = new Edges(BonesPanelWidth, 0f, maker.AreFramesShown ? FramesPanelWidth : 0f, WindowMargin);
        // A frame for one bone needs a chosen bone and an earlier frame, so it cannot begin an
        // animation.
        _addBone.Visible = _shownJoint is not null && maker.Animation.Frames.Count > 0 && !maker.IsFull;
        (_play.Text, _play.Icon) = maker.IsPlaying ? ("Stop", "pause") : ("Preview", "play");
        // Whatever can change while the animation and the chosen index stay the same, such as
        // playing, the chosen bone or an open side menu, has to be handled above this return, or
        // it would go stale.
        if (_listed == (maker.Animation, maker.ChosenIndex))
        {
            return;
        }

        _listed = (maker.Animation, maker.ChosenIndex);
        var animation = maker.Animation;
        bool isEmpty = animation.Frames.Count == 0;
        (_noFrames.Visible, _frameList.Visible) = (isEmpty, !isEmpty);
        // Clicking the chosen row again passes -1 and so gives up the choice. The rows read the
        // animation captured here, which is why MakeRow is set anew before each Refresh.
        _frameList.MakeRow = i => new Button($"{i + 1}", () => Edit(() => ChooseFrame(i == maker.ChosenIndex ? -1 : i)), Roles.Quiet)
        {
            Name = $"frame-{i + 1}",
            Selected = i == maker.ChosenIndex,
            Padding = new Edges(10f, 4f),
            TextAlign = Align.Start,
            Children =
            {
                animation.Frames[i].Mark > 0
                    ? new ColorSpot(MarkColors[animation.Frames[i].Mark])
                    {
                        Width = 14f, Height = 14f, Anchor = Anchor.Left, Margin = new Edges(20f, 0f, 0f, 0f),
                    }
                    : null,
                animation.Frames[i].IsPart ? new Label(animation.Frames[i].Pose.Known().FirstOrDefault().Joint?.Text ?? "", Roles.Caption)
                {
                    Anchor = Anchor.Left, Margin = new Edges(animation.Frames[i].Mark > 0 ? 42f : 22f, 0f, 0f, 0f),
                    Width = animation.Frames[i].Mark > 0 ? 100f : 120f, Wrap = false,
                } : null,
                new Label(animation.Frames[i].IsSkipped ? "Leave out" : $"{animation.SecondsUntil(i):0.0} s", Roles.Caption) { Anchor = Anchor.Right, Wrap = false },
            },
        };
        _frameList.Refresh(animation.Frames.Count);
        if (maker.ChosenIndex >= 0)
        {
            _frameList.Reveal(maker.ChosenIndex);
        }

        _skip.Selected = maker.Frame is { IsSkipped: true };
        // The first bone that can turn two ways gives the buttons their names, while the flags
        // belong to the whole frame. If there is no such bone, turning is null and all three
        // buttons disappear.
        var turning = maker.Frame?.WithTwoWays.FirstOrDefault();
        for (int axis = 0; axis < _otherWays.Length; axis++)
        {
            _otherWays[axis].Visible = turning?.HasTwoWays(axis) == true;
            _otherWays[axis].Text = turning?.Turns[axis].Name ?? "";
            _otherWays[axis].Selected = maker.Frame?.OtherWay.HasFlag((OtherWay)(1 << axis)) == true;
        }

        foreach (var (mark, i) in _marks.Children.OfType<Button>().Select(static (b, i) => (b, i)))
        {
            // Without a frame the comparison is with null, so no mark is selected; an unmarked
            // frame selects button 0.
            mark.Selected = maker.Frame?.Mark == i;
        }

        // These controls work on the chosen frame, and hiding them without one is what lets their
        // handlers use Maker.Frame unchecked.
        _marks.Visible = _ways.Visible = _change.Visible = _takesRow.Visible = _write.Visible = maker.Frame is not null;
        _add.Enabled = !maker.IsFull;
        // The write button carries the same key hint and is visible only with a chosen frame. The
        // hint thus moves between the two buttons and never shows on both.
        _addHint!.Visible = maker.Frame is null;
        _new.Visible = _play.Enabled = !isEmpty;
        _place.Most = animation.Frames.Count;
        // Adds back the 1 that the Settled handler takes off. With nothing chosen this gives 0,
        // below the slider's least value, but the row is hidden then.
        _place.SetSilently(maker.ChosenIndex + 1f);
        _timeLabel.Text = $"Comes within {(maker.Frame?.Takes ?? 0) / 10f:0.0} s";
        // Takes the largest entry that does not exceed the frame's time: between entries 20 and
        // 25, a time of 23 shows as 20. Without a frame the comparison with null is false
        // throughout and the result is -1, again in a hidden row.
        _time.SetSilently(Array.FindLastIndex(TimesInTenths, t => t <= maker.Frame?.Takes));
        _speedLabel.Text = $"Speed {animation.Speed} %";
        _speed.SetSilently(Array.FindLastIndex(SpeedPercents, s => s <= animation.Speed));
        _repeat.SetSilently(animation.Repeats);
    }

    private static IEnumerable<int> FineThenCoarse(int least, int most)
    {
        // Steps are 1 below 20, 5 below 200 and 25 from there on: 18, 19, 20, 25, 30 and so on to
        // 195, 200, 225. The upper limit is included only if a step lands on it; from 200 with a
        // limit of 210 the sequence ends at 200. If least exceeds most, it is empty.
        for (int number = least; number <= most; number += number < 20 ? 1 : number < 200 ? 5 : 25)
        {
            yield return number;
        }
    }

    private Button Mark(int number) => new("", () => Edit(() => ChangeFrames(() => Maker!.Change(Maker.Frame! with { Mark = number }))), Roles.Tile)
    {
        Name = $"mark-{number}",
        Tip = "Mark this frame with a colour",
        Grow = 1f,
        Padding = 4f,
        Children = { new ColorSpot(MarkColors[number]) { Width = 16f, Height = 16f, Anchor = Anchor.Center } },
    };

    private Badge KeyHint() => new(Controls.Hint(World.Input, "KeepFrame")) { Anchor = Anchor.Right };

    /// <summary>
    /// The icon also makes the button's name, so two small buttons with the same icon would share
    /// one name.
    /// </summary>
    private Button Small(string icon, string tip, Action change) =>
        new("", () => Edit(() => ChangeFrames(change)), Roles.Quiet, icon) { Name = "frame-" + icon, Tip = tip, Padding = 8f };
}
