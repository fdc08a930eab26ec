using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>An action that players control with keys.</summary>
/// <param name="DefaultKeys">One for each <see cref="ControlSlot"/>.</param>
public sealed record Control(string Name, string Group, string Text, IReadOnlyList<Key> DefaultKeys);
