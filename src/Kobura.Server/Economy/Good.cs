/*
 * Describes one purchase: Purse.Buy charges Price in Currency, then gives Kind and Key.
 */
namespace Kobura.Server.Economy;

public sealed record Good(string Kind, string Key, int Price, Currency Currency, string Message);
