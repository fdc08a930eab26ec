using Kobura.Engine;

namespace Kobura.Game.Social;

/// <summary>
/// A post in the chat of the whole school that is a button instead of a text. The server puts the post's name and a key into the
/// message, with a dagger between; players can't write those. Mark a static one with [Listed].
/// </summary>
/// <param name="Name">What the button says.</param>
/// <param name="Clicked">Gets the key and the pressed button.</param>
public sealed record ChatPost(string Name, string Icon, Action<GlobalChatManager, string, Button> Clicked);
