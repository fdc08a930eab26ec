/*
 * Names the pages that TCG_Manager can be told to open.
 */
namespace Kobura.Game.Cards;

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
