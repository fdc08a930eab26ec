/*
 * Puts level, gold and gems on the start menu's card, each leading to the gifts menu or the shop,
 * and adds a Photos tab, where the edition has small figures.
 */
using System.Globalization;
using Kobura.Game.Economy;
using Kobura.Game.Start;
using Kobura.Stage;

namespace Kobura.Game.SmallAvatars;

internal static class FigureNumbers
{
    /// <summary>
    /// The texts are functions, so each call reads the profile's current number.
    /// </summary>
    [Listed]
    private static readonly IReadOnlyList<CardNumber> All =
    [
        new(GiftsMenu.Entrance, "trophy", "Level: gifts lift it, and it opens signs for your name", static () => Text(Figure.Level), IsThere),
        new(SmallShop.Entrance, Currency.Gold.Icon, Currency.Gold.Use, static () => Text(Figure.Gold), IsThere),
        new(SmallShop.Entrance, Currency.Gems.Icon, Currency.Gems.Use, static () => Text(Figure.Gems), IsThere),
    ];

    [Listed(Order = 9)]
    private static readonly FooterTab Photos = new("You", new("photos", "Photos", "picture"), IsThere);

    private static bool IsThere() => EditionHas.SmallFigures;

    /// <summary>
    /// Groups digits as the player's culture does: 12500 becomes 12,500 in English.
    /// </summary>
    private static string Text(int number) => number.ToString("N0", CultureInfo.CurrentCulture);
}
