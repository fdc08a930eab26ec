using Kobura.Engine;

namespace Kobura.Game.Social;

/// <summary>A kind of post in the chat of the whole school that is more than a text.</summary>
/// <param name="Name">The first part of the message, by which the kind is recognised.</param>
/// <param name="Make">Makes the post's widget from the second part of the message, such as the number of a photo.</param>
public sealed record ChatPost(string Name, Func<GlobalChatManager, string, Widget> Make);
