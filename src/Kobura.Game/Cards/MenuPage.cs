namespace Kobura.Game.Cards;

/// <summary>The pages of the side menu, in the order of the menu.</summary>
internal enum MenuPage
{
    Battle,
    Shop,
    Booster,
    Trade,
    Account,
    Stats,
    Settings,
    Tutorial,
}
