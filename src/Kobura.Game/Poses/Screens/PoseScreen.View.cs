/*
 * Lays out the pose editor and keeps it in step with Editing. Panels builds the bone list, the
 * edit bar, the hint and the frames panel; ShowChosen then reads the chosen bone and fills in
 * names, slider ranges and angles. Input goes the other way, through Edit, Choose and Turn. Panels
 * has to run before ShowChosen, which indexes the turn rows made there. The joint in _shownJoint
 * is shared with the frames panel, which offers a frame for that bone alone.
 */
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Stage.Interface;
using Kobura.Stage.People;

namespace Kobura.Game.Poses;

public sealed partial class PoseScreen
{
    private const float WindowMargin = 16f;
    private const float BonesPanelWidth = 250f;

    /// <summary>
    /// The groups flattened into one list: each gives a heading with a null joint, followed by its
    /// joints, so a group of two joints takes three rows. RowOf tells the two kinds apart by that
    /// null.
    /// </summary>
    private static readonly IReadOnlyList<(string Text, BodyJoint? Joint)> Rows =
        [.. BodyJoint.Groups.SelectMany(static g => g.Joints.Select(static j => (j.Text, (BodyJoint?)j)).Prepend((g.Name, null)))];

    private readonly ScrollList _bones = new() { Name = "bones", RowHeight = 34f, Gap = 2f, Grow = 1f };
    private readonly Button _undo = new("", null, Roles.Quiet, "undo") { Name = "undo", Tip = "Undo (Ctrl+Z)", Padding = 8f };
    private readonly Button _redo = new("", null, Roles.Quiet, "redo") { Name = "redo", Tip = "Redo (Ctrl+Y)", Padding = 8f };
    private readonly Panel _bar = new() { Name = "edit-bar", Role = Roles.Hud, Anchor = Anchor.Bottom, Margin = new Edges(BonesPanelWidth, 0f, 0f, WindowMargin), Padding = new Edges(14f, 8f) };
    /// <summary>
    /// Takes the same spot as the edit bar, so ShowChosen must never show both: the bar needs a
    /// chosen bone, the hint needs none.
    /// </summary>
    private readonly Panel _hint = new()
    {
        Name = "pose-hint",
        Role = Roles.Hud,
        Anchor = Anchor.Bottom,
        Margin = new Edges(BonesPanelWidth, 0f, 0f, WindowMargin),
        Padding = new Edges(16f, 10f),
        Children = { new Label("Click a part of the body, then turn it by the rings or below", Roles.Caption) { Wrap = false } },
    };

    private readonly Label _name = new() { Name = "chosen", Bold = true, Wrap = false };
    private readonly Button _turn = new("Turn", null, Roles.Quiet, "refresh") { Name = "turn" };
    private readonly Button _move = new("Move", null, Roles.Quiet, "move") { Name = "move" };
    private readonly List<Button> _steps = [];
    /// <summary>
    /// Indexed by axis, in the same order as a joint's Turns and the result of AnglesOf.
    /// </summary>
    private readonly List<(Widget Row, Label Name, Slider Slider)> _turns = [];
    /// <summary>
    /// The joint the bone list was last drawn for, or null if no bone was chosen.
    /// </summary>
    private BodyJoint? _shownJoint;
    /// <summary>
    /// The list's height at its last refresh; a different height makes ShowChosen refresh and
    /// scroll again.
    /// </summary>
    private float _listHeight;

    protected override IEnumerable<Widget> Panels()
    {
        (_undo.Clicked, _redo.Clicked) = (() => Edit(Editing.Undo), () => Edit(Editing.Redo));
        (_turn.Clicked, _move.Clicked) = (() => Edit(() => Editing.Use(EditTools.Turn)), () => Edit(() => Editing.Use(EditTools.Move)));
        // Data keeps the step itself with its button, so ShowChosen can find the current one
        // without reading the text. Steps and turn rows are appended, so Panels counts on running
        // once for each screen: a second run would leave six turn rows instead of three.
        _steps.AddRange(Steps.Select(s => new Button(s.Text, () => Edit(() => Editing.Step = s), Roles.Tab) { Name = s.Text, Data = s, Tip = "How far one step goes" }));
        _turns.AddRange(Enumerable.Range(0, 3).Select(TurnRow));
        _bones.Show(Rows, RowOf);
        _bar.Children.Add(new Column
        {
            Gap = 6f,
            Children =
            {
                new Row
                {
                    Gap = 4f,
                    Children =
                    {
                        _name, new Widget { Grow = 1f, MinWidth = 16f }, _turn, _move,
                        new Panel { Role = Roles.TabBar, Children = { new Row { Gap = 2f, Children = { _steps } } } },
                        new Button("As it was", () => Edit(Reset), Roles.Quiet) { Name = "reset" },
                    },
                },
                new Row { Gap = 18f, Children = { _turns.Select(static t => t.Row) } },
            },
        });
        return
        [
            new Panel
            {
                Anchor = new Anchor(Align.Start, Align.Stretch),
                Margin = WindowMargin,
                Width = BonesPanelWidth,
                Padding = 14f,
                Children =
                {
                    new Column
                    {
                        Gap = 10f,
                        Children =
                        {
                            new Row
                            {
                                Children =
                                {
                                    new Label("Your pose", Roles.Heading) { Grow = 1f, Wrap = false },
                                    new Button("", Close, Roles.Quiet, "close") { Name = "close", Tip = "Done", Padding = 6f, IsSecondary = true },
                                },
                            },
                            _bones,
                            MakeLegend(),
                            new Row
                            {
                                Gap = 2f,
                                Children =
                                {
                                    new Button("Move again", () => _editor?.Release(), Roles.Quiet)
                                    {
                                        Name = "release", Tip = "Let go of the pose and breathe and look about again", Grow = 1f, Padding = 8f,
                                    },
                                    _undo,
                                    _redo,
                                },
                            },
                            new Row
                            {
                                Gap = 2f,
                                Children =
                                {
                                    _animate,
                                    new Button("", () => SideMenu.Open(World, PoseMenu.Entrance), Roles.Quiet, "save")
                                    {
                                        Name = "keep-pose", Tip = "Keep it or share it", Padding = 8f,
                                    },
                                    new Button("", () => SideMenu.Open(World, WalkMenu.Entrance), Roles.Quiet, "run")
                                    {
                                        Name = "walk-like-it", Tip = "Keep parts of this pose while you walk", Padding = 8f,
                                    },
                                },
                            },
                        },
                    },
                },
            },
            _bar,
            _hint,
            FramesPanel(),
        ];
    }

    protected override void ShowChosen()
    {
        (_undo.Enabled, _redo.Enabled) = (Editing.CanUndo, Editing.CanRedo);
        // If nothing is chosen, or something other than a bone, this is null; the bar then hides
        // and the hint may show.
        var bone = Editing.Chosen as PosedBone;
        (_bar.Visible, _hint.Visible) = (bone is not null, bone is null && Interface.Screen<SideMenu>() is null);

        // The chosen bone changes the help below the list, and with it the list's height a frame later.
        if (_shownJoint != bone?.Joint || _listHeight != _bones.Area.Height)
        {
            (_shownJoint, _listHeight) = (bone?.Joint, _bones.Area.Height);
            // RowOf reads _shownJoint to mark the selected row, so the field has to be set before
            // the rows are made again.
            _bones.Refresh();
            // Headings have a null joint too. Without this check a cleared choice would match the
            // first heading and scroll the list back to it.
            if (_shownJoint is not null)
            {
                // The index counts the headings as well, as it must, since the list was filled
                // from the same Rows.
                _bones.Reveal(Rows.ToList().FindIndex(r => r.Joint == _shownJoint));
            }
        }

        // The undo buttons, the panels' visibility and the list are up to date by now. The rest
        // needs a bone that exists, because it reads its angles.
        if (bone is not { Exists: true })
        {
            return;
        }

        _name.Text = bone.Joint.Text;
        // Both buttons come and go together: if the choice cannot be moved, there are no two tools
        // to pick from.
        _turn.Visible = _move.Visible = Editing.Can(EditTools.Move);
        (_turn.Selected, _move.Selected) = (Editing.Tool == EditTools.Turn, Editing.Tool == EditTools.Move);
        _steps.ForEach(b => b.Selected = Editing.Step.Equals(b.Data));
        var angles = AnglesOf(bone);
        for (int axis = 0; axis < 3; axis++)
        {
            // One axis number picks the joint's limits, the row of controls and the angle, so the
            // three must keep the same order.
            var (turn, (row, name, slider)) = (bone.Joint.Turns[axis], _turns[axis]);
            // An empty name means that the joint offers no turn about this axis, so its row is
            // hidden. An elbow-like joint with one named turn would show a single slider.
            row.Visible = turn.Name.Length > 0;
            name.Text = turn.Name;
            (slider.Least, slider.Most) = (turn.Least, turn.Most);
            // Set after the range, which until then belonged to the bone shown before. It is set
            // silently because a Changed call would run Turn, and merely showing a bone would edit
            // the pose.
            slider.SetSilently(angles[axis]);
        }
    }

    /// <summary>
    /// Selected is fixed when the button is made, so a new choice shows only after the list is
    /// refreshed.
    /// </summary>
    private Widget RowOf((string Text, BodyJoint? Joint) row) => row.Joint is { } joint
        ? new Button(joint.Text, () => Choose(joint), Roles.Quiet) { Name = joint.Bone, Selected = joint == _shownJoint, Padding = new Edges(10f, 4f), TextAlign = Align.Start }
        : new Label(row.Text, Roles.Caption) { Wrap = false, Margin = new Edges(4f, 12f, 0f, 0f) };

    private (Widget, Label, Slider) TurnRow(int axis)
    {
        var name = new Label("", Roles.Caption) { Wrap = false };
        // Turn receives each new angle in degrees while the slider changes; Settle is called
        // separately, once the slider has settled.
        var slider = new Slider { Name = $"turn-{axis}", Width = 130f, Changed = degrees => Turn(axis, degrees), Settled = _ => Editing.Settle() };
        return (new Row { Gap = 8f, Children = { name, slider } }, name, slider);
    }
}
