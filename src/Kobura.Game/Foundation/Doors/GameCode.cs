namespace Kobura.Game.Foundation;

/// <summary>All classes of the game, for whoever searches them by their marks.</summary>
public static class GameCode
{
    public static IReadOnlyList<Type> Types { get; } = typeof(GameCode).Assembly.GetTypes();
}
