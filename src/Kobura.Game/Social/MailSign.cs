using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Player;

namespace Kobura.Game.Social;

/// <summary>Stands beside the clock in maps as long as letters wait, and leads to them.</summary>
[PartOf(Home.Map)]
public sealed class MailSign : Component
{
    private readonly Button _sign = new("", null, Roles.Button, "mail") { Name = "mail", Tip = "Inbox", Padding = 8f, MinWidth = 50f, Visible = false };

    protected override void OnStart()
    {
        _sign.Clicked = () => ServerMessageManager.Open(World);
        World.Interface.Screen<MapHud>()?.Corner.Children.Insert(0, _sign);
    }

    protected override void OnFrame(float seconds) =>
        (_sign.Visible, _sign.Text) = (Mailbox.Instance.Unread > 0, Mailbox.Instance.Unread.ToString(CultureInfo.CurrentCulture));
}
