using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Accounts;

/// <summary>Handles the answer to a message of the <see cref="Outbox"/>. Mark it with [Listed], as answers can come after a restart.</summary>
public sealed record OutboxAnswer(string Func, Action<World, OutboxMessage, ApiReply> Take);
