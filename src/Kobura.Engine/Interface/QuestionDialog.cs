namespace Kobura.Engine;

/// <summary>A question with up to three answers. Escape means no.</summary>
public sealed class QuestionDialog : Screen
{
    // Seconds for which an unasked question ignores answers, as a busy player may not have noticed it yet.
    private const double Surprise = 1d;

    private double _shown;

    public override ScreenKind Kind => ScreenKind.Dialog;

    public override int Order => 200;

    public string Title { get; set; } = "";

    public string Text { get; set; } = "";

    public string Yes { get; set; } = "OK";

    /// <summary>Text of the answer "no"; empty leaves it out.</summary>
    public string No { get; set; } = "";

    /// <summary>Text of a third answer; empty leaves it out.</summary>
    public string Other { get; set; } = "";

    /// <summary>Whether the answer "yes" can't be undone, which its button shows.</summary>
    public bool Destroys { get; set; }

    /// <summary>Whether the focus begins at "no" and Enter alone doesn't agree.</summary>
    public bool IsGrave { get; set; }

    /// <summary>
    /// Whether the question appears by itself during play. It then ignores keys
    /// and clicks at first, and Enter doesn't agree if there is a "no".
    /// </summary>
    public bool IsUnasked { get; set; }

    public Action? OnYes { get; set; }

    public Action? OnNo { get; set; }

    public Action? OnOther { get; set; }

    protected internal override Widget? KeysBegin => Destroys || IsGrave ? Root.Find("no") : null;

    protected internal override void OnBack() => Answer(OnNo);

    protected internal override bool OnKey(KeyPress key)
    {
        if (key.Key is not (Key.Enter or Key.KeypadEnter) || key.Repeats || Destroys || IsGrave || (IsUnasked && No.Length > 0))
        {
            return false;
        }

        Answer(OnYes);
        return true;
    }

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
                            Other.Length > 0 ? new Button(Other, () => Answer(OnOther), Roles.Quiet) { Name = "other", IsGrave = true } : null,
                            No.Length > 0 ? new Button(No, () => Answer(OnNo)) { Name = "no" } : null,
                            new Button(Yes, () => Answer(OnYes), Destroys ? Roles.Danger : Roles.Primary) { Name = "yes", IsGrave = No.Length > 0 },
                        },
                    },
                },
            },
        },
    };

    protected override void OnShown() => _shown = World.Time.RealNow;

    private void Answer(Action? action)
    {
        if (IsUnasked && World.Time.RealNow - _shown < Surprise)
        {
            return;
        }

        Close();
        action?.Invoke();
    }
}
