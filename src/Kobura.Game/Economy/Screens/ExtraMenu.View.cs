/*
 * Builds the widgets of the menu for extras and fills them from the shop goods. Content lays them
 * out once, with the amounts above a scrolling list and a separate place for the loading state.
 * Show may run again after each change: it sets the amounts and builds the list anew.
 */
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Economy;

public sealed partial class ExtraMenu
{
    private const int SpinsPerPoint = 3;

    private readonly Label _points = new() { Name = "points", Bold = true, Grow = 1f };
    private readonly Label _spins = new() { Name = "spins", Bold = true, Grow = 1f };
    private readonly Button _earn = new("Read a tip for one") { Name = "earn" };
    private readonly Button _convert = new("") { Name = "convert" };
    private readonly TextField _letter = new("A") { Name = "letter", MostLetters = 1, Width = 64f };
    private readonly Button _rename = new("Take this name", null, Roles.Primary) { Name = "rename", Grow = 1f };
    private readonly Column _list = new() { Gap = 10f };
    /// <summary>
    /// Hidden at first. Show fills it but doesn't make it visible.
    /// </summary>
    private readonly Column _content = new() { Gap = 12f, Visible = false };
    private readonly Widget _state = new();

    protected override Widget Content()
    {
        _content.Children.Add(new Row { Gap = 10f, Tip = Currency.Points.Use, Children = { new Icon(Currency.Points.Icon, 22f), _points, _earn } });
        _content.Children.Add(new Row { Gap = 10f, Tip = Currency.Spins.Use, Children = { new Icon(Currency.Spins.Icon, 22f), _spins, _convert } });
        _content.Children.Add(new ScrollView { Grow = 1f, Children = { _list } });
        return new Widget { Children = { _content, _state } };
    }

    private void Show(ShopGoods goods)
    {
        _points.Text = $"Unlock points: {goods.points}";
        _spins.Text = $"Spins: {goods.spins}";
        _earn.Enabled = goods.pointTips > 0;
        _convert.Enabled = goods.spins >= SpinsPerPoint;

        // Whole points that the spins can buy, but at least 1 for the text: 7 spins give "6 spins
        // for 2", while 2 spins give "3 spins for 1" on a disabled button.
        int points = Math.Max(1, goods.spins / SpinsPerPoint);
        _convert.Text = $"{points * SpinsPerPoint} spins for {points}";
        _list.Children.Clear();
        // Extras that are free outside QZ are left out in editions without special unlocks.
        foreach (var extra in Extra.All.Where(static e => EditionHas.SpecialUnlocks || !e.IsFreeOutsideQZ))
        {
            // An extra that the goods don't contain counts as not owned, with price 0.
            var good = goods.Find(extra.Item);
            bool isOwned = good?.IsOwned == true;
            int price = good?.Price ?? 0;
            if (isOwned)
            {
                // If the menu was closed during a purchase, the thing isn't unlocked in this game yet.
                extra.Take();
            }

            // An owned extra gets no price button, so it can't be bought twice from here.
            _list.Children.Add(GoodCard.Of(
                extra.Icon, extra.Title, extra.Text, isOwned ? null : GoodCard.PriceButton(extra.Item, Currency.Points, price, button => Buy(extra, price, button))));
            if (isOwned && extra.Number == 1)
            {
                // Only extra 1 has a letter to choose. The field and button are reused and not
                // created per Show, so the list can be rebuilt without new handlers for them.
                _list.Children.Add(new Row { Gap = 10f, Children = { _letter, _rename } });
            }
        }
    }
}
