namespace Kobura.Engine;

/// <summary>A question with up to three answers. Escape means no.</summary>
public sealed class QuestionDialog : Screen
{
    public override ScreenKind Kind => ScreenKind.Dialog;

    public override int Order => 200;

    public string Title { get; set; } = "";

    public string Text { get; set; } = "";

    public string Yes { get; set; } = "OK";

    /// <summary>Empty leaves only the one answer.</summary>
    public string No { get; set; } = "";

    /// <summary>A third way, apart from the two answers; empty leaves it out.</summary>
    public string Other { get; set; } = "";

    /// <summary>Marks the answer that cannot be taken back.</summary>
    public bool Destroys { get; set; }

    public Action? OnYes { get; set; }

    public Action? OnNo { get; set; }

    public Action? OnOther { get; set; }

    protected internal override void OnBack() => Answer(OnNo);

    /// <summary>Enter agrees, but never to what cannot be taken back.</summary>
    protected internal override bool OnKey(KeyPress key)
    {
        if (key.Key is not (Key.Enter or Key.KeypadEnter) || Destroys)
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
                            Other.Length > 0 ? new Button(Other, () => Answer(OnOther), Roles.Quiet) { Name = "other" } : null,
                            No.Length > 0 ? new Button(No, () => Answer(OnNo)) { Name = "no" } : null,
                            new Button(Yes, () => Answer(OnYes), Destroys ? Roles.Danger : Roles.Primary) { Name = "yes" },
                        },
                    },
                },
            },
        },
    };

    private void Answer(Action? action)
    {
        Close();
        action?.Invoke();
    }
}
