/*
 * Side menu around the loyalty card, with the total ever collected and a text that a button opens
 * and closes. Load shows a spinner, makes sure of the account, asks for the points and then shows
 * either the card or a failure with Load as its action.
 */
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Economy;

[Screen("loyalty")]
[MenuDoor("Loyalty points", "star", "Collect them, and see what they buy", Order = 12, Group = MenuGroup.Prizes)]
public sealed partial class LoyaltyMenu : SideMenu
{
    protected override string Title => "Loyalty points";

    protected override string Icon => Currency.Loyalty.Icon;

    protected override bool IsShort => true;

    protected override void OnBuilt()
    {
        // Set before Load, because the card calls it while it reads the reply.
        _card.PointsUpdated = () => _collected.Text = $"Ever collected: {AllStaticMemberVariable.PLAYER_LOYALTY_TOTAL_COLLECTED}";
        _more.Clicked = () => _about.Visible = !_about.Visible;
        Load();
    }

    private void Load()
    {
        _content.Visible = false;
        _state.Children.Clear();
        _state.Children.Add(new Spinner { Anchor = Anchor.Center });
        AccountProfile.Ensure(this, _ => WebApi.Ask(this, "getUsernameAndLoyaltyPoints", null, reply =>
        {
            _state.Children.Clear();
            // The card checks the reply itself, and its result decides whether the content
            // appears.
            _content.Visible = _card.Show(reply);
            if (!_content.Visible)
            {
                _state.Children.Add(BlankState.Failed(Load));
            }
        }));
    }
}
