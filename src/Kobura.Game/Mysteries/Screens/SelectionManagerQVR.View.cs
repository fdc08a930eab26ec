/*
 * Builds the search screen's widgets once in Build and refills them from the current state in
 * Show. Show lists the possible actions and visible things through Search while no slot is chosen,
 * or the buttons for the chosen thing through InTheHand. A Handle turns pointer input into calls
 * of Turn, Zoom and Touch. The widgets don't follow the state by themselves, so code that changes
 * _slot, _held, _isAsking or _hasClosedOtherPart has to call Show before the player sees the
 * change.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.Mysteries;
using Kobura.Stage.Interface;

namespace Kobura.Game.Mysteries;

public sealed partial class SelectionManagerQVR
{
    private const float PanelWidth = 400f;

    private static readonly Color Backdrop = Color.FromHex("#F3E6D0");

    private readonly Column _content = new() { Gap = 8f };
    private readonly Handle _handle = new() { Name = "turn", Anchor = Anchor.Fill };
    private readonly Panel _hint = new()
    {
        Name = "hand-keys",
        Role = Roles.Hud,
        Anchor = Anchor.TopLeft,
        Margin = 28f,
        Padding = new Edges(16f, 10f),
        Visible = false,
    };

    /// <summary>
    /// Set by Build; Show uses it without a null check, so Build has to run first.
    /// </summary>
    private Frame _frame = null!;

    protected override Widget Build()
    {
        (_handle.Turned, _handle.Zoomed, _handle.Touched) = (Turn, Zoom, Touch);
        _frame = new Frame("", OnBack, "hand") { Anchor = Anchor.TopRight, Margin = new Edges(0f, 72f, 24f, 24f), Width = PanelWidth, MaxHeight = 620f };
        _frame.Heading.Wrap = true;
        _frame.Body.Children.Add(new ScrollView { Children = { _content } });
        return new Widget { Children = { _handle, _hint, _frame } };
    }

    private void Show()
    {
        _hint.Visible = _held is not null;
        // The keys are chosen when Show runs, so a change between keyboard and gamepad appears at
        // the next call.
        _hint.Children.Set([World.Input.UsesGamepad
            ? new KeyLegend((["Right stick"], "Turn it"), ([Controls.NameOf(Key.PadLeftTrigger), Controls.NameOf(Key.PadRightTrigger)], "Closer or further"))
            : new KeyLegend((["W", "A", "S", "D"], "Turn it"), (["Q", "E"], "Closer or further"))]);
        _frame.Heading.Text = _slot?.name ?? Furniture.qvrJSONStoryModeItem.name;
        _content.Children.Clear();
        _content.Children.Add(_slot is { } slot ? InTheHand(slot) : Search());
        // The first enabled button in list order gets the focus, so the order in Search and
        // InTheHand decides what a confirming key presses. While a request is running, the buttons
        // of InTheHand are disabled and none of them is focused here.
        _content.Tree().FirstOrDefault(static w => w is Button { Enabled: true })?.Focus();
    }

    private IEnumerable<Widget> Search()
    {
        var item = Furniture.qvrJSONStoryModeItem;
        if (item.location.Length > 0)
        {
            yield return new Label(item.location, Roles.Caption);
        }

        foreach (var action in item.actions.Where(IsPossible))
        {
            // A locked part keeps its button, marked with a lock and the lock's name; pressing it
            // lets Act rattle the door instead of opening it.
            bool isLocked = action.actualAction == QVRJSONStoryModeItemAction.Open && Book.itsLockedForMe(action.lockedByID);
            yield return new Button("", () => Act(action))
            {
                Name = $"{action.actualAction}-{action.position}",
                Role = action.actualAction == QVRJSONStoryModeItemAction.Exit ? Roles.Quiet : Roles.Button,
                Children =
                {
                    new Row
                    {
                        Gap = 10f,
                        Across = Align.Center,
                        Children =
                        {
                            new Icon(isLocked ? "lock" : action.actualAction == QVRJSONStoryModeItemAction.Exit ? "back" : "hand", 18f),
                            new Label(action.name) { Bold = true, Grow = 1f },
                            isLocked ? new Label(action.lockedByName, Roles.Caption) : null,
                        },
                    },
                },
            };
        }

        if (_hasClosedOtherPart)
        {
            yield return new Label("They are in each other's way: only one is open at a time.", Roles.Caption) { Name = "one-at-a-time" };
        }

        // Slots without an object in the scene are left out, since Observe would have nothing to
        // copy.
        QVRJSONStoryModeItemSlot[] things = [.. item.slots.Where(s => Furniture.Shows(s) && Furniture.ThingOf(s) is not null)];
        yield return new Label(things.Length > 0 ? "What you see" : "There is nothing to be seen.", things.Length > 0 ? Roles.Heading : Roles.Caption)
        {
            Margin = new Edges(2f, 8f, 0f, 0f),
        };
        foreach (var thing in things)
        {
            yield return new Button(thing.name, () => Observe(thing), Roles.Item, Furniture.InvestigatedSlots.Contains(thing) ? "check" : "search")
            {
                Name = "thing-" + thing.key, TextAlign = Align.Start,
            };
        }
    }

    private IEnumerable<Widget> InTheHand(QVRJSONStoryModeItemSlot slot)
    {
        yield return new Label("Turn it round: some things have two sides.", Roles.Caption);
        bool isKnown = Furniture.InvestigatedSlots.Contains(slot);
        if (!isKnown)
        {
            yield return new Button("Investigate", Investigate, Roles.Primary, "search") { Name = "investigate", Enabled = !_isAsking };
        }

        if (slot.collectable)
        {
            yield return new Button(isKnown ? "Take it along" : "Investigate it before you take it", Collect, Roles.Primary, "bag")
            {
                Name = "collect", Enabled = isKnown && !_isAsking,
            };
        }

        yield return new Button("Put it back", OnBack, Roles.Quiet, "back") { Name = "put-back", Enabled = !_isAsking };
        if (isKnown)
        {
            // The first button gets the focus, and the key that continues a conversation might press it by accident.
            // So this button comes last.
            yield return new Button("Investigate again", Investigate, Roles.Quiet, "search") { Name = "investigate-again", Enabled = !_isAsking };
        }
    }

    /// <summary>
    /// Exit is always possible. Another action needs a part at its position, and the part's state
    /// picks one of the pair: for a closed part Opened is false, so Open gives false == false and
    /// is offered, while Close gives false == true and isn't. Touch relies on this check, because
    /// it then indexes the list of parts directly.
    /// </summary>
    private bool IsPossible(QVRJSONStoryModeItemAction action) =>
        action.actualAction == QVRJSONStoryModeItemAction.Exit
        || Furniture.ListAnimationsDynamics.ElementAtOrDefault(action.position) is { } part && part.Opened == (action.actualAction == QVRJSONStoryModeItemAction.Close);

    private sealed class Handle : Widget
    {
        /// <summary>
        /// Negative, so a scroll with positive Y brings the thing nearer. Only the sign of the
        /// scroll counts: 1 and 3 both give -0.08.
        /// </summary>
        private const float MetresPerNotch = -0.08f;

        /// <summary>
        /// Remembers where the pointer went down, since OnClick gets no position.
        /// </summary>
        private Vector2 _at;

        public Action<Vector2> Turned { get; set; } = static _ => { };

        public Action<float> Zoomed { get; set; } = static _ => { };

        /// <summary>Called with the clicked place, from (0, 0) to (1, 1), and with the ratio of width to height.</summary>
        public Action<Vector2, float> Touched { get; set; } = static (_, _) => { };

        protected override bool TakesPointer => true;

        protected override bool KeepsDrag => true;

        protected override void OnPointerDrag(Vector2 at, Vector2 by) => Turned(by);

        protected override void OnPointerDown(Vector2 at) => _at = at;

        /// <summary>
        /// In an area of 1600 by 900 at (0, 0), a press at (800, 225) gives (0.5, 0.25) and a ratio
        /// of about 1.78.
        /// </summary>
        protected override void OnClick() => Touched((_at - new Vector2(Area.X, Area.Y)) / Area.Size, Area.Width / Area.Height);

        protected override bool OnScroll(Vector2 by)
        {
            Zoomed(MathF.Sign(by.Y) * MetresPerNotch);
            return true;
        }
    }
}
