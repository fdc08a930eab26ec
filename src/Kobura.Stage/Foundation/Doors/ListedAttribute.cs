namespace Kobura.Stage;

/// <summary>Puts what a static field or property holds, one thing or a list of them, into <see cref="Doors.All{T}"/>.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ListedAttribute : Attribute
{
    /// <summary>The lower come first.</summary>
    public int Order { get; init; }
}
