/*
 * Pairs the name of a server function with its fields, where a missing key reads as empty text.
 */
using Kobura.Stage;

namespace Kobura.Game.Accounts;

public sealed record OutboxMessage(string Func, ExtraParam[] Fields)
{
    public string this[string field] => Array.Find(Fields, f => f.key == field)?.value ?? "";
}
