namespace Kobura.Server.Economy;

/// <summary>Something that players buy once and keep: its possession and its price.</summary>
/// <param name="Message">The text that the buyer reads.</param>
public sealed record Good(string Kind, string Key, int Price, Currency Currency, string Message);
