namespace Kobura.Stage;

/// <summary>Adds a component or screen automatically to each <see cref="Home"/> of this kind.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class PartOfAttribute(Home home) : Attribute
{
    public Home Home { get; } = home;

    /// <summary>Parts with a lower number are added first. A screen that is added later lies above the earlier ones.</summary>
    public int Order { get; init; }
}
