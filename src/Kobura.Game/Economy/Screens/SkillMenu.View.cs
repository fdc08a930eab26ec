/*
 * Shows the balance above a scrolling list with one card for each skill. Show is called with the
 * goods once they have loaded, and builds the list from scratch. Buttons on the cards call Buy,
 * which loads again after a purchase and so comes back to Show.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Economy;

public sealed partial class SkillMenu
{
    private readonly Label _balance = Currency.Loyalty.Balance("balance");
    private readonly ScrollView _skills = new() { Grow = 1f };
    private readonly Widget _state = new();

    protected override Widget Content() => new Widget { Children = { new Column { Gap = 12f, Children = { _balance, _skills } }, _state } };

    private void Show(ShopGoods goods)
    {
        _balance.Text = Currency.Loyalty.Text(AllStaticMemberVariable.PLAYER_LOYALTY);
        // The old cards go first, since Show runs again after each purchase and would otherwise
        // add a second list.
        _skills.Children.Clear();
        var list = new Column { Gap = 10f };
        foreach (var skill in Skill.All)
        {
            var good = goods.Find(skill.Item);
            int price = good?.Price ?? 0;
            if (good?.IsOwned == true)
            {
                // If the menu was closed during a purchase, this game doesn't know of the skill yet.
                Skills.Take(skill);
            }

            // IsOwned is read after the step above, so a skill that the server counts as owned
            // gets its tick in this same pass.
            list.Children.Add(GoodCard.Of(
                skill.Icon, skill.Title, skill.Text, skill.IsOwned ? null : GoodCard.PriceButton(skill.Item, Currency.Loyalty, price, button => Buy(skill, price, button))));
        }

        if (MenuDoor.StartMenuEntries.FirstOrDefault(d => d.Screen == "global-chat" && d.CanOpen(World)) is { } chat)
        {
            list.Children.Add(GoodCard.Of(chat.Icon, chat.Title, "Talk with everybody who plays", new Button("Open", () => Open(World, chat, this)) { Name = "to-chat" }));
        }

        _skills.Children.Add(list);
    }
}
