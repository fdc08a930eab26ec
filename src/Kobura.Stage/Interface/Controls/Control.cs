using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>Something that players do with a key.</summary>
/// <param name="Name">The action's name for <see cref="Input"/>.</param>
/// <param name="Group">What it belongs to on the key page.</param>
/// <param name="Text">What it does, for players.</param>
/// <param name="Usual">The keys that it has at first, one for each <see cref="ControlSlot"/>.</param>
public sealed record Control(string Name, string Group, string Text, IReadOnlyList<Key> Usual);
