using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Accounts;

/// <summary>What the game does when the server has answered a message of the <see cref="Outbox"/>. Mark it with [Listed]: the answer can come after a restart.</summary>
/// <param name="Func">The action that was answered.</param>
public sealed record OutboxAnswer(string Func, Action<World, OutboxMessage, ApiReply> Take);
