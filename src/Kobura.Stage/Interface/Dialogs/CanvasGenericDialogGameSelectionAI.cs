using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>
/// Lets the player choose one of a few options. Escape chooses none. Fill <see cref="Title"/> and <see cref="Choices"/>
/// before it opens.
/// </summary>
public sealed partial class CanvasGenericDialogGameSelectionAI : Screen
{
    public override ScreenKind Kind => ScreenKind.Dialog;

    public override int Order => 200;

    public string Title { get; set; } = "";

    public IReadOnlyList<Choice> Choices { get; set; } = [];

    private void Choose(Choice choice)
    {
        Close();
        choice.Chosen();
    }

    public sealed record Choice(string Icon, string Title, string Caption, Action Chosen);
}
