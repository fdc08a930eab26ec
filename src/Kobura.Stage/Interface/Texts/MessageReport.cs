using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>A kind of report that players can send from their messages. Mark a static field with [Listed] to add it.</summary>
/// <param name="Send">Called with the screen of the messages and the pressed button.</param>
public sealed record MessageReport(string Text, Func<bool> IsAvailable, Action<Screen, Widget> Send);
