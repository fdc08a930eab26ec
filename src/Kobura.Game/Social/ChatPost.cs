using Kobura.Engine;

namespace Kobura.Game.Social;

/// <summary>A post in the chat of the whole school that is more than a text. Mark a static field with [Listed].</summary>
/// <param name="Name">The post's name, as the server writes it.</param>
/// <param name="Make">Makes the widget for the chat from the key.</param>
public sealed record ChatPost(string Name, Func<GlobalChatManager, string, Widget> Make);
