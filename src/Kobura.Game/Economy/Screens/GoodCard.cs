/*
 * Lays out one card for a thing on offer: a picture, then a title over a caption that takes the
 * spare width, then the buy button. PriceButton makes a button that callers can pass as buy, and
 * the overload with an icon name only wraps the icon and hands on to the other.
 */
using System.Globalization;
using Kobura.Engine;

namespace Kobura.Game.Economy;

internal static class GoodCard
{
    /// <param name="buy">Button that buys it; null if the player owns it.</param>
    public static Panel Of(string icon, string title, string text, Widget? buy) => Of(new Icon(icon, 28f), title, text, buy);

    public static Panel Of(Widget picture, string title, string text, Widget? buy) => new()
    {
        Role = Roles.Card,
        Padding = new Edges(14f, 10f),
        Children =
        {
            new Row
            {
                Gap = 14f,
                Children =
                {
                    picture,
                    new Column { Gap = 2f, Grow = 1f, Children = { new Label(title) { Bold = true }, new Label(text, Roles.Caption) } },
                    buy ?? new Icon("check", 24f),
                },
            },
        },
    };

    public static Button PriceButton(string name, Currency currency, int price, Action<Widget> buy)
    {
        var button = new Button(price.ToString(CultureInfo.InvariantCulture), null, Roles.Primary, currency.Icon) { Name = "buy-" + name };
        // The button has to exist first, because the handler passes it to buy, which lets a caller
        // disable it during the purchase.
        button.Clicked = () => buy(button);
        return button;
    }
}
