/*
 * Shows the loyalty balance and lets the player collect new points. Show reads a server reply,
 * stores the numbers in Purse and sets the texts and the button. Collect sends the request and
 * then asks for the balance again, so the card's numbers come from the server and are not counted
 * up here.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.Economy;

public sealed class LoyaltyCard : Panel
{
    private const int MostNewcomerPoints = 12;

    private readonly Component _owner;
    private readonly Label _balance = new() { Name = "loyalty", Bold = true };
    private readonly Label _next = new("", Roles.Caption);
    private readonly Button _collect = new("Collect", null, Roles.Primary) { Name = "collect" };

    public LoyaltyCard(Component owner)
    {
        _owner = owner;
        _collect.Clicked = Collect;
        (Role, Padding) = (Roles.Card, new Edges(16f, 10f));
        Children.Add(new Row { Gap = 14f, Children = { new Icon(Currency.Loyalty.Icon, 28f), new Column { Gap = 2f, Grow = 1f, Children = { _balance, _next } }, _collect } });
    }

    public Action? PointsUpdated { get; set; }

    /// <summary>Reads the reply to "getUsernameAndLoyaltyPoints". Gives false if it is invalid.</summary>
    public bool Show(ApiReply reply)
    {
        // The first field is skipped, and -1 marks a field that is no number, so that one bad
        // field makes the whole reply invalid before anything is stored.
        int[] numbers = [.. reply.Fields.Skip(1).Select(static n => int.TryParse(n, CultureInfo.InvariantCulture, out int number) ? number : -1)];
        if (numbers is not [var balance, var collected, var next, var seconds] || numbers.Contains(-1))
        {
            return false;
        }

        Purse.Take(balance, collected);
        // Rounded up to whole minutes, so a wait of 20 seconds shows 1 min and not 0: 5401 seconds
        // become 91 minutes, 1 h 31 min.
        var wait = TimeSpan.FromMinutes(Math.Ceiling(seconds / 60d));
        _balance.Text = $"Loyalty points: {balance}";
        _collect.Text = $"Collect {next}";
        _collect.Enabled = seconds == 0;
        _next.Text = seconds == 0 ? "They buy clothes and skills" : $"{next} more in {(int)wait.TotalHours} h {wait.Minutes} min";
        // Comes after Purse.Take, so listeners can already read the new total.
        PointsUpdated?.Invoke();
        return true;
    }

    private void Collect()
    {
        ShowTip();
        _collect.Enabled = false;
        WebApi.Ask(_owner, "incrementLoyaltyPoints", null, reply =>
        {
            // Only an empty reply frees the button at once for another try. After any other reply
            // it stays off until Show sets it from the remaining seconds.
            _collect.Enabled = reply.Text.Length == 0;
            bool isAdded = reply.Text is "LOYALTY POINT ADDED" or "FIRST LOYALTY POINT ADDED";
            if (isAdded)
            {
                AudioManagerArchive.Instance.playAudioSucess();
            }
            else
            {
                _owner.World.Interface.Notice(reply.Text.Length > 0 ? reply.Text : ApiReply.GeneralError, Roles.Failure);
            }

            WebApi.Ask(_owner, "getUsernameAndLoyaltyPoints", null, now =>
            {
                if (Show(now) && isAdded)
                {
                    _owner.World.Interface.Notice("Collected! Come back in four hours for more.", Roles.Success);
                }
            });
        });
    }

    private static void ShowTip()
    {
        // Exactly 12 points ever collected still count as a newcomer's.
        if (AllStaticMemberVariable.PLAYER_LOYALTY_TOTAL_COLLECTED > MostNewcomerPoints)
        {
            AdsEngine.ShowAd();
        }
        else
        {
            AdsEngine.showADS_OncePerSession_Engine();
        }
    }
}
