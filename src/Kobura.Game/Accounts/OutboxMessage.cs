using Kobura.Stage;

namespace Kobura.Game.Accounts;

/// <summary>An action of the server that waits for its turn.</summary>
public sealed record OutboxMessage(string Func, ExtraParam[] Fields)
{
    public string this[string field] => Array.Find(Fields, f => f.key == field)?.value ?? "";
}
