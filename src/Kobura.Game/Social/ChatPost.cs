using Kobura.Engine;

namespace Kobura.Game.Social;

/// <summary>
/// A post in the chat of the whole school that is more than a text. The server puts the post's name and a key into the message, with
/// a dagger between, and a player's words behind a second one; players can't write those. Mark a static one with [Listed].
/// </summary>
/// <param name="Name">As the server writes it.</param>
/// <param name="Make">Makes what stands in the chat, from the key.</param>
public sealed record ChatPost(string Name, Func<GlobalChatManager, string, Widget> Make);
