namespace Kobura.Server.Economy;

/// <summary>Something to buy for good: the possession that it becomes and its price.</summary>
/// <param name="Message">What the buyer reads.</param>
public sealed record Good(string Kind, string Key, int Price, Currency Currency, string Message);
