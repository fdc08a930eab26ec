/*
 * Adds a clock button that counts the unread letters and opens ServerMessageManager; with none
 * unread, its content is null.
 */
using System.Globalization;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Social;

public static class MailSign
{
    [Listed(Order = 40)]
    private static readonly ClockButton Button = new("mail",
        static _ => Mailbox.Instance.Unread > 0 ? new("mail", "Inbox", Mailbox.Instance.Unread.ToString(CultureInfo.CurrentCulture)) : null,
        ServerMessageManager.Open)
    {
        IsReachableInMenus = true,
    };
}
