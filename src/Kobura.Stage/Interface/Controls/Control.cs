using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>An action that players control with keys.</summary>
/// <param name="Name">The action's name for <see cref="Input"/>.</param>
/// <param name="Group">The action's group on the page with the keys.</param>
/// <param name="Text">Description of the action for players.</param>
/// <param name="Usual">The default keys, one for each <see cref="ControlSlot"/>.</param>
public sealed record Control(string Name, string Group, string Text, IReadOnlyList<Key> Usual);
