using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>Sends a web action for a button, which is disabled until the reply comes. Failures are shown to the player.</summary>
public static class ScreenRequests
{
    /// <param name="explain">Returns a message for the player by the reply's status; null for the server's message.</param>
    /// <param name="asker">A component that gets the reply even if the player has left the screen.</param>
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
                screen.Interface.Notice(text.Length > 0 ? text : ApiReply.GeneralError, Roles.Failure);
                refused?.Invoke();
            }
        });
    }
}
