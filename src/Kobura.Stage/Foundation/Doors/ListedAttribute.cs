namespace Kobura.Stage;

/// <summary>Adds the object or list in a static field or property to <see cref="Doors.All{T}"/>.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ListedAttribute : Attribute
{
    public int Order { get; init; }
}
