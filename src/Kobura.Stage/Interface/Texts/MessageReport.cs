using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>Something that players can report from their messages. Mark a static one with [Listed], and it is there.</summary>
/// <param name="IsThere">Whether there is anything to report now.</param>
/// <param name="Act">Told the messages and the button.</param>
public sealed record MessageReport(string Text, Func<bool> IsThere, Action<Screen, Widget> Act);
