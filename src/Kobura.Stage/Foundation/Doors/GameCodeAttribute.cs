namespace Kobura.Stage;

/// <summary>Marks an assembly of the game, unlike tools and tests.</summary>
[AttributeUsage(AttributeTargets.Assembly)]
public sealed class GameCodeAttribute : Attribute;
