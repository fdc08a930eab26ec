/*
 * Edits one JSON text of the story in a multiline field and sends it to the server. The caller has
 * to run setText before the dialog is used, since it supplies the text, the id to store it under
 * and the manager that hears of a save. A good reply closes the dialog and goes on to that
 * manager's OnSaved; a refused one keeps the dialog and the typed text, and shows the reason below
 * the field. Leaving compares the field with the text it was opened with.
 */
using System.Text;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.Mysteries;

[Screen("story-code")]
public sealed class QVR_GenericJSONEditDialog : Screen
{
    private readonly Label _headline = new("", Roles.Heading) { Verbatim = true },
        _info = new("", Roles.Caption) { Verbatim = true }, _fault = new() { Name = "fault", Verbatim = true };
    private readonly Panel _refused = new() { Role = Roles.Failure, Visible = false };
    private readonly TextField _code = new() { Name = "code", Multiline = true, Height = 430f, MostLetters = 90_000 };
    private readonly Button _yes = new("Save", null, Roles.Primary, "check") { Name = "yes" };
    private QVR_PlotCreatorManager _editor = null!;
    private string _id = "", _before = "";

    public override ScreenKind Kind => ScreenKind.Dialog;

    public override int Order => 200;

    /// <summary>
    /// Keeps the text in _before as well, as OnBack needs it to tell whether anything was changed.
    /// </summary>
    internal void setText(string headline, string info, string id, string code, QVR_PlotCreatorManager editor)
    {
        (_headline.Text, _info.Text, _id, _editor, _before) = (headline, info, id, editor, code);
        _code.SetSilently(code);
    }

    public void OnClick_Yes()
    {
        // Stays off until the reply is there, so that a second click can't send the same text
        // again.
        _yes.Enabled = false;
        // The text travels as Base64 of its UTF-8 bytes, so "{}" is sent as "e30=".
        WebApi.Ask(this, "updateJSONObjective", [new("codeTestBase64", Convert.ToBase64String(Encoding.UTF8.GetBytes(_code.Text))), new("id", _id)], reply =>
        {
            _yes.Enabled = true;
            if (reply.IsOk)
            {
                Close();
                _editor.OnSaved(reply.Message);
                return;
            }

            AudioManagerArchive.Instance.playImpactReputationLost();
            (_fault.Text, _refused.Visible) = (reply.Message.Length > 0 ? reply.Message : ApiReply.GeneralError, true);
        });
    }

    protected override Widget Build()
    {
        // Set here because a field initializer can't refer to an instance method.
        _yes.Clicked = OnClick_Yes;
        _refused.Children.Add(_fault);
        return new Panel
        {
            Role = Roles.Dialog,
            Anchor = Anchor.Center,
            Width = 860f,
            Children =
            {
                new Column
                {
                    Gap = 10f,
                    Children =
                    {
                        new Row { Gap = 12f, Across = Align.Center, Children = { _headline, _info } },
                        _code,
                        _refused,
                        new Row { Gap = 12f, Along = Align.End, Children = { new Button("Cancel", OnBack) { Name = "no" }, _yes } },
                    },
                },
            },
        };
    }

    protected override void OnShown()
    {
        _code.Focus();
        // An empty selection at 0 puts the caret before the first letter.
        _code.Select(0, 0);
    }

    protected override void OnBack()
    {
        AudioManagerArchive.Instance.playAudioClickVW();
        // Compares the content, so a change that was typed and taken back closes without a
        // question.
        if (_code.Text == _before)
        {
            Close();
        }
        else
        {
            Interface.Ask("Close without saving?", "What you haven't kept is gone then.", "Close", Close, "Back", destroys: true);
        }
    }
}
