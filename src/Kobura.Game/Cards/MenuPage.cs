namespace Kobura.Game.Cards;

/// <summary>The pages of the side menu, in its order.</summary>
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
