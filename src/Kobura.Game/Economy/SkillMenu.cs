/*
 * Loads the prices of skills, shows them and handles purchases. Load runs when the menu is built,
 * after a failure if the player tries again, and after each purchase. It ends in Show or in a
 * failure notice.
 */
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Stage.Interface;

namespace Kobura.Game.Economy;

[Screen("skills")]
[MenuDoor("Skills", "bolt", "What your loyalty points can teach you", Order = 35, Group = MenuGroup.Prizes)]
public sealed partial class SkillMenu : SideMenu
{
    protected override string Title => "Skills";

    protected override string Icon => "bolt";

    protected override void OnBuilt() => Load();

    private void Load()
    {
        _state.Children.Clear();
        _state.Children.Add(new Spinner { Anchor = Anchor.Center });
        // The answer about the profile is ignored on purpose of the flow: the goods are asked for
        // either way, and a null, which also stands for an empty list, leads to the failure
        // notice.
        AccountProfile.Ensure(this, _ => ShopGoods.Load(this, goods =>
        {
            _state.Children.Clear();
            if (goods is null)
            {
                _state.Children.Add(BlankState.Failed(Load));
            }
            else
            {
                Show(goods);
            }
        }));
    }

    private void Buy(Skill skill, int price, Widget pressed)
    {
        Purse.Offer(World, "Buy this skill?", $"It costs {price} loyalty points and stays yours.", price, () =>
        {
            // Disabled until the reply, so that a second press can't start the same purchase
            // again.
            pressed.Enabled = false;
            Purse.Buy(this, "subtractLoyalty", [new("item", skill.Item)], isBought =>
            {
                pressed.Enabled = true;
                if (isBought)
                {
                    // Marked here first, so the skill works even if loading the goods again fails.
                    Skills.Take(skill);
                    Load();
                }
            });
        });
    }
}
