namespace Kobura.Stage;

/// <summary>Marks an assembly that belongs to the game. Tools and tests don't have this mark.</summary>
[AttributeUsage(AttributeTargets.Assembly)]
public sealed class GameCodeAttribute : Attribute;
