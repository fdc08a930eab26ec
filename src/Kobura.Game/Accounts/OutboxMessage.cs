using Kobura.Stage;

namespace Kobura.Game.Accounts;

/// <summary>A message of the <see cref="Outbox"/>: a server action with its fields.</summary>
public sealed record OutboxMessage(string Func, ExtraParam[] Fields)
{
    public string this[string field] => Array.Find(Fields, f => f.key == field)?.value ?? "";
}
