using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>
/// Web actions that a button of a screen starts. The button is disabled until the one outcome; a failure is told to the
/// player once, in the server's words or in those of <c>explain</c>; only a reply of OK reaches <c>done</c>:
/// <code>this.Send("changeGender", _button, reply => ShowGender(), [new ExtraParam("user_sex", "male")]);</code>
/// Nothing is called once the screen has closed, unless another component is given as the asker.
/// </summary>
public static class ScreenRequests
{
    /// <param name="screen">Whose player asks.</param>
    /// <param name="func">The action.</param>
    /// <param name="pressed">What was pressed, or a group with it.</param>
    /// <param name="done">Told of success.</param>
    /// <param name="fields">What goes along besides the common fields.</param>
    /// <param name="explain">Words for a status without a message; null for the usual ones.</param>
    /// <param name="refused">Called when the player has read why not.</param>
    /// <param name="asker">The component that hears the outcome, also if the player has left the screen by then.</param>
    public static void Send(
        this Screen screen, string func, Widget pressed, Action<ApiReply> done, IEnumerable<ExtraParam>? fields = null, Func<string, string?>? explain = null,
        Component? asker = null, Action? refused = null)
    {
        pressed.Enabled = false;
        WebApi.Ask(asker ?? screen, func, fields, reply =>
        {
            pressed.Enabled = true;
            if (reply.IsOk)
            {
                done(reply);
            }
            else
            {
                string text = explain?.Invoke(reply.Status) ?? reply.Message;
                screen.Interface.Notice(text.Length > 0 ? text : ApiReply.Trouble, Roles.Failure);
                refused?.Invoke();
            }
        });
    }
}
