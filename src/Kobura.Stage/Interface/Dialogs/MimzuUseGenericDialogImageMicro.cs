using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>
/// Shows a picture with a few words: a photo, the preview of a map, an upload to check once more. It can offer two more
/// things to do with it; the right one leaves the dialog open.
/// </summary>
public sealed partial class MimzuUseGenericDialogImageMicro : Screen
{
    private Action? _left, _right;

    public override ScreenKind Kind => ScreenKind.Dialog;

    public override int Order => 200;

    /// <summary>Call it before the dialog opens. A picture that can't be read leaves a sign in its place.</summary>
    public void setText(
        string textYes, string textHeadline, string textHeadlineInfo, string base64Image,
        Action? successCallbackLeft = null, string textButtonLeft = "", Action? successCallbackRight = null, string textButtonRight = "") =>
        Show(textYes, textHeadline, textHeadlineInfo, Decode(base64Image), successCallbackLeft, textButtonLeft, successCallbackRight, textButtonRight);

    /// <summary>The same for a picture that is already there.</summary>
    public void Show(
        string yes, string headline, string info, Texture? picture, Action? left = null, string leftText = "", Action? right = null, string rightText = "")
    {
        (_ok.Text, _headline.Text, _info.Text, _picture.Texture) = (yes, headline, info, picture);
        (_left, _right) = (left, right);
        (_leftButton.Text, _leftButton.Visible) = (leftText, left is not null);
        (_rightButton.Text, _rightButton.Visible) = (rightText, right is not null);
        _info.Visible = info.Length > 0;
        (_picture.Visible, _nothing.Visible) = (picture is not null, picture is null);
    }

    protected override void OnBuilt()
    {
        _ok.Clicked = OnBack;
        _leftButton.Clicked = () =>
        {
            OnBack();
            _left?.Invoke();
        };
        _rightButton.Clicked = () => _right?.Invoke();
    }

    protected override void OnBack()
    {
        Close();
    }

    private static Texture? Decode(string base64)
    {
        byte[] file = new byte[base64.Length];
        return Convert.TryFromBase64String(base64, file, out int length) && PictureFiles.Decode(file[..length]) is { } picture ? new Texture(picture) : null;
    }
}
