namespace Kobura.Stage;

/// <summary>Marks an assembly that belongs to the game, and is no tool or test around it.</summary>
[AttributeUsage(AttributeTargets.Assembly)]
public sealed class GameCodeAttribute : Attribute;
