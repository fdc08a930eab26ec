namespace Kobura.Stage;

/// <summary>
/// Marks a static class whose fields are global state of the game. Its fields start as 0, false, an empty text, an empty
/// collection or null. Set any other start value in its private method <c>StartValues</c>, never at the field.
/// The class needs the static constructor <c>static X() => GameState.SetStartValues(typeof(X));</c>.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class GameStateHolderAttribute : Attribute;
