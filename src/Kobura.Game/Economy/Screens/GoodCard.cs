using System.Globalization;
using Kobura.Engine;

namespace Kobura.Game.Economy;

/// <summary>Something to buy for good: what it is, what it does, and its price or a tick.</summary>
internal static class GoodCard
{
    /// <param name="icon">In the theme.</param>
    /// <param name="title">Its name.</param>
    /// <param name="text">What it does.</param>
    /// <param name="buy">Buys it; null for what the player has.</param>
    public static Panel Of(string icon, string title, string text, Widget? buy) => Of(new Icon(icon, 28f), title, text, buy);

    /// <summary>The same with a picture of it, as wide as it shall be.</summary>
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
        button.Clicked = () => buy(button);
        return button;
    }
}
