using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>
/// Asks for a text, such as a name for a copy:
/// <code>World.Interface.Open&lt;AIUseGenericDialogInputMicro&gt;(d => d.setText("Cancel", "Save", "Name it", "", Save));</code>
/// An empty text isn't accepted. Escape cancels.
/// </summary>
public sealed partial class AIUseGenericDialogInputMicro : Screen
{
    private Action<string>? _success;
    private Action? _cancel;

    public override ScreenKind Kind => ScreenKind.Dialog;

    public override int Order => 200;

    /// <summary>Set it before the dialog opens.</summary>
    public bool IsMultiline
    {
        get => _input.Multiline;
        set => (_input.Multiline, _input.Height, _input.MostLetters) = value ? (true, 220f, 10_000) : (false, default(float?), 100);
    }

    /// <summary>Call it before the dialog opens.</summary>
    public void setText(
        string textNo, string textYes, string textHeadline, string textHeadlineInfo,
        Action<string> successCallback, Action? cancelCallback = null, string defaultTextinput = "")
    {
        (_no.Text, _yes.Text, _headline.Text, _info.Text) = (textNo, textYes, textHeadline, textHeadlineInfo);
        (_success, _cancel) = (successCallback, cancelCallback);
        _input.SetSilently(defaultTextinput);
    }

    protected override void OnBuilt()
    {
        _info.Visible = _info.Text.Length > 0;
        _input.Changed = _ => ShowYes();
        _input.Entered = _ => OnClick_Yes();
        _yes.Clicked = OnClick_Yes;
        _no.Clicked = OnBack;
        ShowYes();
    }

    protected override void OnShown()
    {
        _input.Focus();
        _input.Select(0, _input.Text.Length);
    }

    protected override void OnBack()
    {
        Close();
        _cancel?.Invoke();
    }

    private void OnClick_Yes()
    {
        if (_yes.Enabled)
        {
            Close();
            _success?.Invoke(_input.Text.Trim());
        }
    }

    private void ShowYes() => _yes.Enabled = !string.IsNullOrWhiteSpace(_input.Text);
}
