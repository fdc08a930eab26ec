namespace Kobura.Stage;

/// <summary>Adds a component or screen automatically to each <see cref="Home"/> of this kind.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class PartOfAttribute(Home home) : Attribute
{
    public Home Home { get; } = home;

    /// <summary>
    /// Parts with a lower number are added first. Of two screens with the same <c>Screen.Order</c>, the one that is added later lies above.
    /// </summary>
    public int Order { get; init; }
}
