/*
 * Shows what floats above the screens: one popup, a stack of notices, a tip and message dialogs.
 * Notices come in through Notice or Report, are kept in _notices from oldest to newest, and are
 * placed by StackNotices, which must run again after a change to the list, the margin or the areas
 * to avoid. UpdateNoticesAndTip does the timed work: it opens a queued message, removes notices
 * that are over, and shows, swaps or hides the tip. Popups and tips go into _overlay and are
 * placed by a margin from the top left corner, followed by Layout.
 */
using System.Numerics;

namespace Kobura.Engine;

public sealed partial class UserInterface
{
    private const float TipDelaySeconds = 0.5f;

    private const float NoticeSeconds = 3f;

    private const float ReportSeconds = 25f;

    private const float NoticeEdgeGap = 16f;

    /// <summary>
    /// Times are in seconds of World.Time.RealNow; IsPast can end a notice before Ends.
    /// </summary>
    private readonly List<(Widget Widget, double Begins, double Ends, Func<bool>? IsPast)> _notices = [];
    private readonly Queue<(string Title, string Text)> _unaskedMessages = [];
    private Widget? _popup;
    private Widget? _popupOwner;
    private Label? _tip;

    /// <summary>
    /// As found by the last update that had notices to place; StackNotices reads it and does not
    /// look again.
    /// </summary>
    private Rect[] _areasToAvoid = [];

    public event Action<string>? Noticed;

    public Edges NoticeMargin
    {
        get;
        set
        {
            field = value;
            StackNotices();
        }
    }

    /// <summary>
    /// Includes the gap after the last notice, and is 0 without notices.
    /// </summary>
    public float NoticesBottom { get; private set; }

    public IEnumerable<Rect> NoticeAreas => _notices.Select(static n => n.Widget.Area);

    public void OpenPopup(Widget popup, Widget owner)
    {
        // The fields hold a single popup, so an old one must leave the overlay before they are
        // overwritten.
        ClosePopup();
        _popup = popup;
        _popupOwner = owner;
        _overlay.Children.Add(popup);
        PlaceBeside(popup, owner.Area, 4f);
    }

    internal bool HasPopup(Widget owner) => _popupOwner == owner;

    public void ClosePopup()
    {
        if (_popup is { } popup)
        {
            var owner = _popupOwner;
            // Cleared before Remove and Focus: a TextField asks HasPopup in OnFocus and must no
            // longer count as the owner.
            _popup = _popupOwner = null;
            popup.Remove();
            Focus(owner?.IsShown == true ? owner : null);
        }
    }

    public void Notice(string text, string role = Roles.Notice)
    {
        // 50 characters give 3 + 1.5 = 4.5 seconds.
        double ends = World.Time.RealNow + NoticeSeconds + (text.Length * 0.03);
        // A repeated text extends the notice on show instead of stacking a copy. One with 0.24
        // seconds or less left, at the default transition, is fading or about to, so the text gets
        // a new notice.
        int same = _notices.FindIndex(n => n.Widget.Role == role && text.Equals(n.Widget.Data) && n.Ends - World.Time.RealNow > Theme.TransitionSeconds * 2f);
        if (same >= 0)
        {
            _notices[same] = _notices[same] with { Ends = ends };
            return;
        }

        string icon = role == Roles.Success ? "check" : role == Roles.Failure ? "warning" : "info";
        var notice = Notice(new Row { Gap = 10f, Children = { new Icon(icon, 22f), new Label(text) { Grow = 1f } } }, role, ends);

        (notice.Data, notice.IsClickThrough) = (text, true);
        // Not reached for a repeated text, and not called for notices made from a widget.
        Noticed?.Invoke(text);
    }

    public void Notice(Widget content) => Notice(content, Roles.Notice, World.Time.RealNow + NoticeSeconds + 1.0);

    public void Report(Widget content, Func<bool>? isPast = null)
    {
        var button = new Button("", null, Roles.Quiet, "close") { Name = "close-report", Tip = "Close", Padding = 6f, MinHeight = 32f };
        var notice = Notice(new Row { Gap = 10f, Children = { content, button } }, Roles.Notice, World.Time.RealNow + ReportSeconds, isPast);
        // The handler needs the finished notice, which itself contains the button, so it is
        // attached afterwards.
        button.Clicked = () =>
        {
            _notices.RemoveAll(n => n.Widget == notice);
            notice.Remove();
            StackNotices();
        };
    }

    public void EndNotices(string words = "")
    {
        _notices.RemoveAll(n =>
        {
            // Empty words end every notice; otherwise the text kept in Data decides, with upper
            // and lower case told apart.
            bool ends = words.Length == 0 || (n.Widget.Data as string)?.Contains(words, StringComparison.Ordinal) == true;
            if (ends)
            {
                n.Widget.Remove();
            }

            return ends;
        });
        StackNotices();
    }

    private Panel Notice(Widget content, string role, double ends, Func<bool>? isPast = null)
    {
        var notice = new Panel { Role = role, Name = "notice", Anchor = Anchor.Top, MaxWidth = 560f, Children = { content } };
        _overlay.Children.Add(notice);
        _notices.Add((notice, World.Time.RealNow, ends, isPast));
        // At most four stay; the oldest leaves even if its time is not over.
        if (_notices.Count > 4)
        {
            _notices[0].Widget.Remove();
            _notices.RemoveAt(0);
        }

        StackNotices();
        return notice;
    }

    public QuestionDialog Ask(string title, string text, string yes, Action onYes, string no = "Cancel", bool destroys = false) =>
        Open<QuestionDialog>(d => (d.Title, d.Text, d.Yes, d.OnYes, d.No, d.IsDestructive) = (title, text, yes, onYes, no, destroys));

    public QuestionDialog Tell(string title, string text, string ok = "OK") =>
        Open<QuestionDialog>(d => (d.Title, d.Text, d.Yes, d.No) = (title, text, ok, ""));

    public void TellUnasked(string title, string text) => _unaskedMessages.Enqueue((title, text));

    private void UpdateNoticesAndTip()
    {
        double now = World.Time.RealNow;
        // Takes at most one message per call and none while WrittenField is set; the rest wait in
        // the queue.
        if (WrittenField is null && _unaskedMessages.TryDequeue(out var news))
        {
            Tell(news.Title, news.Text).IsUnasked = true;
        }

        if (_notices.RemoveAll(n =>
        {
            bool over = n.Ends <= now || n.IsPast?.Invoke() == true;
            if (over)
            {
                n.Widget.Remove();
            }

            return over;
        }) > 0)
        {
            StackNotices();
        }

        // Looks for areas just while there are notices, and restacks here just when the areas
        // differ, since stacking measures the notices again.
        if (_notices.Count > 0 && FindAreasToAvoid() is var read && !read.SequenceEqual(_areasToAvoid))
        {
            _areasToAvoid = read;
            StackNotices();
        }

        bool isPad = World.Input.UsesGamepad && ShowsFocus;
        var said = TipOf(isPad ? Focused : _hovered);
        // Waits for half a second of rest without a press. With no tip wanted and none shown there
        // is nothing to do.
        if (_pressed is not null || now - _restsSince < TipDelaySeconds || (said is null && _tip is null))
        {
            return;
        }

        // Opening or hiding a screen changes the widget under a resting pointer.
        if (said is null || (!isPad && At(_pointer) != _hovered))
        {
            HideTip();
            MovePointer(_pointer);
        }
        else if (!said.Tip!.Equals(_tip?.Data))
        {
            // Does without HideTip, which would restart the delay.
            _tip?.Remove();
            ShowTip(said);
        }
    }

    /// <summary>
    /// Looks for a place where the tip covers no heading, no progress bar and nothing clickable. Without such a place, a tip for
    /// the HUD stays hidden, but a tip for a menu may cover something.
    /// </summary>
    private void ShowTip(Widget said)
    {
        const float Gap = 6f;

        const float Step = 24f;

        const float SideReach = 200f, PanelReach = 440f, UpwardReach = 120f;
        // Data keeps the full tip even if the label leaves out the shortcut, since the update
        // compares Data with Tip to see whether this tip is already up.
        _tip = new Label(World.Input.UsesGamepad ? WithoutKey(said.Tip!) : said.Tip!, Roles.Tip) { Name = "tip", Data = said.Tip, MaxWidth = 320f, IsClickThrough = true };
        _overlay.Children.Add(_tip);
        var (area, size) = (said.Area, _tip.Measure(Size));
        float x = Math.Clamp(area.X, 0f, MathF.Max(0f, Size.X - size.X - Gap));
        float y = Math.Clamp(area.Center.Y - (size.Y / 2f), 0f, MathF.Max(0f, Size.Y - size.Y));
        var (below, above) = (area.Bottom + Gap, area.Y - Gap - size.Y);
        // The order is the preference, as FirstFree takes the first place that is free: below,
        // above, left, right, then farther out.
        List<Vector2> places = [new(x, below), new(x, above), new(area.X - Gap - size.X, y), new(area.Right + Gap, y)];
        // Runs from 24 to 192, so eight steps of five places each.
        for (float far = Step; far < SideReach; far += Step)
        {
            places.AddRange([new(x - far, below), new(x + far, below), new(x - far, above), new(x + far, above), new(area.Right + far, y)]);
        }

        // Tries places farther up, such as between two rows of buttons.
        for (float up = Step; up < UpwardReach && said.Screen?.Kind != ScreenKind.Hud; up += Step)
        {
            for (float far = 0f; far < UpwardReach; far += Step)
            {
                places.AddRange([new(x - far, above - up), new(x + far, above - up)]);
            }
        }

        // Tries places beside the whole panel.
        for (float far = Step; far < PanelReach; far += Step)
        {
            places.Add(new(area.X - far - size.X, y));
        }

        if (FirstFree(places, size) is not { } free)
        {
            PlaceBeside(_tip, area, Gap);
            // A hidden tip stays in _tip, so later updates recognise it and do not repeat the
            // search.
            _tip.Visible = said.Screen?.Kind != ScreenKind.Hud;
            return;
        }

        (_tip.Anchor, _tip.Margin) = (Anchor.TopLeft, new Edges(free.X, free.Y, 0f, 0f));
        Layout();
    }

    private Vector2? FirstFree(List<Vector2> places, Vector2 size)
    {
        var all = _screens.SelectMany(static s => s.Root.Tree()).Where(static w => w.IsShown).ToList();
        // A heading's area can be wider than its words, so it is cut to the measured width and the
        // empty rest may be covered.
        var read = all.OfType<Label>().Where(static l => l is { Role: Roles.Heading, Text.Length: > 0 })
            .Select(l => l.Area with { Width = MathF.Min(l.Area.Width, l.Measure(l.Area.Size).X) })
            .Concat(all.OfType<ProgressBar>().Select(static b => b.Area)).ToList();
        int free = places.FindIndex(p => IsFree(new Rect(p.X, p.Y, size.X, size.Y), read));
        return free < 0 ? null : places[free];
    }

    /// <summary>Removes the keyboard shortcut from the end of a tip such as "Undo (Ctrl+Z)".</summary>
    private static string WithoutKey(string tip)
    {
        int at = tip.LastIndexOf(" (", StringComparison.Ordinal);
        // A space inside the brackets means words, not a shortcut, so "Copy (all layers)" stays
        // whole.
        return at > 0 && tip.EndsWith(')') && !tip.AsSpan(at + 2).Contains(' ') ? tip[..at] : tip;
    }

    private bool IsFree(Rect area, List<Rect> read)
    {
        // Units between the tested points: less than the smallest button.
        const float Step = 14f;
        if (area.X < 0f || area.Y < 0f || area.Right > Size.X || area.Bottom > Size.Y || read.Exists(area.Touches))
        {
            return false;
        }

        // Runs past the edge and is cut back by Min, so the far edge is tested too: a height of 30
        // gives 0, 14, 28 and 30.
        for (float y = area.Y; y < area.Bottom + Step; y += Step)
        {
            for (float x = area.X; x < area.Right + Step; x += Step)
            {
                if (At(new Vector2(MathF.Min(x, area.Right), MathF.Min(y, area.Bottom))) is { CanFocus: true, IsUsable: true })
                {
                    return false;
                }
            }
        }

        return true;
    }

    /// <summary>A widget that already shows the same text needs no tip.</summary>
    private static Widget? TipOf(Widget? widget)
    {
        // Climbs to the nearest ancestor with a tip worth showing. A label that is cut off does
        // not count as showing the text.
        while (widget is not null && (string.IsNullOrEmpty(widget.Tip) || widget.Tree().Any(w => w is Label { IsCut: false } label && label.Text == widget.Tip)))
        {
            widget = widget.Parent;
        }

        return widget;
    }

    private void HideTip()
    {
        _restsSince = World.Time.RealNow;
        _tip?.Remove();
        _tip = null;
    }

    /// <summary>
    /// Sorted from top to bottom, because StackNotices goes through the areas once per notice and
    /// mostly pushes it downwards.
    /// </summary>
    private Rect[] FindAreasToAvoid() =>
    [
        .. Screens.SelectMany(static s => s.Root.Tree()).Where(static w => w is { IsAvoidedByNotices: true, IsShown: true }).Select(static w => w.Area)
            .Concat(TitleOfTop() is { } title ? [title] : []).OrderBy(static a => a.Y),
    ];

    private Rect? TitleOfTop() => Top?.Root.Tree().OfType<Label>().FirstOrDefault(static l => l is { Role: Roles.Title, IsShown: true, Text.Length: > 0 }) is { } title
        ? title.Area with { Width = MathF.Min(title.Area.Width, title.Measure(title.Area.Size).X) } : null;

    private void StackNotices()
    {
        const float Gap = 8f;
        float top = NoticeMargin.Top + NoticeEdgeGap;
        var room = Size - NoticeMargin.Sum - new Vector2(2f * NoticeEdgeGap, 0f);
        foreach (var (notice, _, _, _) in _notices)
        {
            var size = notice.Measure(room);
            foreach (var read in _areasToAvoid)
            {
                // A notice moves if it would still fit below the area; otherwise it stays where it
                // is.
                if (new Rect(NoticeMargin.Left + NoticeEdgeGap + ((room.X - size.X) / 2f), top, size.X, size.Y).Touches(read) && read.Bottom + Gap + size.Y < Size.Y)
                {
                    // The first notice may go above the area, regardless of the top margin: with
                    // the area at 70 and a height of 40, 16 + 40 fits, so it goes to 16. Later
                    // ones go below, which keeps the order.
                    top = notice == _notices[0].Widget && NoticeEdgeGap + size.Y <= read.Y ? NoticeEdgeGap : read.Bottom + Gap;
                }
            }

            notice.Margin = new Edges(NoticeMargin.Left + NoticeEdgeGap, top, NoticeMargin.Right + NoticeEdgeGap, 0f);
            top += size.Y + Gap;
        }

        NoticesBottom = _notices.Count > 0 ? top : 0f;
    }

    private void PlaceBeside(Widget floating, Rect area, float gap)
    {
        var size = floating.Measure(Size);
        float below = area.Bottom + gap;
        // Goes above if there is no room below: with a bottom at 580, a gap of 4 and a height of
        // 100, 684 exceeds a Size.Y of 600.
        float y = below + size.Y <= Size.Y ? below : area.Y - gap - size.Y;

        const float Edge = 8f;
        // Max keeps the upper limit from falling below 0 for a widget taller than the interface;
        // Math.Clamp throws if its limits are reversed.
        y = Math.Clamp(y, 0f, MathF.Max(0f, Size.Y - size.Y));
        float x = Math.Clamp(area.X, 0f, MathF.Max(0f, Size.X - size.X - Edge));
        floating.Anchor = Anchor.TopLeft;
        floating.Margin = new Edges(x, y, 0f, 0f);
        Layout();
    }
}
