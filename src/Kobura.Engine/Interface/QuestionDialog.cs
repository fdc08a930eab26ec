/*
 * Asks a question with up to three answers and runs the action of the chosen one. Buttons, the
 * back key and Enter all lead to Answer, which closes the dialog and then calls the action. Build
 * reads the texts and IsDestructive, so they must be set before. The flags guard against answers
 * given by accident.
 */
namespace Kobura.Engine;

public sealed class QuestionDialog : Screen
{
    private const double LeastShownSeconds = 1d;

    private double _shownAt;

    public override ScreenKind Kind => ScreenKind.Dialog;

    public override int Order => 200;

    public string Title { get; set; } = "";

    public string Text { get; set; } = "";

    public string Yes { get; set; } = "OK";

    /// <summary>Empty leaves the answer out.</summary>
    public string No { get; set; } = "";

    /// <summary>Empty leaves the answer out.</summary>
    public string Other { get; set; } = "";

    public bool IsDestructive { get; set; }

    public bool DefaultsToNo { get; set; }

    /// <summary>Whether the question appears by itself during play, so that keys and clicks may be meant for the game.</summary>
    public bool IsUnasked { get; set; }

    public Action? OnYes { get; set; }

    public Action? OnNo { get; set; }

    public Action? OnOther { get; set; }

    /// <summary>
    /// Finds the button by the name it gets in Build. If No is empty, there is no such button.
    /// </summary>
    protected internal override Widget? FirstFocus => IsDestructive || DefaultsToNo ? Root.Find("no") : null;

    /// <summary>
    /// Going back counts as no, even when that button is left out.
    /// </summary>
    protected internal override void OnBack() => Answer(OnNo);

    protected internal override bool OnKey(KeyPress key)
    {
        // Enter means yes only where a slip does no harm. Repeats are ignored, so a key still held
        // from before can't answer. An unasked question takes Enter only if it offers no "no".
        if (key.Key is not (Key.Enter or Key.KeypadEnter) || key.IsRepeat || IsDestructive || DefaultsToNo || (IsUnasked && No.Length > 0))
        {
            return false;
        }

        // The key counts as handled even if Answer ignores it for coming too early.
        Answer(OnYes);
        return true;
    }

    /// <summary>
    /// An answer left out is a null among the children. The yes button ignores hasty clicks only
    /// when there is a no to choose instead.
    /// </summary>
    protected override Widget Build() => new Panel
    {
        Role = Roles.Dialog,
        Anchor = Anchor.Center,
        Width = 440f,
        Children =
        {
            new Column
            {
                Gap = 12f,
                Children =
                {
                    new Label(Title, Roles.Heading),
                    new ScrollView { MaxHeight = 360f, Children = { new Label(Text) } },
                    new Row
                    {
                        Gap = 12f,
                        Along = Align.End,
                        Margin = new Edges(0f, 12f, 0f, 0f),
                        Children =
                        {
                            Other.Length > 0 ? new Button(Other, () => Answer(OnOther), Roles.Quiet) { Name = "other", IgnoresHastyClicks = true } : null,
                            No.Length > 0 ? new Button(No, () => Answer(OnNo)) { Name = "no" } : null,
                            new Button(Yes, () => Answer(OnYes), IsDestructive ? Roles.Danger : Roles.Primary) { Name = "yes", IgnoresHastyClicks = No.Length > 0 },
                        },
                    },
                },
            },
        },
    };

    /// <summary>
    /// Taken when the dialog is shown, as Answer measures from here how long the player could see
    /// it.
    /// </summary>
    protected override void OnShown() => _shownAt = World.Time.RealNow;

    private void Answer(Action? action)
    {
        // Drops each kind of answer to an unasked question during the first second: one after 0.4
        // seconds is ignored, one after 1 second counts.
        if (IsUnasked && World.Time.RealNow - _shownAt < LeastShownSeconds)
        {
            return;
        }

        // Closes first, so an action that opens another screen doesn't find this one still open.
        Close();
        action?.Invoke();
    }
}
